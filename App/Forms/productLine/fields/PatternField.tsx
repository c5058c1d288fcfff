import { StyleSheet, Text } from 'react-native';
import { PagedOptionList } from '@/Components/Lists/PagedOptionList';
import { ImageOptionSelectField } from '@/Components/Pickers/ImageOptionSelectField';
import { ImageRadioItem } from '@/Components/Pickers/ImageRadioItem';
import { ImageSelectField } from '@/Components/Pickers/ImageSelectField';
import { Touchable } from '@/Components/Touchable';
import type {
  ProductVariantOptionsQuery,
  ProductVariantOptionsQueryVariables,
} from '@/Data/generated/graphql';
import type { QueryResult } from '@/Data/query';
import { Colors } from '@/Theme/Themes';
import { showImagePicker } from '@/Utilities/pictures';
import type { Input } from '../../defineForm';
import { pagedOptions } from '../../queryOptions';
import { variantOption, variantText } from '../../recordOptions';
import type { ChosenVariant, LineValues } from '../ProductLine';

type VariantList = QueryResult<
  ProductVariantOptionsQuery,
  ProductVariantOptionsQueryVariables,
  'productVariants'
>;

type Props = {
  input: Input<LineValues['specification']>;
  list: VariantList;
  showsCost: boolean;
  /** Of one product several patterns can be chosen at once. */
  ofProduct: boolean;
  /** A picture was taken for the chosen pattern. */
  onPicture: (fileName: string, uri: string) => void;
  disable?: boolean;
};

/** The patterns (花色) of a line, searched by their code or by a photo. */
export function PatternField({ input, list, showsCost, ofProduct, onPicture, disable }: Props) {
  const { value, ...given } = input;
  const field = { ...given, disable };
  // Raw cloths are known by their names.
  const by = list.variables.variantCategory === 'raw' ? 'nameCont' : 'variantCodeCont';
  const options = pagedOptions(list, 'productVariants', (variant) => variantOption(variant, showsCost), by);
  /** A text ends the search by photo, as do a choice and leaving the list, which come with an empty one. */
  const search = (text = '') => {
    if (list.variables.image) (text ? list.offerNow : list.offerNext)({ image: null, [by]: text });
    else options.onChangeText?.(text);
  };
  const source = { ...options, onChangeText: search, onSubmit: search, onCancel: () => search() };

  const chosen = [value ?? []].flat() as ChosenVariant[];
  if (ofProduct || Array.isArray(value)) {
    return (
      <ImageOptionSelectField
        {...field}
        {...source}
        // What is ticked for one product and not confirmed isn't meant for the next.
        key={list.variables.productId}
        value={chosen}
        shortLabel={chosen.length > 1 ? ({ data }) => variantText(data) : undefined}
        title="选择花色"
        search
        slideSelect
      />
    );
  }

  const searchByPhoto = () =>
    showImagePicker(({ data }) => {
      list.offerNow({ image: `data:image/jpeg;base64,${data ?? ''}`, [by]: null });
    });
  return (
    <ImageSelectField
      {...field}
      {...source}
      value={chosen[0]}
      filedStyle="verticalWithImgUpload"
      onImageChange={(_, fileName, uri) => onPicture(fileName, uri)}
    >
      <PagedOptionList
        {...source}
        data={source.optionsData}
        renderItem={(option) => <ImageRadioItem {...option} />}
        extraButton={
          <Touchable onPress={searchByPhoto} style={styles.photo}>
            <Text style={styles.photoText}>以图搜图</Text>
          </Touchable>
        }
      />
    </ImageSelectField>
  );
}

const styles = StyleSheet.create({
  photo: { height: 50, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.primary },
  photoText: { fontSize: 16, color: Colors.snow },
});
