/*
 * Shows one shipment to a factory in two tabs, its goods and its activity, with the actions that
 * its status allows. The query delivers the shipment, and the steps hook turns it into the
 * footer's next step and the entries of the menu. Goods are picked line by line in one of two
 * ways: scanning leads to another page, while picking by figures opens a modal for the line held
 * in local state. Pulling the list anew refetches the same query that feeds the whole page.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { MenuModal } from '@/Components/Sheets/MenuModal';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { fetchCurrentStaffWithRoleCompany } from '@/Data/currentStaffQueries';
import { hasRole, isOn, isPermitted } from '@/Data/permits';
import { warehouseStockDetailMode } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { ReceiptPhotos } from '@/Forms/records/ReceiptPhotos';
import { ShippedStockModal } from '@/Forms/records/ShippedStockModal';
import { SectionTitle } from '@/Scanning/SectionTitle';
import { fetchRawClothsShipmentItemBatchCloths } from '@/Screens/Picking/queries';
import { navigate, paramsOf } from '@/Store/navigation';
import { fill } from '@/Theme/fill';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { comesInRolls } from '@/Utilities/rollQuantities';
import { fetchRawClothsShipment, rawClothsShipmentPermission } from '../queries';
import { FactoryShipmentHeadCard } from './FactoryShipmentHeadCard';
import { type SentLine, SentLineCard } from './SentLineCard';
import { useFactoryShipmentSteps } from './useFactoryShipmentSteps';

/**
 * Given to the scanning page and to the modal alike, so that both ways of picking name the same
 * kind of record.
 */
const lineType = 'RawClothsShipmentItem';

