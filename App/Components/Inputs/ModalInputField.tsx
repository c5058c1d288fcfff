import {
  type ComponentType,
  type ReactElement,
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useState,
} from 'react';
import { sameValue } from '@/Utilities/sameValue';
import type { FieldLabelProps } from './FieldLabel';
import { FieldRow } from './FieldRow';
import { FormOfFigures } from './figures';
import { InputModal, type InputModalProps } from './InputModal';
import { withPress } from './withPress';

/** What a screen can do with the field while its dialog is open. */
export type ModalInput<Value> = {
  /** What the dialog holds, saved or not. */
  getValue: () => Value | undefined;
  /** Without saving. */
  closeModal: () => void;
  save: (detail?: unknown) => unknown;
  saveWithoutClose: (detail?: unknown) => unknown;
};

type Props<Value> = FieldLabelProps & {
  ref?: Ref<ModalInput<Value>>;
  placeholder?: string;
  value?: Value;
  /** `detail` is what the screen's own save element handed over. */
  onChange?: (value: Value, detail?: unknown) => unknown;
  /** Makes the value to commit, for a screen that keeps what is typed in the dialog itself. */
  beforeChange?: (value: Value | undefined) => Value | undefined;
  formatValue?: (value: NonNullable<Value>) => ReactNode;
  /** Draws the dialog's content. */
  inner: (dialog: { value: Value | undefined; setValue: (value: Value) => void }) => ReactNode;
  rightButton?: ReactNode;
  disable?: boolean;
  filedStyle?: 'horizontal' | 'vertical';
  /** Stands in for the whole row. */
  labelElement?: ReactElement<any>;
  /** Asked before `labelElement` opens the dialog. */
  labelElementOnClick?: () => boolean | Promise<boolean>;
  saveText?: string;
  /** A further way to save, under the content. */
  saveElement?: ReactElement<any>;
  savaElementClose?: boolean;
  width?: number;
  needKeyboardAware?: boolean;
  extraKeyboardScrollHeight?: number;
  /** The dialog was left without saving. */
  onClose?: () => void;
  onModalVisibleChanged?: (visible: boolean) => void;
  /** What the dialog looks like. */
  dialog?: ComponentType<InputModalProps>;
};

/** Content that is drawn only where it is shown. */
function Drawn({ draw }: { draw: () => ReactNode }) {
  return draw();
}

/** A field whose value is edited in a dialog that the screen fills. */
export function ModalInputField<Value>(props: Props<Value>) {
  const {
    label,
    onChange,
    beforeChange,
    formatValue,
    inner,
    labelElement,
    saveElement,
    dialog: Dialog = InputModal,
  } = props;
  const [own, setOwn] = useState<Value>();
  const value = 'value' in props ? props.value : own;

  // The screen may redraw at any time, with a value made anew: only another one takes the place of what is typed.
  const [{ known, working }, setDialog] = useState({ known: value, working: value });
  if (!sameValue(known, value)) setDialog({ known: value, working: value });
  const [open, setOpen] = useState(false);
  const turn = (visible: boolean) => {
    setOpen(visible);
    props.onModalVisibleChanged?.(visible);
  };

  const saveWithoutClose = (detail?: unknown) => {
    const next = (beforeChange ? beforeChange(working) : working) as Value;
    setOwn(next);
    return onChange?.(next, detail);
  };
  const save = (detail?: unknown) => {
    const answer = saveWithoutClose(detail);
    turn(false);
    return answer;
  };
  const closeModal = () => turn(false);
  useImperativeHandle(props.ref, () => ({ getValue: () => working, closeModal, save, saveWithoutClose }));

  const show = () => {
    setDialog({ known: value, working: value });
    turn(true);
  };

  return (
    <>
      {labelElement ? (
        withPress(labelElement, async () => {
          if ((await props.labelElementOnClick?.()) ?? true) show();
        })
      ) : (
        <FieldRow
          label={label}
          required={props.required}
          extraLabel={props.extraLabel}
          labelStyle={props.labelStyle}
          rightButton={props.rightButton}
          value={value ? (formatValue ? formatValue(value) : String(value)) : undefined}
          placeholder={props.placeholder}
          vertical={props.filedStyle === 'vertical'}
          disabled={props.disable}
          onPress={show}
        />
      )}
      <Dialog
        visible={open}
        title={label}
        saveText={props.saveText}
        width={props.width}
        needKeyboardAware={props.needKeyboardAware}
        extraKeyboardScrollHeight={props.extraKeyboardScrollHeight}
        onSave={save}
        onClose={() => {
          props.onClose?.();
          closeModal();
        }}
      >
        {/* What isn't saved isn't in the form. */}
        <FormOfFigures value={undefined}>
          <Drawn
            draw={() =>
              inner({ value: working, setValue: (next) => setDialog({ known: value, working: next }) })
            }
          />
        </FormOfFigures>
        {saveElement && withPress(saveElement, props.savaElementClose === false ? saveWithoutClose : save)}
      </Dialog>
    </>
  );
}
