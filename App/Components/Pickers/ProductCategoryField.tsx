import type { ReactNode } from 'react';
import { PickerRow, type PickerRowProps } from './PickerRow';
import {
  type CategoryPickerProps,
  type ChosenCategory,
  ProductCategoryPicker,
} from './ProductCategoryPicker';
import { usePickerField } from './usePickerField';

type Props = PickerRowProps &
  CategoryPickerProps & {
    value?: { label?: string } | null;
    /** Receives nothing when nothing was chosen. */
    onChange?: (category?: ChosenCategory) => unknown;
    filedStyle?: 'horizontal' | 'vertical';
    /** Stands beside the label, the first when the value stands there, too. */
    extraLabel?: ReactNode;
    extraTitle?: ReactNode;
    leftButton?: ReactNode;
  };

/** A place in the tree of product categories, or a new one there. */
export function ProductCategoryField({ extraLabel, extraTitle, leftButton, ...props }: Props) {
  const vertical = props.filedStyle !== 'horizontal';
  const { search, open, close, leave, visible } = usePickerField(props);
  return (
    <>
      <PickerRow
        {...props}
        text={props.value?.label}
        vertical={vertical}
        left={leftButton}
        right={vertical ? extraTitle : extraLabel}
        onPress={() => {
          open();
          if (!props.optionsData && !props.isFetching) props.dataRefetch?.(null);
        }}
      />
      <ProductCategoryPicker
        {...props}
        visible={visible}
        onSelect={(category) => {
          props.onChange?.(category);
          close();
        }}
        onChangeText={props.onChangeText && search}
        onCancel={leave}
      />
    </>
  );
}