/** Goods on their way to a factory: picked in the warehouse, sent off, and signed for there. */
export const FactoryShipmentDetail = withData(
  [
    fetchRawClothsShipment,
    rawClothsShipmentPermission,
    warehouseStockDetailMode,
    fetchCurrentStaffWithRoleCompany,
  ],
  function FactoryShipmentDetail({ rawClothsShipment: query, route, ...settings }) {
    // The route may bring a category along; it is read before the shipment is known and used
    // further down.
    const opened = paramsOf<'RawClothShipmentDetail'>(route);
    const shipment = query.rawClothsShipment;
    // Has to stand above the early return, since React needs the same hooks in the same order at
    // each render. That is why the hook gives back a function, which is called once the shipment
    // is known to exist.
    const stepsOf = useFactoryShipmentSteps({ query, routeKey: route.key });
    const [choosing, setChoosing] = useState(false);
    /** The line whose goods are taken by their figures. */
    const [loose, setLoose] = useState<SentLine>();
    if (!shipment) return <MissingPage title="发厂单详情" query={query} />;

    const { id, status, items, images, warehouse } = shipment;
    const { next, acting, menu } = stepsOf(shipment);
    // The category from the route wins over the shipment's own, and without either the goods are
    // treated as 'raw'. The choice matters beyond labels: it also decides whether a line is picked
    // by rolls or by figures.
    const variantCategory = opened.variantCategory ?? shipment.variantCategory ?? 'raw';

    const isPicking = status === 'picking';
    // Until something is picked, the next step is done at the lines.
    const isBegun = items.some(({ batchQuantity, shippedCount }) => batchQuantity || shippedCount);
    const keepsRolls = isOn(settings.warehouseStockDetailMode);
    // Scanning is the main way if the setting keeps rolls and the goods come in rolls; otherwise
    // the figures are. With the setting on and goods that don't come in rolls, the card is offered
    // both.
    const isLoose = !keepsRolls || !comesInRolls(variantCategory);
    // The warehouse may be missing, in which case the scanning page receives undefined for its id
    // and its default position.
    const scan = (line: SentLine) =>
      navigate('RawClothShipmentPickingStorage', {
        product: line,
        data: { id, warehouseId: warehouse?.id, defaultPosition: warehouse?.defaultPosition },
        shipmentItemType: lineType,
      });

    const look = (line: SentLine) =>
      navigate('RollsOnLine', { id: line.id, documentId: id, read: fetchRawClothsShipmentItemBatchCloths });

    const { viewer } = settings.currentStaffWithRoleCompany;
    // The root role sees prices whatever the permission says. The result decides whether the sheet
    // offers the document with prices.
    const seesPrices =
      hasRole(viewer, 'root') || isPermitted(settings.rawClothsShipmentPermission, 'view_price');
    // Works by exclusion: a status that isn't listed here shows the documents button, and so would
    // a newly added one.
    const hasDocuments = !['pending', 'picking', 'rejected'].includes(status);
    // Gives back a handler, so it can be called while rendering without navigating. The sheet is
    // closed first, or it would still be open on coming back. Extra params are spread last and win
    // over the ones before them.
    const openDocument = (look?: object) => () => {
      setChoosing(false);
      navigate('RawClothsShipmentDocument', { variantCategory, data: shipment, viewer, ...look });
    };

    // A received quantity of null or 0 counts as not signed for and is left out: 95 received of
    // 100 sent is reported, 0 of 100 isn't. Both figures are rounded alike before they are
    // compared, so remainders that the rounding removes raise no notice.
    const differing = items.filter(
      ({ receivedQuantity, batchQuantity }) =>
        !!receivedQuantity && floatNumberToFixed(receivedQuantity) !== floatNumberToFixed(batchQuantity),
    );
    const names = differing.map(({ productVariant }) => `产品 ${productVariant?.name ?? ''}，`).join('');

    // In the footer, next is the tuple from the steps hook: next[0] is the title and next[2] the
    // press. Its button is held back in looks while nothing is picked yet and becomes the primary
    // one afterwards.
    const information = (
      <View style={fill}>
        {!!names && <NoticeBar content={`${names}签收数量与实际发货数量不符`} />}
        <PaginatedList
          data={items}
          renderItem={(line) => (
            <SentLineCard
              line={line}
              shipmentId={id}
              isRecorded={isBegun}
              variantCategory={variantCategory}
              pick={isPicking ? (isLoose ? setLoose : scan) : undefined}
              // Some packages of yarn bear a label all the same.
              scan={isPicking && isLoose && keepsRolls ? scan : undefined}
              look={isPicking && keepsRolls ? () => look(line) : undefined}
            />
          )}
          ListHeaderComponent={
            <>
              <FactoryShipmentHeadCard shipment={shipment} />
              {images.length > 0 && (
                <>
                  <SectionTitle>物流底单</SectionTitle>
                  <ReceiptPhotos
                    attachableType="RawClothsShipment"
                    attachableId={id}
                    attribute="images"
                    photos={images}
                    isClosed
                  />
                </>
              )}
            </>
          }
          ListEmptyComponent={null}
          onFetch={() => query.refetch()}
          endSpace={20}
        />
        {(hasDocuments || next) && (
          <ScreenFooter>
            {hasDocuments && <Button title="查看单据" look="ghost" onPress={() => setChoosing(true)} />}
            {next && (
              <Button
                title={next[0]}
                look={isPicking && !isBegun ? 'ghost' : 'primary'}
                busy={acting}
                onPress={next[2]}
              />
            )}
          </ScreenFooter>
        )}
      </View>
    );
    // The stock modal is mounted just while a line is chosen, so its inner state starts afresh for
    // the next line.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="发厂单详情" rightElement={<PopoverMenu data={menu} />} />
        <SwipeTabs
          pages={[
            { id: 'information', title: '基础信息', page: information },
            activityTab(shipment, 'RawClothsShipment'),
          ]}
        />
        <MenuModal
          visible={choosing}
          title="查看单据"
          closeModal={() => setChoosing(false)}
          modalButtons={[
            { name: '显示码单', onClick: openDocument() },
            ...(seesPrices ? [{ name: '显示对账单', onClick: openDocument({ isPriceMode: true }) }] : []),
          ]}
        />
        {loose && (
          <ShippedStockModal
            title="手动粗码入仓"
            line={loose}
            documentId={id}
            lineType={lineType}
            onClose={() => setLoose(undefined)}
          />
        )}
      </View>
    );
  },
);
