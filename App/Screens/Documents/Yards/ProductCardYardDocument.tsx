/*
 * Shows the rolls of a shipment as a stack of cards, one for each product group, inside a document
 * frame that can print or share them. The document loads the shipment, reads from the route
 * whether prices are wanted and from the switches whether dye vats and raw cloth are shown, and
 * hands these down to the cards. A card draws the facts of its product, a row of headings and then
 * a block for each vat with its rolls and subtotals.
 */
import { StyleSheet, Text, View } from 'react-native';
import { SheetPicture } from '@/Components/Reports/SheetPicture';
import { toSlots } from '@/Components/Reports/tableRows';
import type { ShipmentDocumentFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { paramsOf } from '@/Store/navigation';
import { Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure, printed, unitFor } from '@/Utilities/figure';
import { fetchDetailedShipment } from '../queries';
import { type Chosen, useSheetChoices } from '../useSheetChoices';
import { plainRoll, totalShipped } from './yardKinds';
import { slotOf } from './yardTable';

/**
 * Both types are taken from the fragment of the query, so they follow when its fields change.
 */
type Group = ShipmentDocumentFragment['groupedBatchCloths'][number];
type Vat = Group['items'][number];

/**
 * This count is tied to the headings '1' to '5' in ProductCard and to the slot width of 20%. All
 * three have to change together, or the rolls no longer stand under their numbers.
 */
const inLine = 5;
/**
 * The names offered here are the keys read from chosen below. The const assertion keeps them as
 * literals.
 */
const offered = ['vat', 'rawCloth'] as const;

/** The rolls of one dye vat, five in a line, and what they come to. */
function VatBlock({ vat, group, showsVat }: { vat?: Vat; group: Group; showsVat: boolean }) {
  // A group without items is drawn with an undefined vat, which gives no rolls and subtotals of 0.
  // The colour is set after the spread, so it replaces one from plainRoll: the tag of the roll
  // wins, then red for a deduction, and null leaves the text black.
  const rolls = (vat?.batchCloths ?? []).map((roll) =>
    slotOf({ ...plainRoll(group)(roll), color: roll.colorTag ?? (roll.unifieldDeductValue ? 'red' : null) }),
  );
  const slots = toSlots(rolls, inLine, 2);
  return (
    <View>
      <View style={styles.line}>
        {showsVat && (
          <View style={[styles.cell, styles.vat]}>
            <Text style={styles.text}>{vat?.vatNum}</Text>
          </View>
        )}
        <View style={styles.slots}>
          {slots.map(({ text, color }, index) => (
            <View key={index} style={[styles.cell, styles.slot]}>
              <Text style={[styles.text, styles.roll, !!color && { color }]}>{text}</Text>
            </View>
          ))}
        </View>
      </View>
      <Pair
        left={`匹数小计 ${vat?.batchCount ?? 0}`}
        right={`数量小计 ${vat?.balanceQuantity ?? 0} ${unitFor(group, 'quantity')}`}
      />
    </View>
  );
}

/**
 * The text serves as the key of its cell, so left and right must differ. The callers ensure this
 * by starting them with different words.
 */
const Pair = ({ left, right }: { left: string; right: string }) => (
  <View style={styles.line}>
    {[left, right].map((text) => (
      <View key={text} style={[styles.cell, styles.column]}>
        <Text style={[styles.text, styles.red]}>{text}</Text>
      </View>
    ))}
  </View>
);

type CardProps = { group: Group; chosen: Chosen; isPriced: boolean; vatWord: string };

/**
 * The card has at least one block, because an empty list of items is replaced by a single
 * undefined one. The price line at the end depends on isPriced alone.
 */
function ProductCard({ group, chosen, isPriced, vatWord }: CardProps) {
  const { productVariant: variant, items } = group;
  // A condition that fails leaves a falsy entry, which the filter removes. 货号 and 颜色 are always
  // arrays and so keep their line even when the value is missing.
  const facts = [
    ['货号', variant?.name],
    variant?.title && ['品名', variant.title],
    chosen.rawCloth && variant?.rawCloth && ['坯布', variant.rawCloth.name],
    ['颜色', variant?.variantCode],
  ].filter((fact) => !!fact);
  // The heading of the vat depends on the same choice that VatBlock gets as showsVat, so the
  // heading and the cell come and go together.
  const titles = [...(chosen.vat ? [vatWord] : []), '1', '2', '3', '4', '5'];
  return (
    <View style={styles.card}>
      <View style={[styles.cell, styles.head]}>
        {variant?.availableImages.map(({ id, url }) => (
          <SheetPicture key={id} url={url} style={styles.picture} />
        ))}
        <View>
          {facts.map(([name, value]) => (
            <Text key={name} style={styles.text}>
              {name}：{value}
            </Text>
          ))}
        </View>
      </View>
      <View style={styles.line}>
        {titles.map((title) => (
          <View key={title} style={[styles.cell, styles.column]}>
            <Text style={styles.title}>{title}</Text>
          </View>
        ))}
      </View>
      {(items.length ? items : [undefined]).map((vat, index) => (
        <VatBlock key={index} vat={vat} group={group} showsVat={chosen.vat} />
      ))}
      {isPriced && (
        <Pair left={`单价 ${figure(group, 'price')}`} right={`金额小计 ${printed(group, 'shippedPrice')}`} />
      )}
    </View>
  );
}

/** The yard list of a shipment with a card for each product, narrow enough to be read in a chat. */
export const ProductCardYardDocument = withData(
  [fetchDetailedShipment],
  function ProductCardYardDocument({ shipment: query, route }) {
    // Without the parameter in the route the sheet is a plain yard list. The flag also decides the
    // title, the labels of the print and share actions and the price line of the cards.
    const { isPriceMode: isPriced = false } = paramsOf<'ProductCardYardDocument'>(route);
    const { shipment } = query;
    // Raw cloth is numbered under another word. While the shipment is still missing, the word for
    // dyed goods is used, both for the heading and for the switch.
    const vatWord = shipment?.variantCategory === 'raw' ? '坯号' : '缸号';
    const { chosen, switches } = useSheetChoices(offered, vatWord);
    const name = isPriced ? '对账单' : '码单';
    return (
      <DocumentFrame
        title={name}
        query={query}
        heading={{
          name,
          number: shipment?.number,
          facts: [
            ['客户', shipment?.customerName],
            ['发货时间', formatDate(shipment?.shippedAt)],
            ['合计', shipment && totalShipped(shipment)],
          ],
        }}
        content={
          shipment && {
            width: 480,
            // Reads the current choices whenever it runs, so the cards follow the switches.
            // Without a shipment there is no content at all, and shipment needs no further check
            // in here.
            draw: () => (
              <>
                {shipment.groupedBatchCloths.map((group, index) => (
                  <ProductCard key={index} {...{ group, chosen, isPriced, vatWord }} />
                ))}
              </>
            ),
          }
        }
        switches={switches}
        titles={[`生成${name}打印版`, `生成${name}分享版`]}
        printHeight={680}
      />
    );
  },
);

const line = Shades.timelineLine;

/**
 * With the vat shown there are six headings of equal width, so its cell takes a sixth of the line.
 * The slots fill the rest, and 20% of that is again a sixth, which keeps the rolls under their
 * numbers. Without the vat, five headings and five slots share the full width.
 */
const styles = StyleSheet.create({
  card: { marginBottom: 20, borderTopWidth: 1, borderLeftWidth: 1, borderColor: line },
  line: { flexDirection: 'row' },
  cell: { borderRightWidth: 1, borderBottomWidth: 1, borderColor: line },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10, padding: 8 },
  picture: { width: 80, height: 80, borderWidth: 1, borderColor: line },
  column: {
    flex: 1,
    minHeight: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Shades.box,
  },
  vat: { width: '16.67%', alignItems: 'center', justifyContent: 'center' },
  slots: { flex: 1, flexDirection: 'row', flexWrap: 'wrap' },
  slot: { width: '20%', minHeight: 24, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 13, color: 'black' },
  // What was deducted and another unit may take a second line.
  roll: { textAlign: 'center' },
  title: { fontSize: 13, color: Shades.stone },
  red: { color: 'red' },
});
