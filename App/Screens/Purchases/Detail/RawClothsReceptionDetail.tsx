/*
 * Shows a purchase as a receipt of goods: a head with its origin and destination, receipt photos
 * for some roles, and a card for each item with its manually entered rolls. withData supplies the
 * record, two sets of permissions and the current staff member. From these the page decides
 * whether prices are shown, whether the receipt can be voided and which documents are on offer.
 * Head and LineCard only draw what they are given; refetching, voiding and the choice of a
 * document stay with the page.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { BatchClothTile } from '@/Components/Rolls/BatchClothTile';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { fetchCurrentStaffWithRoleCompany } from '@/Data/currentStaffQueries';
import type { RawClothsReceptionFragment } from '@/Data/generated/graphql';
import { hasRole, isForbidden, isPermitted } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { ReceiptPhotos } from '@/Forms/records/ReceiptPhotos';
import { SectionTitle } from '@/Scanning/SectionTitle';
import { navigate, paramsOf } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Fonts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { dialog } from '@/Utilities/dialog';
import { figure, priceFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { billedLine } from '../billedLine';
import { nameOfGoods, numberLabel } from '../boughtGoods';
import { fetchRawClothsReception, purchaseItemPermission, rawClothsReceptionPermission } from '../queries';
import { useVoidPurchase } from './useVoidPurchase';

type Reception = RawClothsReceptionFragment;

function Head({ reception }: { reception: Reception }) {
  const { shipperName, shipperType, shipperId, warehouse, factory, skuImages } = reception;
  // Only a factory has a page to open from here; for other shippers this is false and the name is
  // plain text.
  const factoryId = shipperType === 'Factory' && shipperId;
  // A warehouse wins over a factory: the factory row appears only when no warehouse is set. With
  // neither, the warehouse row stays and reads 暂无.
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.facts}>
          <Facts
            facts={[
              [
                `${typeToLabel(reception.shipperTypeLabel)}：`,
                factoryId ? (
                  <TextButton
                    title={shipperName ?? ''}
                    fontSize={Fonts.size.small}
                    onPress={() => navigate('FactoryDetail', { id: factoryId })}
                  />
                ) : (
                  shipperName
                ),
              ],
              ['入仓类型：', typeToLabel(reception.receptionTypeLabel)],
              !warehouse && factory
                ? ['发往工厂：', factory.name]
                : ['入仓仓库：', warehouse?.name ?? '暂无'],
              ['入仓单号：', reception.number],
              ['创建：', `${formatTime(reception.createdAt)} ${reception.creator?.name ?? ''}`.trim()],
              ['备注：', reception.note],
            ]}
          />
        </View>
        {skuImages.length > 0 && <ImageGallery images={skuImages.map(({ url }) => url)} photoWidth={62} />}
      </View>
    </Card>
  );
}

type Line = {
  item: Reception['items'][number];
  /**
   * Comes from the route's parameters rather than from the item, and may be missing there.
   */
  variantCategory?: string | null;
  showsPrice: boolean;
};

/** What came of one kind of goods, with the rolls that were typed in. */
function LineCard({ item, variantCategory, showsPrice }: Line) {
  const { productVariant: variant, manualBatchCloths: rolls } = item;
  // Price, quantity and batch count are read from the billed line, not from the item as it was
  // ordered. Goods bought at 6.5 but settled at 6.2 therefore show 6.2 here.
  const line = billedLine(item);
  const open = () =>
    navigate('RawClothDetail', { data: { id: variant.id, rawClothId: variant.rawCloth?.id } });
  // With two rolls the total is followed by "( 共 2 匹 )"; with none the suffix is empty, so the
  // bare quantity remains. A missing factory number or batch count leaves a falsy entry instead of
  // a row.
  return (
    <RecordCard
      record={item}
      title={nameOfGoods(variant)}
      rows={[
        ['单价', priceFor(showsPrice, line)],
        [numberLabel(variantCategory), item.rawNum],
        item.factoryNumber && ['纺织厂编号', item.factoryNumber],
        line.batchCount && ['匹数', `${line.batchCount} 匹`],
        ['总数量', `${figure(line, 'quantity')}${rolls.length ? ` ( 共 ${rolls.length} 匹 )` : ''}`],
      ]}
      images={variant.availableImages}
      unfolds={{
        count: rolls.length,
        title: '查看布匹',
        // Passed as a function, so the tiles are built when the card calls for them and not with
        // each render of the line.
        draw: () => (
          <View style={styles.rolls}>
            {rolls.map((roll) => (
              <BatchClothTile key={roll.id} data={roll} maxWidth={60} height={60} />
            ))}
          </View>
        ),
      }}
      onPress={open}
    />
  );
}

