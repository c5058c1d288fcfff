/*
 * Draws a row of joined action buttons after dropping those whose `onPress` is turned down by
 * `useOffers`. Rounded ends and dividers are worked out on what is left, so the pill stays closed
 * whichever buttons drop out.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Press } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Colors } from '@/Theme/Themes';
import { Touchable } from '../Touchable';
import { useOffers } from '../useOffers';

type Props = { buttons?: readonly { title: string; onPress?: Press; disabled?: boolean }[] };

/** The main actions of a screen, joined to one pill at its foot. */
export function SegmentedHeaderButtons(props: Props) {
  const offers = useOffers();
  // If the first of three is dropped, the second gets index 0 and with it the left rounding.
  const buttons = props.buttons?.filter(({ onPress }) => offers(onPress)) ?? [];
  // Stands after the hook, which has to run in each render. With no button left, not even an empty
  // container is drawn.
  if (!buttons.length) return null;
  const { header } = TabbedDetailStyles;
  return (
    <View style={header.buttons}>
      {buttons.map(({ title, onPress, disabled }, index) => {
        // A single button is both first and last: it gets all four round corners and no divider.
        const isLast = index === buttons.length - 1;
        return (
          <Touchable
            key={title}
            disabled={disabled}
            onPress={onPress}
            style={[
              header.linkWrap,
              index === 0 && styles.first,
              isLast && styles.last,
              disabled && styles.disabled,
            ]}
          >
            <Text numberOfLines={1} style={header.link}>
              {title}
            </Text>
            {!isLast && <View style={header.linkDivision} />}
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  first: { borderTopLeftRadius: 22, borderBottomLeftRadius: 22 },
  last: { borderTopRightRadius: 22, borderBottomRightRadius: 22 },
  disabled: { backgroundColor: Colors.frost },
});
