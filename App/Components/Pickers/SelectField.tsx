import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '../Button';
import { ClearButton } from './ClearButton';
import type { SelectOption } from './options';
import { PickerRow, type PickerRowProps } from './PickerRow';
import { SearchListModal, type SearchListProps } from './SearchListModal';
import { usePickerField } from './usePickerField';

type Props<Option> = PickerRowProps &
  Omit<SearchListProps<Option>, 'onChangeText'> & {
    /** Receives nothing when the choice is taken away. */
    onChange?: (option?: Option) => unknown;
    /** "button" for a choice that filters at once, and that the screen shows elsewhere. */
    filedStyle?: 'horizontal' | 'vertical' | 'button';
    /** Beside the label. */
    extraLabel?: ReactNode;
    leftButton?: ReactNode;
    disable?: boolean;
    needClear?: boolean;
    onOpen?: () => unknown;
    /** After a choice it hears an empty text, "finished" and the option, so that the screen ends its search. */
    onChangeText?: (text: string, finished?: 'finished', option?: Option) => unknown;
    doubleVerticalPadding?: boolean;
  };

/** One choice from a list that the screen holds, searches and pages. */
export function SelectField<Option extends SelectOption>(props: Props<Option>) {
  const { extraLabel, ...row } = props;
  const { label, value, filedStyle = 'horizontal', disable = false } = props;
  const { search, submit, open, close, leave, visible } = usePickerField(props, 1500);

  const choose = (option?: Option) => {
    props.onChange?.(option);
    search('', 'finished', option);
  };

  return (
    <>
      {filedStyle === 'button' ? (
        <Button title={label ?? ''} onPress={open} disabled={disable} />
      ) : (
        <PickerRow
          {...row}
          text={value?.label}
          vertical={filedStyle === 'vertical'}
          onPress={open}
          disabled={disable}
          left={props.leftButton}
          right={extraLabel}
          fieldFlexStyle={[props.doubleVerticalPadding && styles.tall, props.fieldFlexStyle]}
        >
          {props.needClear && !!value?.label && <ClearButton onPress={() => choose()} />}
        </PickerRow>
      )}
      <SearchListModal<Option>
        {...props}
        value={value}
        visible={visible}
        onSelect={(option) => {
          choose(option);
          close();
        }}
        onChangeText={props.onChangeText && search}
        onSubmit={submit}
        onCancel={leave}
      />
    </>
  );
}

const styles = StyleSheet.create({ tall: { paddingVertical: 20 } });
