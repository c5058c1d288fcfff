/*
 * Draws one roll as a card with three columns: labelled facts, tags, and a checkbox at the right
 * edge. The facts are collected in an object from label to value, and those without a value are
 * skipped. Selection belongs to the parent, and just the checkbox reacts to a touch, not the card.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CardStyles } from '@/Components/Display/Card';
import { Tag } from '@/Components/Display/Tag';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import type { RecommendedClothFragment } from '@/Data/generated/graphql';
import { Colors, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

type Props = {
  item: RecommendedClothFragment;
  currentSelect: boolean;
  /**
   * Called at a touch whether or not the row is already selected, so the parent decides if a
   * second touch lifts the choice.
   */
  onSelect: (roll: RecommendedClothFragment) => void;
};

/** A roll that could be cut: where it lies, how much it holds and what is wrong with it. */
export const RecommendedClothRow = memo(function RecommendedClothRow(props: Props) {
  const { item, currentSelect, onSelect } = props;
  const { code, productVariant: variant } = item;
  // Labels serve as object keys and as React keys, so they have to differ: of two equal labels
  // just the later value would remain. One label is computed from the variant's type. Empty values
  // drop out when drawn: no defects join to '' and show no line, two named 'a' and 'b' show 'a,
  // b'. A quantity of null or the number 0 is left out as well.
  const lines = {
    布匹号: code,
    仓位: item.stockFullName,
    货号: variant?.name,
    [typeToLabel(variant?.variantTypeLabel)]: variant?.variantCode,
    数量: item.unifieldLabelValue && figure(item, 'unifieldLabelValue'),
    瑕疵: item.defects.map(({ name }) => name).join(', '),
  };
  return (
    <View style={[CardStyles.card, styles.card]}>
      <View style={styles.lines}>
        {Object.entries(lines).map(
          ([label, value]) =>
            !!value && (
              <Text key={label} style={styles.value}>
                <Text style={styles.label}>{label}：</Text>
                {value}
              </Text>
            ),
        )}
      </View>
      <View style={styles.tags}>
        {item.dividedToCount > 0 && (
          <View style={styles.cut}>
            <Text style={styles.cutText}>剪</Text>
          </View>
        )}
        <Tag
          text={item.sample ? '样品' : '成品'}
          backgroundColor={item.sample ? 'orange' : Colors.lightPrimary}
        />
      </View>
      <Touchable
        role="checkbox"
        label={`选择 ${code}`}
        checked={currentSelect}
        onPress={() => onSelect(item)}
        style={[styles.check, currentSelect && styles.checked]}
      >
        <Icon name="tick" size={24} color={currentSelect ? Colors.snow : Colors.steel} />
      </Touchable>
    </View>
  );
});

/**
 * The card's own padding is set to 0 so that the check column can reach the edge; the lines and
 * the tags bring their padding along instead. The hidden overflow clips the column's coloured
 * background to the card's shape.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    marginHorizontal: 10,
    paddingVertical: 0,
    paddingHorizontal: 0,
    overflow: 'hidden',
  },
  lines: { flex: 1, gap: 5, paddingVertical: 12, paddingLeft: 12 },
  value: Texts.text,
  label: { color: Colors.description },
  tags: { flexDirection: 'row', alignItems: 'flex-start', gap: 6, padding: 10 },
  cut: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'red',
  },
  cutText: Texts.onColor,
  check: {
    width: 45,
    alignItems: 'center',
    justifyContent: 'center',
    borderLeftWidth: StyleSheet.hairlineWidth,
    borderLeftColor: Colors.darkBorder,
  },
  checked: { backgroundColor: Colors.primary },
});
