import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import type { IconName } from '@/Images/icons';
import { isRed, type Press } from '@/Store/press';
import { Colors } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { MoreBelow } from '../MoreBelow';
import { Touchable } from '../Touchable';
import { useOffers } from '../useOffers';
import { AnchoredMenu } from './AnchoredMenu';

type Item = {
  label: string;
  icon?: IconName;
  /** Written in red, as what can't be undone; what sends that is so by itself. */
  danger?: boolean;
  onPress?: Press;
};

type Props = {
  data: readonly (string | Item)[];
  /** What opens the menu: three dots, unless given. */
  rightIcon?: ReactElement;
  /** Says what `rightIcon` opens, where that has no text. */
  label?: string;
  /** Hears of the touched row before the menu closes; its `onPress` is called afterwards. */
  handler?: (index: number) => void;
  maxHeight?: number;
  listBackgroundColor?: string;
  listBackgroundRadius?: number;
  itemPaddingHorizontal?: number;
  bgColor?: string;
  sectionStyle?: StyleProp<ViewStyle>;
};

/** The actions behind an icon or text at the right of a title row. */
export function PopoverMenu(props: Props) {
  const {
    data,
    rightIcon,
    handler,
    maxHeight = 400,
    listBackgroundColor = '#39393b',
    bgColor = Colors.snow,
  } = props;
  const sides = props.itemPaddingHorizontal;
  const offers = useOffers();
  const items = data
    .map(
      (item, index) =>
        ({ index, ...(typeof item === 'string' ? { label: item } : item) }) as Item & { index: number },
    )
    .filter(({ onPress }) => offers(onPress));
  if (!items.length) return null;

  return (
    <AnchoredMenu
      label={rightIcon ? props.label : '更多'}
      trigger={() => rightIcon ?? <Icon name="more" size={25} />}
      triggerStyle={[
        styles.trigger,
        !rightIcon && styles.dots,
        { backgroundColor: bgColor },
        props.sectionStyle,
      ]}
      room={Math.min(items.length * rowHeight, maxHeight) + 30}
    >
      {(close, isAbove) => (
        <>
          <View
            style={[
              styles.pointer,
              isAbove ? styles.pointerDown : styles.pointerUp,
              { borderBottomColor: listBackgroundColor, borderTopColor: listBackgroundColor },
            ]}
          />
          <View style={[styles.place, isAbove ? styles.above : styles.below]}>
            <MoreBelow
              role="menu"
              backgroundColor={listBackgroundColor}
              arrowColor="white"
              style={[styles.list, { maxHeight, borderRadius: props.listBackgroundRadius }]}
            >
              {items.map(({ label, icon, onPress, danger = isRed(onPress), index }, place) => (
                <Touchable
                  key={label}
                  role="menuitem"
                  onPress={() => {
                    handler?.(index);
                    close(onPress);
                  }}
                  style={{ paddingLeft: sides ?? 10, paddingRight: sides ?? 15 }}
                >
                  <View style={[styles.row, place > 0 && styles.divided]}>
                    {icon && <Icon name={icon} size={25} color="white" />}
                    <Text style={[styles.label, danger && styles.danger]}>{label}</Text>
                  </View>
                </Touchable>
              ))}
            </MoreBelow>
          </View>
        </>
      )}
    </AnchoredMenu>
  );
}

const rowHeight = 44;

const styles = StyleSheet.create({
  trigger: { minHeight: 44, justifyContent: 'center' },
  // The dots stand at the end of a header, which keeps 15 free there: a thumb finds the whole corner.
  dots: { width: 44, marginRight: -15, paddingRight: 12, alignItems: 'flex-end' },
  pointer: {
    position: 'absolute',
    right: 15,
    borderLeftWidth: 8,
    borderRightWidth: 8,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  pointerUp: { top: 10, borderBottomWidth: 10 },
  pointerDown: { bottom: 10, borderTopWidth: 10 },
  // The menu reaches to the edge of the screen at most.
  place: { position: 'absolute', right: 10, pointerEvents: 'box-none' },
  below: { top: 20, bottom: 10 },
  above: { top: 10, bottom: 20, justifyContent: 'flex-end' },
  list: { minWidth: 110 },
  row: { height: rowHeight, flexDirection: 'row', alignItems: 'center', gap: 8 },
  divided: { borderTopWidth: 1, borderTopColor: '#3f3f41' },
  label: { fontSize: 15, color: 'white' },
  danger: { color: '#FF7A75' },
});
