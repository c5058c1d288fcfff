import { type ComponentProps, type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, TextInput, View, type ViewStyle } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { ModalInputField } from '@/Components/Inputs/ModalInputField';
import { ModalInputFieldStyles } from '@/Components/Inputs/ModalInputFieldStyles';
import { Colors, Metrics, Shades } from '@/Theme/Themes';
import { checkCameraPermission } from '@/Utilities/phonePermissions';
import { useNewest } from '@/Utilities/useNewest';
import { CodeCamera } from '../Camera/CodeCamera';

type Props = Pick<
  ComponentProps<typeof ModalInputField<string>>,
  'label' | 'placeholder' | 'value' | 'beforeChange' | 'formatValue' | 'required' | 'onClose'
> & {
  /** Draws the dialog's content, where that is more than the text. */
  inner?: ComponentProps<typeof ModalInputField<string>>['inner'];
  onChange?: (value: string) => void;
  /** Receives the text as the camera has read it, for a screen that keeps the value itself. */
  onBarCodeRead?: (text: string) => void;
  /** Another way to the value, before the camera icon. */
  extraLabel?: ReactNode;
  /** Whether the camera should be open; a change opens or closes it. */
  showCamera?: boolean;
  onClickCameraIcon?: (opening: boolean) => void;
  style?: StyleProp<ViewStyle>;
};

/** A value of a form that the camera reads or that is typed in a dialog, such as a position. */
export function ScanInputField(props: Props) {
  const { onBarCodeRead, beforeChange, extraLabel, showCamera = false, onClickCameraIcon, style } = props;
  const [asked, setAsked] = useState(showCamera);
  const [open, setOpen] = useState(showCamera);
  if (asked !== showCamera) {
    setAsked(showCamera);
    setOpen(showCamera);
  }

  const read = (text: string) => {
    if (!open) return;
    setOpen(false);
    onBarCodeRead?.(text);
    props.onChange?.(text);
    setDue(text);
  };

  // Only the next drawing hands over a `beforeChange` that knows what the screen has made of the text.
  const [due, setDue] = useState<string>();
  const save = useNewest((text: string) => {
    const value = beforeChange ? beforeChange(text) : text;
    if (value !== undefined) props.onChange?.(value);
  });
  useEffect(() => {
    if (due === undefined) return;
    save(due);
    setDue(undefined);
  }, [due]);

  const turn = () => {
    if (open) setOpen(false);
    else checkCameraPermission(() => setOpen(true));
    onClickCameraIcon?.(!open);
  };

  return (
    <View style={style}>
      {open && <CodeCamera onRead={read} style={styles.camera} />}
      <ModalInputField<string>
        label={props.label}
        required={props.required}
        placeholder={props.placeholder}
        value={props.value}
        onChange={props.onChange}
        beforeChange={beforeChange}
        formatValue={props.formatValue}
        inner={
          props.inner ??
          (({ value, setValue }) => (
            <TextInput
              autoFocus
              // A code gun types over the former text.
              selectTextOnFocus
              aria-label={`编辑${props.label ?? ''}`}
              value={value ?? ''}
              onChangeText={setValue}
              placeholder={`请输入${props.label ?? ''}`}
              placeholderTextColor={Shades.ash}
              underlineColorAndroid="transparent"
              style={styles.editor}
            />
          ))
        }
        onClose={props.onClose}
        filedStyle="vertical"
        rightButton={
          <View style={styles.ways}>
            {extraLabel}
            <IconButton
              name="scan"
              label={open ? '关闭相机' : '相机扫码'}
              size={20}
              color={Colors.primary}
              onPress={turn}
            />
          </View>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { ...ModalInputFieldStyles.flattenInput, height: 56, textAlign: 'center' },
  camera: { height: Metrics.screenWidth },
  ways: { marginLeft: 'auto', flexDirection: 'row', alignItems: 'center', gap: 14 },
});
