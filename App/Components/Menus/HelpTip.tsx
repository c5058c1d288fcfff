/*
 * Uses AnchoredMenu for a bubble that offers nothing to choose: its content ignores the close
 * function, so it is left by a touch beside the bubble or by the back key.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { AnchoredMenu } from './AnchoredMenu';

/**
 * `height` is a minimum: with a padding of 12 above and below, 120 holds four lines of 20, and a
 * fifth makes the bubble 124 high.
 */
type Props = { label: string; content: string; width?: number; height?: number };

/** A small button that explains something in a bubble below it. */
export function HelpTip({ label, content, width = 200, height = 120 }: Props) {
  return (
    <AnchoredMenu
      triggerStyle={styles.button}
      trigger={() => (
        <>
          <Icon name="help" size={14} color={Shades.azure} />
          <Text style={styles.label}>{label}</Text>
        </>
      )}
    >
      {() => (
        <View style={[styles.bubble, { width, minHeight: height }]}>
          <Text style={styles.content}>{content}</Text>
        </View>
      )}
    </AnchoredMenu>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: Shades.faintBlue,
  },
  label: { fontSize: 12, color: Shades.azure },
  bubble: {
    position: 'absolute',
    top: 6,
    right: 20,
    padding: 12,
    borderRadius: 6,
    backgroundColor: '#3C3F45',
  },
  content: { fontSize: 14, lineHeight: 20, color: 'white' },
});
