/*
 * Shows one purchase in tabs: its goods, the receptions and factory shipments that came of it, the
 * changes of its prices and its payables. Goods, receptions, shipments and price changes all come
 * with the one purchase query, so pulling any of these lists fetches that query again; the
 * payables have a query of their own. Permissions and the viewer's role decide which parts are
 * drawn, and `usePurchaseSteps` supplies the menu and the steps of the footer.
 */
import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { PriceChangeCard } from '@/Components/Display/PriceChangeCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { useNamed } from '@/Components/useOffers';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { hasRole, isPermitted } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { ReceiptPhotos } from '@/Forms/records/ReceiptPhotos';
import { SectionTitle } from '@/Scanning/SectionTitle';
import { FactoryShipmentCard } from '@/Screens/FactoryShipments/FactoryShipmentCard';
import { permissionReceptionDetail } from '@/Screens/IncomingStorage/queries';
import { ReceptionCard } from '@/Screens/IncomingStorage/ReceptionCard';
import { opens, paramsOf } from '@/Store/navigation';
import { fill } from '@/Theme/fill';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { counted } from '@/Utilities/texts';
import { notArrived } from '../notArrived';
import { fetchPurchasePayables, fetchRawClothsReception } from '../queries';
import { PurchaseHeaderCard } from './PurchaseHeaderCard';
import { PurchaseItemCard } from './PurchaseItemCard';
import { PurchasePayables } from './PurchasePayables';
import { usePurchaseSteps } from './usePurchaseSteps';

/** Rows that came with the purchase itself. */
function Rows<Row extends { id: string }>(props: {
  rows: readonly Row[];
  draw: (row: Row) => ReactElement;
  /**
   * Called without arguments, so that nothing the list passes along ends up in the refetch.
   */
  onFetch: () => unknown;
  /**
   * What stands above the rows and scrolls with them. With a head, an empty list shows no notice
   * of its own.
   */
  head?: ReactNode;
}) {
  // The empty component is spread in only where there is a head. Otherwise the prop is left out
  // altogether, which keeps the list's own default; null would switch that off.
  return (
    <PaginatedList
      data={props.rows}
      renderItem={props.draw}
      onFetch={() => props.onFetch()}
      ListHeaderComponent={props.head as ReactElement}
      {...(props.head ? { ListEmptyComponent: null } : {})}
      endSpace={20}
    />
  );
}

