/*
 * Draws a card for one product variant, with its names, pictures and stock quantities, and under
 * them a row for each dye vat when the card is unfolded. Pressing the quantity row folds or
 * unfolds the card, and pressing a vat opens the list of its rolls with the same scope and
 * filters. Whether a card is unfolded is kept twice: in its own state, which redraws it, and in a
 * Set that the caller owns, which outlives the card.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { Icon } from '@/Components/Icon';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import type { GroupedBatchClothsQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { wholeDays } from '../reportQueries';

export type DyeVatGroup = GroupedBatchClothsQuery['groupedBatchCloths']['nodes'][number];

type Props = {
  data: DyeVatGroup;
  /** The variants whose vats are shown. A card that is scrolled out of sight is drawn anew when it comes back. */
  unfoldedIds: Set<string | undefined>;
  /** What the groups are listed under, and so each vat's rolls, too. */
  stockPositionId?: string;
  variantCategory?: string;
  sample?: boolean;
  /**
   * The filters that the groups were counted with, handed on so that a vat opens the rolls behind
   * its count.
   */
  filterValue?: FilterVariables;
};

/** What of a variant lies in stock, and in which dye vats. */
export function DyeVatGroupItem(props: Props) {
  const { data, unfoldedIds, stockPositionId, variantCategory, sample, filterValue = {} } = props;
  const { productVariant, dyeVatCount, items } = data;
  // The set is read at mount only. Later changes to it do not redraw the card, so toggle has to
  // update both.
  const [unfolded, setUnfolded] = useState(unfoldedIds.has(productVariant?.id));
  const toggle = () => {
    // Set.delete tells whether the id was there, so one line does both ways: on the first press it
    // returns false and the id is added, on the second it returns true and the id stays out.
    if (!unfoldedIds.delete(productVariant?.id)) unfoldedIds.add(productVariant?.id);
    setUnfolded(!unfolded);
  };

  const open = (vatNum: string | null) => {
    // The list of a vat knows moments, not days.
    const { startDate, endDate, ...filters } = filterValue;
    // Without both dates this is falsy, and spreading it below adds nothing. As the raw dates were
    // already taken out of the filters, half a period never reaches the list of the vat.
    const period = startDate && endDate && wholeDays(startDate, endDate);
    // Later spreads win: a filter replaces the variantCategory or sample of the same name, and the
    // vat pressed here replaces a vatNum among the filters. For rolls without a vat number, vatNum
    // is null and hasVatNum is false.
    navigate('BatchClothsList', {
      data: { productVariantId: productVariant?.id, stockPositionId, isGroupBatchCloths: true },
      defaultFilterValue: { variantCategory, sample, ...filters, ...period, vatNum, hasVatNum: !!vatNum },
    });
  };

  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Text style={styles.name}>货号：{productVariant?.name}</Text>
          <Text style={styles.text}>品名：{productVariant?.title}</Text>
          <Text style={styles.text}>颜色：{productVariant?.variantCode}</Text>
          <Text style={styles.text}>分缸数：{dyeVatCount}</Text>
        </View>
        <ImageGallery images={productVariant?.availableImages.map(({ url }) => url) ?? []} photoWidth={68} />
      </View>
      <Touchable expanded={unfolded} onPress={toggle} style={styles.toggle}>
        <Text style={styles.quantity}>在库数量：{data.inStoreQuantities.join(', ') || 0}</Text>
        <Icon name={unfolded ? 'ios-arrow-up' : 'ios-arrow-down'} size={20} color={Colors.lightGrey} />
      </Touchable>
      {unfolded && (
        <View style={styles.vats}>
          {items.map(({ vatNum, batchCount, inStoreQuantities }, index) => (
            <Touchable
              key={vatNum ?? ''}
              onPress={() => open(vatNum)}
              style={[styles.vat, index > 0 && styles.parted]}
            >
              <Text style={[styles.cell, styles.number]}>缸号：{vatNum}</Text>
              <Text style={[styles.cell, styles.count]}>匹数：{batchCount}</Text>
              <Text style={[styles.cell, styles.amount]}>在库数量：{inStoreQuantities.join(', ') || 0}</Text>
            </Touchable>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    marginTop: 10,
    marginHorizontal: 10,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: Colors.snow,
  },
  head: { flexDirection: 'row', gap: 10, padding: 15, paddingBottom: 8 },
  texts: { flex: 1, gap: 5 },
  name: Texts.name,
  text: Texts.quiet,
  toggle: {
    minHeight: 44,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  quantity: { ...Texts.text, flex: 1 },
  vats: { paddingHorizontal: 15, backgroundColor: Colors.sectionBackground },
  vat: { minHeight: 44, paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 4 },
  parted: { borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.darkBorder },
  cell: { fontSize: 13, color: Colors.content },
  number: { flex: 2 },
  count: { flex: 3 },
  amount: { flex: 5 },
});
