import { cloneElement, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { TypedInput } from '../Inputs/TypedInput';
import { ImageGallery } from '../Pictures/ImageGallery';
import { OptionPicker } from './OptionPicker';
import type { OptionSource, SearchCalls, SelectOption } from './options';
import { PickerRow, type PickerRowProps } from './PickerRow';
import { usePickerField } from './usePickerField';
import { useTicked } from './useTicked';

type Props<Option> = PickerRowProps &
  OptionSource<Option> &
  SearchCalls & {
    value?: Partial<SelectOption> | null;
    onChange?: (option: Option) => unknown;
    /** The last two show the pictures of what is chosen; the last also adds one to them. */
    filedStyle?: 'horizontal' | 'vertical' | 'verticalWithImg' | 'verticalWithImgUpload';
    /** Beside the label. */
    extraLabel?: ReactNode;
    /** Left of the label, with pictures. */
    extraButton?: ReactNode;
    disable?: boolean;
    /** A picture was picked for the chosen option. */
    onImageChange?: (id: unknown, fileName: string, uri: string) => void;
    /** In place of the field's own list: tells the choice by the `onChange` that it is given. */
    children?: ReactElement<{ onChange?: (option: any) => void }>;
  };

/** One choice that is told by its pictures; touching it chooses it. */
export function ImageSelectField<Option extends SelectOption>(props: Props<Option>) {
  const { extraLabel, children, ...row } = props;
  const { value, filedStyle = 'horizontal', disable = false } = props;
  const { search, submit, open, close, leave, visible } = usePickerField(props);
  const picking = useTicked<Option>({ visible });

  const choose = (option: Option) => {
    props.onChange?.(option);
    search('');
    close();
  };

  return (
    <>
      <PickerRow
        {...row}
        // The colours of a product may have one name.
        text={[value?.label, value?.tipLabel].filter(Boolean).join(' ')}
        vertical={filedStyle !== 'horizontal'}
        left={filedStyle === 'verticalWithImg' && props.extraButton}
        right={extraLabel}
        disabled={disable}
        onPress={open}
      >
        {value?.images && filedStyle === 'verticalWithImg' && <ImageGallery images={value.images} />}
        {value?.images && filedStyle === 'verticalWithImgUpload' && (
          <View style={styles.upload}>
            <TypedInput
              type="image"
              title="添加图片"
              imageUrls={value.images}
              disable={disable}
              onImageChange={props.onImageChange}
            />
          </View>
        )}
      </PickerRow>
      <OptionPicker<Option>
        {...props}
        picking={picking}
        mark="radio"
        visible={visible}
        search
        bare
        onPress={choose}
        onChangeText={props.onChangeText && search}
        onSubmit={submit}
        onCancel={leave}
        onLeave={leave}
      >
        {children && cloneElement(children, { onChange: choose })}
      </OptionPicker>
    </>
  );
}

const styles = StyleSheet.create({ upload: { width: 54 } });
