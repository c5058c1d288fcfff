/*
 * Puts a text field above a red line that is drawn only while `showTip` is set and `tipTitle`
 * isn't empty. The caller decides when something is wrong; this component checks nothing and
 * passes its other properties on to the field.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { TextInputField, type TextInputFieldProps } from './TextInputField';

type Props = Omit<TextInputFieldProps, 'onFocus' | 'onBlur' | 'renderBottomView'> & {
  showTip?: boolean;
  tipTitle?: string;
};

/** A text field with a line in red under it that tells what is wrong. */
export function TipTextInputField({ showTip, tipTitle, ...field }: Props) {
  return (
    <View style={styles.column}>
      <TextInputField {...field} />
      {showTip && !!tipTitle && (
        <Text role="alert" style={styles.tip}>
          {tipTitle}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { backgroundColor: Colors.snow },
  tip: { marginTop: 2, marginBottom: 8, marginHorizontal: 20, fontSize: 13, color: Shades.mistake },
});
