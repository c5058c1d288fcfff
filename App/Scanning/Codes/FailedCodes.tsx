import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { IconButton } from '@/Components/IconButton';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { codeText } from './codeKinds';
import type { Codes } from './useCodes';

const rowHeight = 40;
/** Which codes have come to nothing, and why: a report is gone by the time that the next roll is in the hand. */
export function FailedCodes({
  codes,
}: {
  codes: Pick<Codes, 'failures' | 'forget' | 'last' | 'cameraOpen'>;
}) {
  const { failures, forget, last, cameraOpen } = codes;
  // The screen below needs its room: on a small phone three of them and a camera push its button out of sight.
  const inSight = cameraOpen ? 1 : 3;
  if (failures.length === 0) return null;
  return (
    <View aria-label={`${failures.length} 个编号未成功`} style={styles.all}>
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        style={{ maxHeight: inSight * rowHeight }}
      >
        {failures.map(({ code, message }) => (
          <View key={code} style={styles.row}>
            <Icon name="alert" size={14} color={Colors.fire} />
            {/* The band above tells which code was the last. */}
            {code !== last?.code && (
              <Text numberOfLines={1} style={styles.code}>
                {codeText(code)}
              </Text>
            )}
            <Text numberOfLines={2} style={styles.message}>
              {message}
            </Text>
            <IconButton
              name="close"
              size={14}
              label={`移除 ${code}`}
              color={Colors.label}
              onPress={() => forget(code)}
            />
          </View>
        ))}
      </ScrollView>
      {failures.length > inSight && <Text style={styles.more}>共 {failures.length} 个编号未成功</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  all: { backgroundColor: Shades.lightRed },
  row: { height: rowHeight, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 14 },
  code: { ...Texts.text, maxWidth: '45%' },
  message: { flex: 1, fontSize: Fonts.size.small, lineHeight: 18, color: Colors.fire },
  more: { ...Texts.label, paddingBottom: 6, textAlign: 'center' },
});
