/*
 * Two fields for the colourways of a new product, one for plain colours and one for factory
 * patterns. Both turn a paged query into searchable options with pictures and offer a button that
 * opens the matching creation screen. The colour field can also make a code on the spot, from
 * typed text or from a generated code, and adds the result to those already chosen in the form.
 */
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { SearchSelectField } from '@/Components/Pickers/SearchSelectField';
import { TextButton } from '@/Components/TextButton';
import { props, withData } from '@/Data/withData';
import type { Choice, Input } from '@/Forms/defineForm';
import type { Form } from '@/Forms/form';
import { pagedOptions } from '@/Forms/queryOptions';
import { useSubmit } from '@/Forms/useSubmit';
import { opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { Fonts } from '@/Theme/Themes';
import { Toast } from '@/Utilities/Toast';
import { getFactoryPatternName } from '@/Utilities/texts';
import { createColor, fetchAllColors, fetchFactoryPatternsSimple, nextColorCode } from '../colorQueries';
import type { NewProduct } from './newProduct';

type Props = Input<readonly Choice[] | undefined>;

/**
 * Reduces the images of a colour or a pattern to the bare addresses that the options carry.
 */
const pictures = ({ images }: { images: readonly { url: string }[] }) => images.map(({ url }) => url);

/** The colours in which a product comes, one variant each. New codes are typed or generated here. */
export const ColorsField = withData(
  [fetchAllColors, createColor, nextColorCode, props<Props & { form: Form<NewProduct> }>()],
  function ColorsField({ colors, createColor, nextColorCode, form, ...input }) {
    // Typed and generated codes share this one submit, so both end in the same callback. Called
    // with undefined, it asks for the next free code.
    const { submit: add } = useSubmit({
      send: async (typed: string | undefined): Promise<Choice> => {
        const code = typed ?? (await nextColorCode.ask()).nextColorCode;
        // The list may not have answered yet when "创建" is touched.
        const found = typed && (await colors.ask({ page: 1, perPage: 999, pyCodeCont: typed }));
        // The query matches parts of codes, so typing C01 may also bring C010; only an exact match
        // is reused. A generated code isn't looked up and goes straight to creation.
        const same = found && found.colors.nodes.find((color) => color.code === code);
        const color = same || (await createColor({ variables: { input: { code } } })).createColor.color;
        if (!color) throw new Error('没有创建成功，请重试');
        return { value: color.id, label: color.code };
      },
      busy: '正在创建色号...',
      callback: (color) => {
        // Reads the choice when the answer arrives, so colours picked in the meantime are kept. A
        // colour that was already chosen moves to the end and isn't doubled: A, B plus A gives B,
        // A.
        const others = form.getFieldValue('colorIds') ?? [];
        form.setFieldsValue({ colorIds: [...others.filter(({ value }) => value !== color.value), color] });
      },
    });

    // When add returns null or undefined instead of a promise, nothing was started, and onCreate
    // tells the user that an earlier colour is still being made.
    return (
      <SearchSelectField
        {...input}
        {...pagedOptions(
          colors,
          'colors',
          (color) => ({ value: color.id, label: color.code, images: pictures(color) }),
          'pyCodeCont',
        )}
        search
        createMode
        onCreate={(code) => void (add(code) ?? Toast.warn('上一个色号正在创建，请稍后再试'))}
        extraTitle={
          <View style={styles.actions}>
            <IconButton
              name="plusCircle"
              size={20}
              label="创建色号"
              onPress={opens('CreateColor', {
                createCallBack: ({ colorIds }: Pick<NewProduct, 'colorIds'>) => input.onChange(colorIds),
              })}
            />
            <TextButton
              title="生成色号"
              fontSize={Fonts.size.small}
              onPress={sends('createColor', () => add(undefined))}
            />
          </View>
        }
      />
    );
  },
);

/** The colourways of patterns in which a product comes, one variant each. */
export const PatternsField = withData(
  [fetchFactoryPatternsSimple, props<Props>()],
  function PatternsField({ factoryPatternsSimple, ...input }) {
    // Searching goes by variantCode, whereas the label is composed by getFactoryPatternName, so
    // the text shown need not be the text that is matched.
    return (
      <SearchSelectField
        {...input}
        {...pagedOptions(
          factoryPatternsSimple,
          'factoryPatterns',
          (pattern) => ({
            value: pattern.id,
            label: getFactoryPatternName(pattern),
            images: pictures(pattern),
          }),
          'variantCode',
        )}
        search
        extraTitle={
          <IconButton
            name="plusCircle"
            size={20}
            label="创建花型"
            onPress={opens('CreatePattern', {
              createCallBack: ({ factoryPatternIds }: Pick<NewProduct, 'factoryPatternIds'>) =>
                input.onChange(factoryPatternIds),
            })}
          />
        }
      />
    );
  },
);

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', alignItems: 'center', gap: 20 },
});
