/*
 * Draws the price offers kept for one raw cloth as a list of cards, with a button above it that
 * opens the form for a new offer. The offers come in as a prop from whoever renders the list, and
 * withData adds the mutation that deletes one. Both adding and editing go through the
 * CreateRawClothOffer route with the same rawClothId; editing also passes the offer and `update:
 * true`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { RecordCard } from '@/Components/Display/RecordCard';
import { IconButton } from '@/Components/IconButton';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import type { RawClothOffersQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { opens } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { deleteRawClothOffer, type rawClothOffers } from '../queries';

/**
 * The whole query result and not just its array, because allRows below takes the result together
 * with the rows in it.
 */
type Offers = NonNullable<(typeof rawClothOffers)['gives']>;
type Props = { offers: Offers; rawClothId: string };

/** What suppliers have asked for the raw cloth. */
export const RawClothOffers = withData(
  [deleteRawClothOffer, props<Props>()],
  function RawClothOffers({ deleteRawClothOffer, offers, rawClothId }) {
    // Called once for the whole list; `voids(offer)` then builds the press handler for one card,
    // so all cards share the question, the mutation and the success message.
    const { voids } = useVoid({
      question: { title: '确认删除该报价记录吗?' },
      by: deleteRawClothOffer,
      success: '删除报价记录成功',
    });
    // The creator can be missing, and filter(Boolean) drops it, so the dot stands only between two
    // parts that are there.
    const drawOffer = (offer: RawClothOffersQuery['rawClothOffers'][number]) => (
      <RecordCard
        record={offer}
        title={offer.supplier?.name}
        rows={[
          ['报价金额', figure(offer, 'price')],
          ['报价时间', formatTime(offer.offeredAt)],
        ]}
      >
        <View style={styles.foot}>
          <Text style={styles.made}>
            {[offer.creator?.name, formatTime(offer.createdAt)].filter(Boolean).join('  ·  ')}
          </Text>
          <IconButton
            name="edit"
            label="编辑报价"
            size={22}
            onPress={opens('CreateRawClothOffer', {
              data: { rawClothId, offerItem: offer, update: true },
            })}
          />
          <IconButton
            name="ios-trash-outline"
            label="删除报价"
            size={22}
            color={Colors.label}
            onPress={voids(offer)}
          />
        </View>
      </RecordCard>
    );
    // The offers query asks for no pages, so its rows go in through allRows as one complete list.
    return (
      <PaginatedList
        {...allRows(offers, offers.rawClothOffers)}
        renderItem={drawOffer}
        ListHeaderComponent={
          <Button
            title="新增报价"
            look="ghost"
            onPress={opens('CreateRawClothOffer', { data: { rawClothId } })}
            style={styles.add}
          />
        }
        endSpace={20}
      />
    );
  },
);

/**
 * `flex: 1` lets the text take the free width, which pushes the two icons to the right end of the
 * row.
 */
const styles = StyleSheet.create({
  foot: { flexDirection: 'row', alignItems: 'center', gap: 22 },
  made: { ...Texts.note, flex: 1 },
  add: { marginTop: 10, marginHorizontal: 10 },
});
