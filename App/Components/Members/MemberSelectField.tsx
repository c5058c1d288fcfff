import { type ReactNode, useRef, useState } from 'react';
import { ClearButton } from '../Pickers/ClearButton';
import { PickerRow, type PickerRowProps } from '../Pickers/PickerRow';
import { useDebounced } from '../useDebounced';
import type { MemberSource } from './MemberList';
import { type MemberOption, MemberSelectModal } from './MemberSelectModal';

type Props = PickerRowProps &
  Omit<MemberSource, 'onRetry'> & {
    value?: MemberOption | readonly MemberOption[] | null;
    /** Receives one, nothing when it was cleared, or in `checkMode` a list and the names joined. */
    onChange?: (choice: any, names?: string) => unknown;
    /** In `checkMode`, after `onChange`. */
    onSubmit?: (members: MemberOption[], names: string) => unknown;
    checkMode?: boolean;
    /** Here the screen asks for `members` that it doesn't have yet. */
    onOpen?: () => unknown;
    onCancel?: () => unknown;
    needClear?: boolean;
    disabled?: boolean;
    filedStyle?: 'horizontal' | 'vertical';
    /** Stands before the label. */
    extraLabel?: ReactNode;
  };

/** One person, or several, from a list by initials. */
export function MemberSelectField({ extraLabel, ...props }: Props) {
  const { value, onChange, checkMode = false, disabled = false, filedStyle, rightIcon = true } = props;
  const [open, setOpen] = useState(false);
  const searched = useRef('');
  const cancel = useDebounced(props.onCancel, 100);

  const chosen = Array.isArray(value) ? value : value ? [value as MemberOption] : [];
  const text = chosen.map(({ label }) => label).join('/');

  const search = (entered: string) => {
    searched.current = entered;
    props.search?.(entered);
  };
  const close = () => {
    setOpen(false);
    // Or the next one to open the list would find it narrowed.
    if (searched.current) search('');
  };

  return (
    <>
      <PickerRow
        {...props}
        text={text}
        vertical={checkMode && chosen.length > 1 ? true : filedStyle === 'vertical'}
        left={extraLabel}
        rightIcon={rightIcon && !disabled}
        onPress={() => {
          setOpen(true);
          props.onOpen?.();
        }}
      >
        {props.needClear && !checkMode && !!text && <ClearButton onPress={() => onChange?.(undefined)} />}
      </PickerRow>
      {open && (
        <MemberSelectModal
          modalVisible
          title={props.label}
          members={props.members}
          searchData={props.searchData}
          isFetching={props.isFetching}
          onRetry={props.onOpen}
          error={props.error}
          search={search}
          checkMode={checkMode}
          value={chosen}
          itemClick={(id, name, { item }) => {
            onChange?.({ label: name, value: id, data: item });
            close();
          }}
          onSubmit={(members, names) => {
            onChange?.(members, names);
            props.onSubmit?.(members, names);
            close();
          }}
          onCancel={() => {
            setOpen(false);
            cancel();
            search('');
          }}
        />
      )}
    </>
  );
}
