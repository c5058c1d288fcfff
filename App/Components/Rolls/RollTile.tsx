import { Children, type ReactNode } from 'react';
import { type DimensionValue, Pressable, StyleSheet, Text, View } from 'react-native';
import type { Press } from '@/Store/press';
import { Colors, Shades } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { Tag } from '../Display/Tag';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';
import { useOffers } from '../useOffers';

type Props = {
  /** What its label says. */
  roll: { code?: string | null; unifieldLabelValue?: Numeric; unifieldLabelUnitLabel: Label | null };
  /** In place of its rounded figure. */
  quantity?: string | number;
  /** Where it stands, on a chip above its quantity. */
  status?: string | null;
  statusBackgroundColor?: string;
  /** At most so wide; it fills the place that a list or a `TileGrid` gives it. */
  maxWidth?: number;
  height?: number;
  fontSize?: number;
  /** Of the quantity. */
  color?: string | null;
  onPress?: () => void;
  /** Hears that the roll is to be taken off the list, once the user has confirmed it. */
  onDelete?: Press;
  /** What the user is asked before that; false where the screen asks. */
  question?: string | false;
  /** What it does to the roll, where that isn't to take it off the list. */
  deletes?: string;
  /** Of the card. Its texts then all have the `color`. */
  backgroundColor?: string;
  /** Over the tile, such as marks in its corner. */
  corner?: ReactNode;
  /** Under the quantity. */
  children?: ReactNode;
  /** A button of its own below the card. */
  foot?: ReactNode;
};

/** On a narrow terminal the whole unit goes below: a figure that is cut short reads as another one. */
const unbroken = (unit: string) => Array.from(unit).join('\u2060');

/** A roll among many: where it stands, and how much it holds. The tiles of all screens are made of this one. */
export function RollTile(props: Props) {
  const { roll, maxWidth = 70, height = 70, fontSize = 14, color, backgroundColor } = props;
  const { onPress, onDelete, question, deletes } = props;
  const { quantity = floatNumberToFixed(roll.unifieldLabelValue) } = props;
  return (
    <View style={styles.place}>
      <View style={[styles.frame, { maxWidth }]}>
        <Pressable
          accessibilityRole={onPress && 'button'}
          disabled={!onPress}
          onPress={onPress}
          style={[styles.card, { minHeight: height }, !!backgroundColor && { backgroundColor }]}
        >
          <Tag text={props.status} backgroundColor={props.statusBackgroundColor} textStyle={styles.status} />
          <Text numberOfLines={2} style={[styles.quantity, { fontSize }, !!color && { color }]}>
            {quantity}
            <Text style={[styles.unit, !!backgroundColor && { color }]}>
              {' '}
              {unbroken(typeToLabel(roll.unifieldLabelUnitLabel))}{' '}
            </Text>
          </Text>
          {props.children}
        </Pressable>
        {/* Beside the card, not in it: a browser would give each touch to both. */}
        {props.foot}
        {props.corner}
        {onDelete && (
          <RemoveButton
            code={roll.code}
            onDelete={onDelete}
            question={question}
            deletes={deletes}
            color={backgroundColor && Colors.content}
          />
        )}
      </View>
    </View>
  );
}

type Removal = Required<Pick<Props, 'onDelete'>> &
  Pick<Props, 'question' | 'deletes' | 'color'> &
  Pick<Props['roll'], 'code'>;

function RemoveButton({ code, onDelete, question, deletes = '移除', color }: Removal) {
  const isOffered = useOffers()(onDelete);
  const remove = async () => {
    if (question === false) return onDelete();
    // A gloved finger may have hit the tile beside it, and most tiles show no code.
    const message = question ?? ['确认从列表中移除该布匹吗？', code].filter(Boolean).join('\n');
    const sure = await dialog.confirm({ title: '提醒', message });
    if (sure) void onDelete();
  };
  if (!isOffered) return null;
  return (
    <Touchable label={deletes} hitSlop={10} onPress={remove} style={styles.remove}>
      <Icon name="ios-close" size={22} color={color || Colors.steel} />
    </Touchable>
  );
}

type Grid = { perRow: 4 | 5; children: ReactNode };

/** So many tiles side by side, where they aren't the rows of a list. */
export function TileGrid({ perRow, children }: Grid) {
  const width: DimensionValue = `${100 / perRow}%`;
  return (
    <View style={styles.grid}>
      {Children.map(children, (tile) => (
        <View style={{ width }}>{tile}</View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  place: { paddingTop: 8, paddingHorizontal: 3, alignItems: 'center' },
  frame: { width: '100%' },
  card: {
    paddingVertical: 6,
    paddingHorizontal: 2,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    borderRadius: 5,
    backgroundColor: Colors.snow,
  },
  status: { fontSize: 10 },
  quantity: { maxWidth: '100%', textAlign: 'center', fontWeight: 'bold', color: Shades.rollQuantity },
  unit: { fontSize: 12, fontWeight: 'normal', color: Shades.stone },
  remove: { position: 'absolute', top: -7, right: -3 },
});
