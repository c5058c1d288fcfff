/*
 * Shows one variant with its head, a row of tabs and a footer for cart, stock and inquiries. The
 * query of the variant decides whether there is a page at all; the other queries fill the tabs and
 * their counts. Permissions decide which tabs exist, so the tabs wait for the variant's permission
 * before they are mounted. The totals of the shipments also go along to the stock screen.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { ListPlaceholder } from '@/Components/Lists/ListPlaceholder';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { isPermitted } from '@/Data/permits';
import {
  productPermission,
  productVariantPermission,
  productVariantProcedurePermission,
} from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { useAddToCart } from '@/Screens/Cart/useAddToCart';
import { fetchOrderItems } from '@/Screens/Orders/orderItemQueries';
import { goBackToNews, navigate, opens, paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { figure } from '@/Utilities/figure';
import { getQuantitySummaryForType } from '@/Utilities/texts';
import { fetchBatchClothsForSKU, fetchShipmentItems } from '../queries';
import { fetchProductVariantWithProps } from '../variantQueries';
import { ProductVariantCostPanel } from './ProductVariantCostPanel';
import { ProductVariantRecordCard } from './ProductVariantRecordCard';
import { ProductVariantSupplierList } from './ProductVariantSupplierList';
import { SampleCutCard } from './SampleCutCard';
import { VariantHead } from './VariantHead';

/** The tab on which a ranking of the dashboard opens the variant. */
const tabFor: Record<string, 'orders' | 'shipments' | undefined> = {
  DashboardSale: 'orders',
  DashboardWarehouse: 'shipments',
};

/** The floating cart must not cover the last record. */
const clearOfCart = 130;

/**
 * A count that is 0 or not yet known leaves the bare title, while 3 suppliers give "供应商 ( 3 )".
 */
const counted = (title: string, count?: number) => (count ? `${title} ( ${count} )` : title);

