/*
 * Shows one quantity with its unit in a small box, with a cross that asks before it calls
 * `onDelete`. The chip keeps no state: it stays until its host no longer draws it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import { Colors, Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';

type Props = { quantity: string; unit: string; converted?: string; onDelete: () => void };

/** A roll that was typed in, and can be taken off the list. */
export function QuantityChip({ quantity, unit, converted, onDelete }: Props) {
  const remove = async () => {
    if (await dialog.confirm({ title: '提醒', message: '确认从列表中移除该布匹吗？' })) onDelete();
  };
  // `!!` turns an empty `converted` into `false`, as React Native can't draw a bare string outside
  // a `Text`.
  return (
    <View style={styles.place}>
      <View style={[styles.chip, !!converted && styles.high]}>
        <Text numberOfLines={1} style={styles.quantity}>
          {quantity}
          <Text style={styles.unit}>{` ${unit}`}</Text>
        </Text>
        {!!converted && <Text style={styles.unit}>{converted}</Text>}
      </View>
      <Touchable label={`移除 ${quantity} ${unit}`} hitSlop={10} onPress={remove} style={styles.cross}>
        <Icon name="closeDisc" size={18} color={Colors.label} />
      </Touchable>
    </View>
  );
}

/**
 * `high` comes after `chip` in the style list, so its 50 replaces the 34 and makes room for the
 * second line.
 */
const styles = StyleSheet.create({
  // As wide as its figure: one that is cut short reads as another.
  place: { minWidth: '25%', padding: 5 },
  chip: {
    height: 34,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
    backgroundColor: Colors.background,
  },
  high: { height: 50 },
  quantity: Texts.name,
  unit: { fontSize: 11, fontWeight: 'normal' },
  cross: { position: 'absolute', top: -2, right: -2 },
});
