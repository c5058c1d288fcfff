/*
 * Fills a sheet with a scrolling list of actions and a cancel row that stays below it. It holds no
 * state: an action and the cancel row alike call the `close` they are given, and the owner of the
 * sheet takes it away.
 */
import { ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import type { IconName } from '@/Images/icons';
import { ifIphoneX } from '@/Platform/notch';
import { ColorSet, Colors, Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';

export type SheetAction = {
  /**
   * Also the key of its row, so the labels of one list must differ.
   */
  label: string;
  icon?: IconName;
  /** A count that stands out in red, unless it is 0. */
  badgeNum?: number | null;
  /** Called as the sheet begins to leave: whoever opens a screen waits 200 ms for that. */
  onPress?: () => void;
};

type Props = { data?: readonly SheetAction[]; close: () => void; style?: StyleProp<ViewStyle> };

/** What a sheet offers, and "取消" below it. */
export function SheetActions({ data, close, style }: Props) {
  return (
    <>
      <ScrollView role="menu" style={[styles.actions, style]}>
        {data?.map(({ label, icon, badgeNum, onPress }) => (
          <Touchable
            key={label}
            role="menuitem"
            onPress={() => {
              // Closing comes first, so that the handler runs with the sheet already told to
              // leave. An action without `onPress` only closes.
              close();
              onPress?.();
            }}
            style={styles.action}
          >
            {icon && <Icon name={icon} size={18} />}
            <Text numberOfLines={1} style={styles.label}>
              {label}
            </Text>
            {!!badgeNum && (
              <View style={styles.badge}>
                <Text style={styles.count}>{badgeNum}</Text>
              </View>
            )}
            <Icon name="forward" size={15} color={Colors.rightArrow} />
          </Touchable>
        ))}
      </ScrollView>
      <Touchable onPress={close} style={styles.cancel}>
        <Text style={styles.cancelText}>取消</Text>
      </Touchable>
    </>
  );
}

/**
 * Goes into both the height and the bottom padding of the cancel row, so its text stays centred in
 * the upper 56: with 20 the row is 76 high, with 0 it is 56.
 */
const notUsable = ifIphoneX(20, 0);

/**
 * Without `flexGrow: 0` a scroll view would take all the free height, even for two rows.
 */
const styles = StyleSheet.create({
  actions: { flexGrow: 0 },
  action: { height: 45, paddingHorizontal: 35, flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1, fontSize: 18, color: ColorSet.title },
  badge: {
    minWidth: 25,
    height: 20,
    paddingHorizontal: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: Shades.danger,
  },
  count: { fontSize: 13, color: Colors.snow },
  cancel: {
    height: 56 + notUsable,
    paddingBottom: notUsable,
    paddingHorizontal: 35,
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  cancelText: { fontSize: 18, color: Colors.steel },
});