/** One variant: what it is and costs, how much there is of it, and where it was ordered, shipped and cut. */
export const ProductVariantDetail = withData(
  [
    fetchProductVariantWithProps,
    fetchOrderItems,
    fetchShipmentItems,
    fetchBatchClothsForSKU,
    productVariantPermission,
    productPermission,
    productVariantProcedurePermission,
  ],
  function ProductVariantDetail({ productVariant: query, route, ...data }) {
    const { orderItems, shipmentItems, batchCloths, productVariantPermission: permission } = data;
    const variant = query.productVariant;
    const addToCart = useAddToCart();

    const currencyUnit = variant?.procedureCurrencyUnit;
    // The currency is known only once the variant is there, so the query is sent again with it.
    // The comparison with the current variables prevents a repeat when that currency was already
    // asked for, and rmb needs no second request. Like the other hooks, this has to stand before
    // the early return.
    useEffect(() => {
      if (!currencyUnit || currencyUnit === 'rmb' || query.variables.currencyUnit === currencyUnit) return;
      void query.refetch({ currencyUnit });
    }, [currencyUnit]);

    // Below this line the variant exists, while orders, shipments and cuts may still be undefined.
    if (!variant) return <MissingPage title="产品详情页" query={query} />;

    const { id } = variant;
    // Changing the specification is offered for a draft, and changing the product where there is
    // one. Printing has no condition, so the menu is never empty and its button needs no check.
    const menu = [
      ...(variant.draft
        ? [{ label: '修改规格', onPress: opens('UpdateProductVariantForm', { data: variant }) }]
        : []),
      ...(variant.product
        ? [{ label: '修改产品信息', onPress: opens('UpdateProductForm', { data: { productVariantId: id } }) }]
        : []),
      {
        label: '打印不干胶',
        onPress: () =>
          navigate('ProductVariantPrintSettingSubmit', {
            attachedModel: 'ProductVariant',
            productVariantId: id,
          }),
      },
    ];

    // Opens the stock screen with a text for what was shipped, taken from the shipment totals at
    // the moment of the touch and not at render.
    const openStock = () => {
      const { totalQuantityLength, totalQuantityWeight } = shipmentItems.shipmentItems ?? {};
      // What is sold by weight has a length of "0 米".
      const shipped = [totalQuantityLength, totalQuantityWeight].find((text) =>
        Number.parseFloat(text ?? ''),
      );
      // parseFloat reads the leading number: "0 米" gives 0 and a missing text gives NaN, and both
      // are passed over. With "0 米" and "12.5 公斤" the weight is taken; if both totals have a
      // length and a weight, the length wins by its place. With neither, the text comes from
      // figure.
      const totalShipped = shipped ?? figure(variant, 'quantityInStock', 0);
      navigate('ProductVariantStockDetail', {
        data: { productVariantId: id, totalShipped },
        productVariant: variant,
      });
    };

    const suppliers = variant.productVariantSuppliers;
    // The list takes its paging from here but its rows from cuts. That is why data is set after
    // the spread below; before it, the whole rolls would come back.
    const samples = pagedRows(batchCloths, 'batchCloths');
    // A roll may have become a sample as a whole.
    const cuts = samples.data?.filter(({ divider }) => divider);
    // cuts can count only the rows at hand, and the server's total includes whole rolls. On the
    // last page the number of cuts is therefore used, and before it the server's total. With 25
    // rolls on two pages, two of them without a divider, the tab says 25 at first and 23 once both
    // pages are there.
    const isWhole = samples.currentPage === samples.totalPage;
    const ordered = orderItems.orderItems?.totalQuantitySummary;
    // The first tab is costs unless fromRoute is found in tabFor: coming from DashboardSale opens
    // the orders. A role that may not see the procedures has no costs page, and the orders then
    // lead the row. Suppliers need both the permission and at least one entry. In the footer, the
    // cart is offered for finished variants alone, the inquiry for others too.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="产品详情页" leftClick={goBackToNews} rightElement={<PopoverMenu data={menu} />} />
        <VariantHead
          variant={variant}
          showsPrice={isPermitted(data.productPermission, 'view_price')}
          ordered={[
            getQuantitySummaryForType(ordered, 'length'),
            getQuantitySummaryForType(ordered, 'weight'),
          ]}
        />
        {/* What the role may see decides which tab comes first. */}
        {permission.loading ? (
          <View style={styles.area}>
            <ListPlaceholder count={2} />
          </View>
        ) : (
          <SwipeTabs
            initialId={tabFor[paramsOf<'ProductVariantDetail'>(route).fromRoute ?? ''] ?? 'costs'}
            pages={[
              ...(isPermitted(permission, 'view_product_variant_procedures')
                ? [
                    {
                      id: 'costs' as const,
                      title: '核价工艺',
                      page: (
                        <ProductVariantCostPanel
                          item={variant}
                          permission={data.productVariantProcedurePermission}
                        />
                      ),
                    },
                  ]
                : []),
              {
                id: 'orders',
                title: counted('下单记录', orderItems.orderItems?.pageInfo.totalCount),
                page: (
                  <PaginatedList
                    {...pagedRows(orderItems, 'orderItems')}
                    renderItem={(item) => <ProductVariantRecordCard type="order" item={item} />}
                    endSpace={clearOfCart}
                  />
                ),
              },
              {
                id: 'shipments',
                title: counted('出仓记录', shipmentItems.shipmentItems?.pageInfo.totalCount),
                page: (
                  <PaginatedList
                    {...pagedRows(shipmentItems, 'shipmentItems')}
                    renderItem={(item) => <ProductVariantRecordCard type="shipment" item={item} />}
                    endSpace={clearOfCart}
                  />
                ),
              },
              {
                id: 'samples',
                title: counted(
                  '剪样记录',
                  isWhole ? cuts?.length : batchCloths.batchCloths?.pageInfo.totalCount,
                ),
                page: (
                  <PaginatedList
                    {...samples}
                    data={cuts}
                    renderItem={(item) => <SampleCutCard item={item} />}
                    endSpace={clearOfCart}
                  />
                ),
              },
              ...(isPermitted(permission, 'view_product_variant_suppliers') && suppliers.length
                ? [
                    {
                      id: 'suppliers' as const,
                      title: counted('供应商', suppliers.length),
                      page: <ProductVariantSupplierList data={suppliers} />,
                    },
                  ]
                : []),
            ]}
          />
        )}
        <ScreenFooter>
          {variant.variantCategory === 'finished' && (
            <Button
              title="加入购物车"
              onPress={sends('createOrder', () => addToCart('order', [variant]))}
              style={styles.button}
            />
          )}
          <Button title="库存细码" look="ghost" onPress={openStock} style={styles.button} />
          <Button
            title="加入询样单"
            look="ghost"
            onPress={sends('createOffer', () => addToCart('offer', [variant]))}
            style={styles.button}
          />
        </ScreenFooter>
      </View>
    );
  },
);

/**
 * The area fills the room of the tabs while the permission loads, which keeps the footer at the
 * bottom.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  button: { paddingHorizontal: 4 },
});
