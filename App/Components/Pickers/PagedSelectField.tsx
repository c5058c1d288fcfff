import type { ReactNode } from 'react';
import type { SelectOption } from './options';
import { PagedSelectModal } from './PagedSelectModal';
import { PickerRow, type PickerRowProps } from './PickerRow';
import type { SearchListProps } from './SearchListModal';
import { usePickerField } from './usePickerField';

type Props<Option> = PickerRowProps &
  SearchListProps<Option> & {
    /** Receives an option of the type "new" for a text that no record has yet, and an empty one for no choice. */
    onChange?: (option: Option | SelectOption | Record<string, never>) => unknown;
    onOpen?: () => unknown;
    filedStyle?: 'horizontal' | 'vertical';
    /** Stands after the label. */
    extraTitle?: ReactNode;
  };

/** One choice, or a record to be made of the searched text. Opened again, it begins without a tick. */
export function PagedSelectField<Option extends SelectOption>({ extraTitle, ...props }: Props<Option>) {
  const { value, filedStyle = 'vertical' } = props;
  const { search, submit, open, close, leave, visible } = usePickerField(props);
  return (
    <>
      <PickerRow
        {...props}
        text={value?.label}
        vertical={filedStyle === 'vertical'}
        right={extraTitle}
        onPress={open}
      />
      <PagedSelectModal<Option>
        {...props}
        visible={visible}
        onSelect={(option) => {
          props.onChange?.(option);
          search('');
          close();
        }}
        onChangeText={props.onChangeText && search}
        onSubmit={submit}
        onCancel={leave}
      />
    </>
  );
}