/** A purchase: what was bought, what came of it, and what leads it on. */
export const PurchaseDetail = withData(
  [fetchRawClothsReception, fetchPurchasePayables, fetchCurrentStaffWithRole, permissionReceptionDetail],
  function PurchaseDetail({ rawClothsReception: query, payables, route, ...rights }) {
    const opened = paramsOf<'RawClothReceptionPurchaseDetail'>(route);
    const { data } = opened;
    const purchase = query.rawClothsReception;
    // This hook and the next must run before the early return for a missing purchase, as React
    // needs the same hooks in each render. That is why it is given a purchase that may not be
    // there yet.
    useNamed(purchase);
    // Gives back a function rather than the steps, so that the hook can run at once and the
    // purchase be handed over after the check below.
    const stepsOf = usePurchaseSteps({
      query,
      opened,
      routeKey: route.key,
    });
    if (!purchase) return <MissingPage title="产品采购单详情" query={query} />;

    const { id, items, receptions, rawClothsShipments, images, currencyUnitLabel } = purchase;
    const { menu, mayPassOn, finish } = stepsOf(purchase);
    /** Nobody is billed until the purchase is marked as done: then that is what is left to do. */
    const hasCome = receptions.length > 0 || rawClothsShipments.length > 0;
    // Both halves are needed: with nothing outstanding but no reception or shipment either, the
    // purchase doesn't count as arrived. Once it does, passing on steps back to the ghost look and
    // the button for completion appears beside it.
    const isAllHere = hasCome && !notArrived(items).length;
    const ofItems = { permission: rights.permissionReceptionDetail.itemPermission };
    // Decides about the prices on the item cards and whether the tab of price changes exists at
    // all.
    const showsPrice = isPermitted(ofItems, 'view_price');
    // Goes by role, not by the permissions for items. Without one of the two roles, the section of
    // receipts is left out together with its title.
    const seesReceipts = hasRole(rights.currentStaffWithRole.viewer, 'root', 'financial_officer');
    // Each change carries its item along, since the card takes price, variant and unit from there.
    // Items with two changes and one change make three rows, and the tab title counts three.
    const priceChanges = items.flatMap((item) => item.priceChanges.map((change) => ({ ...change, item })));

    // `opens` returns the handler for the button. The category the page was opened with goes
    // before that of the purchase.
    const passOn = opens('MarkRawClothsReceptionAsArrived', {
      data: {
        id,
        note: purchase.note,
        route: data.route,
        variantCategory: data.variantCategory ?? purchase.variantCategory,
      },
    });
    // The footer stands beside the list and not in it, so it doesn't scroll away with the rows. It
    // is drawn only where the purchase may be passed on.
    const information = (
      <View style={fill}>
        <Rows
          rows={items}
          draw={(item) => (
            <PurchaseItemCard
              item={item}
              purchase={purchase}
              route={data.route}
              showsPrice={showsPrice}
              mayUpdate={isPermitted(ofItems, 'update')}
            />
          )}
          onFetch={query.refetch}
          head={
            <>
              <PurchaseHeaderCard purchase={purchase} />
              {seesReceipts && (
                <>
                  <SectionTitle>底单</SectionTitle>
                  <ReceiptPhotos
                    attachableType="RawClothsReception"
                    attachableId={id}
                    attribute="images"
                    photos={images}
                  />
                </>
              )}
              <SectionTitle>{`产品列表 ( ${items.length} )`}</SectionTitle>
            </>
          }
        />
        {mayPassOn && (
          <ScreenFooter>
            <Button title="单据流转" look={isAllHere ? 'ghost' : 'primary'} onPress={passOn} />
            {isAllHere && <Button title="标记完成" onPress={finish} />}
          </ScreenFooter>
        )}
      </View>
    );
    // In the tab of price changes, `price` is set after the spread of the change, so the item's
    // price replaces any that the change has under that name, while the row keeps the id of the
    // change. The number of payables is read with `?.`, as that query may have no data yet when
    // the purchase is already drawn.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="产品采购单详情" rightElement={menu.length > 0 && <PopoverMenu data={menu} />} />
        <SwipeTabs
          pages={[
            { id: 'information', title: '基础信息', page: information },
            {
              id: 'receptions',
              title: `入仓记录 ( ${receptions.length} )`,
              page: (
                <Rows
                  rows={receptions}
                  draw={(reception) => <ReceptionCard data={reception} />}
                  onFetch={query.refetch}
                />
              ),
            },
            {
              id: 'shipments',
              title: `入厂记录 ( ${rawClothsShipments.length} )`,
              page: (
                <Rows
                  rows={rawClothsShipments}
                  draw={(shipment) => <FactoryShipmentCard data={shipment} />}
                  onFetch={query.refetch}
                />
              ),
            },
            ...(showsPrice
              ? [
                  {
                    id: 'prices',
                    title: `价格修改记录 ( ${priceChanges.length} )`,
                    page: (
                      <Rows
                        rows={priceChanges}
                        draw={({ item, ...change }) => (
                          <PriceChangeCard
                            change={{
                              ...change,
                              price: item.price,
                              productVariant: item.productVariant,
                              unit: item.quantityUnitLabel,
                              currencyUnit: currencyUnitLabel,
                            }}
                          />
                        )}
                        onFetch={query.refetch}
                      />
                    ),
                  },
                ]
              : []),
            {
              id: 'payables',
              title: counted('杂项记录', payables.payables?.pageInfo.totalCount),
              page: (
                <PurchasePayables
                  payables={payables}
                  editAction={(item) => opens('CreatePayOthers', { rawClothsReception: purchase, item })}
                />
              ),
            },
          ]}
        />
      </View>
    );
  },
);
