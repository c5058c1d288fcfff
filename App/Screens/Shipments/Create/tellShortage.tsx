/*
 * Shows a numbered list of codes in a dialog when an error carries one particular code.
 * tellShortage checks the error, passes the codes on as the message of the dialog and returns
 * whether it took the error on. Window splits that message at the commas and draws a row for each
 * code.
 */
import { Modal, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { DimmedScreen } from '@/Components/Sheets/DimmedScreen';
import { Colors, Fonts, Metrics, Texts } from '@/Theme/Themes';
import { type DialogWindow, dialog, dialogs } from '@/Utilities/dialog';
import { getErrorCode, getErrorExtensions } from '@/Utilities/errors';

const Window: DialogWindow = ({ dialog: shown, children }) => {
  // Splitting an empty string would give one empty code, and so a row with nothing but its number.
  const codes = shown.message ? shown.message.split(',') : [];
  const onClose = () => dialogs.close(shown);
  // The box grows by 25 for each code, a row of 20 and a gap of 5: 3 codes give 175, and from 12
  // codes on it stays at 400 and the list scrolls.
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      onRequestClose={onClose}
    >
      <DimmedScreen close={onClose}>
        <View style={styles.box}>
          <Text role="heading" style={styles.title}>
            {shown.title}
          </Text>
          <View style={{ maxHeight: Math.min(25 * codes.length + 100, 400) }}>
            <ScrollView contentContainerStyle={styles.codes}>
              {codes.map((code, index) => (
                <Text key={code} style={styles.code}>{`${index + 1}. ${code}`}</Text>
              ))}
            </ScrollView>
            <Button title="确认" look="ghost" onPress={onClose} foot style={styles.button} />
          </View>
        </View>
      </DimmedScreen>
      {children}
    </Modal>
  );
};

/** Tells which samples a shipment that leaves at once can't have, if that is why it was refused. */
export function tellShortage(error: unknown) {
  // False leaves the error to the caller, with no dialog opened.
  if (!getErrorCode(error).includes('20111')) return false;
  const codes = getErrorExtensions(error, ['variantCodes']);
  // Codes that are no string give an empty list under the title.
  dialog.alert({ title: '下列样品库存不足', message: typeof codes === 'string' ? codes : '', Window });
  return true;
}

const styles = StyleSheet.create({
  box: { width: '65%', borderRadius: 12, overflow: 'hidden', backgroundColor: Colors.snow },
  title: { paddingVertical: 15, textAlign: 'center', fontSize: Fonts.size.medium, color: Colors.black },
  codes: { paddingHorizontal: 20, paddingBottom: 12, gap: 5 },
  code: { ...Texts.body, minHeight: 20, lineHeight: 20 },
  button: { borderWidth: 0, borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.steel },
});
