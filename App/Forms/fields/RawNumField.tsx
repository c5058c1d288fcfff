/*
 * Edits one text in a dialog, typed by hand or filled in by a button. Both ways go through the
 * dialog's setValue, so a generated text lands in the same input and can still be changed. The
 * button joins today's date and the number of rolls with a hyphen, as in YYYYMMDD-12 for 12 rolls.
 * A count that is missing, zero or not numeric becomes an empty array, which flat() drops, leaving
 * the date alone without a trailing hyphen.
 */
import { StyleSheet, TextInput, View } from 'react-native';
import { Button } from '@/Components/Button';
import { ModalInputField } from '@/Components/Inputs/ModalInputField';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import type { Input } from '../defineForm';

/** The number under which cloth lies at a factory: typed, or made of today's date and of how many rolls there are. */
export const RawNumField = ({
  batchCount,
  ...input
}: Input<string | undefined> & { batchCount?: string | number | null }) => (
  <ModalInputField<string | undefined>
    {...input}
    width={280}
    inner={({ value, setValue }) => (
      <View style={styles.content}>
        <TextInput
          autoFocus
          aria-label={`编辑${input.label ?? ''}`}
          value={value ?? ''}
          onChangeText={setValue}
          placeholder={input.placeholder}
          placeholderTextColor={Colors.label}
          underlineColorAndroid="transparent"
          style={styles.text}
        />
        <Button
          title="自动生成"
          look="ghost"
          onPress={() =>
            setValue([formatDate(new Date(), 'YYYYMMDD'), Number(batchCount) || []].flat().join('-'))
          }
        />
      </View>
    )}
  />
);

const styles = StyleSheet.create({
  content: { gap: 12, padding: 16, backgroundColor: Colors.snow },
  text: {
    ...Texts.body,
    height: 44,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.steel,
  },
});