/** Goods that were bought, as they came in: the same record as the purchase, without what leads that on. */
export const RawClothsReceptionDetail = withData(
  [
    fetchRawClothsReception,
    rawClothsReceptionPermission,
    purchaseItemPermission,
    fetchCurrentStaffWithRoleCompany,
  ],
  function RawClothsReceptionDetail({ rawClothsReception: query, route, ...given }) {
    const { variantCategory } = paramsOf<'RawClothsReceptionDetail'>(route);
    const { viewer } = given.currentStaffWithRoleCompany;
    // Has to stay above the return for a missing record, since React requires the same hooks in
    // the same order on each render, and the record can vanish while the page is open. The hook
    // therefore takes the query, and the record itself is handed over later through
    // voids(reception).
    const { voids } = useVoidPurchase({ called: '入仓单', query, routeKey: route.key });
    const reception = query.rawClothsReception;
    // From here on the record is known to exist, which showDocument and the header rely on.
    if (!reception) return <MissingPage title="产品入仓单详情" query={query} />;

    const showDocument = async () => {
      // Decides only whether the statement is offered as a second answer. The roll list can be
      // chosen by whoever gets this far.
      const seesBill =
        hasRole(viewer, 'root') || isPermitted(given.rawClothsReceptionPermission, 'view_bill_document');
      // Each answer pairs a label with the value it resolves to: 显示码单 gives false, 显示对账单 gives
      // true. The cast to const keeps the pair a tuple instead of an array of mixed types.
      const isPriceMode = await dialog.choose({
        title: '查看单据',
        answers: [['显示码单', false], ...(seesBill ? [['显示对账单', true] as const] : [])],
      });
      // A plain truth test would swallow 显示码单, whose value is false; only undefined means that
      // nothing was chosen. For the roll list isPriceMode is left out of the parameters
      // altogether.
      if (isPriceMode !== undefined)
        navigate('RawClothsReceptionDocument', {
          data: reception,
          viewer,
          ...(isPriceMode && { isPriceMode }),
        });
    };
    // Tests for a refusal rather than for a grant, as view_price does below, whereas the bill
    // document asks isPermitted.
    const mayVoid = !isForbidden(given.rawClothsReceptionPermission, 'destroy');
    // Head, photos and section titles form the list's header, so they scroll along with the items.
    // An empty purchase therefore still shows them, with a count of 0, and the null placeholder
    // adds nothing beneath. The photos need the role root or financial_officer.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="产品入仓单详情"
          rightElement={
            mayVoid && <PopoverMenu data={[{ label: '删除入仓单', onPress: voids(reception) }]} />
          }
        />
        <PaginatedList
          data={reception.items}
          renderItem={(item) => (
            <LineCard
              item={item}
              variantCategory={variantCategory}
              showsPrice={!isForbidden(given.purchaseItemPermission, 'view_price')}
            />
          )}
          onFetch={() => query.refetch()}
          ListEmptyComponent={null}
          ListHeaderComponent={
            <>
              <Head reception={reception} />
              {hasRole(viewer, 'root', 'financial_officer') && (
                <>
                  <SectionTitle>底单</SectionTitle>
                  <ReceiptPhotos
                    attachableType="RawClothsReception"
                    attachableId={reception.id}
                    attribute="images"
                    photos={reception.images}
                  />
                </>
              )}
              <SectionTitle>{`产品列表 ( ${reception.items.length} )`}</SectionTitle>
            </>
          }
          endSpace={20}
        />
        <ScreenFooter>
          <Button title="查看单据" look="ghost" onPress={showDocument} />
        </ScreenFooter>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  card: { marginTop: 10, marginHorizontal: 10, marginBottom: 0, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10 },
  facts: { flex: 1 },
  rolls: { flexDirection: 'row', flexWrap: 'wrap' },
});
