/*
 * Shows one offer with its linked orders and shipments, customer details, custom fields, pictures
 * and lines, and starts what can follow from it. The offer comes from a query, and everything
 * below the missing-page check relies on it being there. Its lines are turned into a cart for
 * ordering or sending samples, and both pass on the same origin so that customer, tax and currency
 * stay as offered. What the viewer may see decides about the customer's name and details and about
 * the button for printed documents.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { RecordTitle } from '@/Components/Display/RecordCard';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { ActionSheetModal } from '@/Components/Sheets/ActionSheetModal';
import type { SheetAction } from '@/Components/Sheets/SheetActions';
import { TextButton } from '@/Components/TextButton';
import type { OfferQuery } from '@/Data/generated/graphql';
import { productPermission } from '@/Data/settingQueries';
import { useIsPermitted, useSeesCustomers } from '@/Data/sight';
import { withData } from '@/Data/withData';
import { CustomFieldValues } from '@/Forms/customFields/CustomFieldValues';
import { unitOption } from '@/Forms/recordOptions';
import { useLookup } from '@/Forms/records/useLookup';
import { useVoid } from '@/Forms/records/useVoid';
import { orderAtOnce } from '@/Screens/Cart/orderAtOnce';
import { memoActions } from '@/Screens/Shipments/memoActions';
import { fetchShipmentsMemos } from '@/Screens/Shipments/shipmentQueries';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { Toast } from '@/Utilities/Toast';
import { deleteOffer, deleteOfferItem, fetchOffer, offerCustomAttrs } from '../queries';
import { OfferLineCard } from './OfferLineCard';
import { cartOf } from './offerLine';

type Offer = NonNullable<OfferQuery['offer']>;

/**
 * One link: the id serves as the React key, so it must be unique within its list, and open leads
 * to the record.
 */
type Related = { id: string; text: string; open: () => void };

/** The records that were made of an offer, each leading to its own. */
const Links = ({ records }: { records: readonly Related[] }) => (
  <View style={styles.links}>
    {records.map(({ id, text, open }) => (
      <TextButton key={id} title={text} onPress={open} />
    ))}
  </View>
);

/**
 * The upper card. Viewers who may not see customers get the offer's number as title in place of
 * the customer's name; the number is listed among the facts for everyone.
 */
const OfferHead = ({ offer, seesCustomers }: { offer: Offer; seesCustomers: boolean }) => (
  <Card style={styles.beside} bodyStyle={styles.card}>
    <View style={styles.top}>
      <View style={styles.title}>
        <RecordTitle whole>{seesCustomers ? offer.customerName : offer.number}</RecordTitle>
        <Badges badges={[[typeToLabel(offer.statusLabel), 'blue'], offer.free && ['免费', 'orange']]} />
        <Text style={Texts.note}>
          {formatDate(offer.createdAt, 'YYYY-MM-DD HH:mm')} {offer.creator?.name}
        </Text>
      </View>
      {offer.availableImages.length > 0 && (
        <ImageGallery images={offer.availableImages.map(({ url }) => url)} photoWidth={62} />
      )}
    </View>
    <Facts
      facts={[
        ['单号：', offer.number],
        [
          '关联订单：',
          <Links
            key="orders"
            records={offer.orders.map(({ id, orderNumber }) => ({
              id,
              text: orderNumber,
              // Only the id is passed along, since an offer carries little more of an order than
              // its number.
              open: () => navigate('OrderDetail', { data: { id } }),
            }))}
          />,
        ],
        [
          '关联出仓单：',
          <Links
            key="shipments"
            records={offer.shipments.map(({ id, number }) => ({
              id,
              text: number,
              open: () => navigate('OutStorageDetail', { data: { id } }),
            }))}
          />,
        ],
        ['数量：', offer.quantitySummary?.format],
        ['是否免费：', offer.free ? '是' : '否'],
        ['付款方式：', typeToLabel(offer.freightPayMethodLabel)],
        ['运费：', figure(offer, 'freight')],
        ['备注：', offer.note],
      ]}
    />
  </Card>
);

/** What was offered to a customer, and all that follows from it. */
export const OfferDetail = withData(
  [fetchOffer, offerCustomAttrs, deleteOffer, deleteOfferItem, fetchShipmentsMemos],
  function OfferDetail({ offer: query, customAttrs, route, ...data }) {
    // Undefined until the query has answered, which is why the hooks below read it with optional
    // chaining.
    const { offer } = query;
    // These and the other hooks stand above the early return for a missing offer. Moved below it,
    // their number would differ between renders, which React does not allow.
    const [seesCustomers, seesPrices] = [useSeesCustomers(), useIsPermitted(productPermission, 'view_price')];
    const lookUp = useLookup();
    // Kept apart from the open flag: closing the sheet flips only that flag, so its actions do not
    // vanish while it is being hidden.
    const [memos, setMemos] = useState<readonly SheetAction[]>();
    const [memosOpen, openMemos] = useState(false);

    // Prepares the voiding of the whole offer; voids(offer) later gives the menu its handler. The
    // route key is passed as the screen to leave, because the offer shown here is gone afterwards.
    const { voids } = useVoid({
      record: `询样单 ${offer?.number ?? ''}`,
      question: { title: '作废询样单', message: '您确认要作废该询样单吗？' },
      by: data.deleteOffer,
      success: '删除询样单成功',
      leave: route.key,
      blocked: { destroyingType: 'Offer' },
    });
    // The same for a single line, but with no screen to leave, as the offer itself remains on
    // display.
    const { voids: voidsItem } = useVoid({
      question: { title: '作废询样单项', message: '您确认要作废该询样单项吗？' },
      by: data.deleteOfferItem,
      success: '删除询样单项成功',
      blocked: { destroyingType: 'OfferItem' },
    });
    // From here on offer is not null, so the handlers and the markup below can use it without
    // further checks.
    if (!offer) return <MissingPage title="询样单详情" query={query} />;

    const { id, items, customer, free, exchangeRate, images } = offer;
    // Despite the name this is the currency of the offer, which for an offer in a foreign currency
    // differs from the company's main one.
    const mainCurrencyUnit = unitOption(offer.currencyUnitLabel);
    // The first line that says anything about tax, and false counts as saying something. With
    // lines of null, false and true, the second is found and the answer is without tax.
    const told = items.find(({ taxInclusive }) => taxInclusive != null);
    // Shared by ordering and sending samples. The tax flag of the lines overrides that of the
    // customer, which is used only if no line states one; an offer without a customer passes that
    // empty value on.
    const origin = {
      offerId: id,
      // His prices hold as they were offered, with tax or without.
      customer: customer && { ...customer, taxInclusive: told?.taxInclusive ?? customer.taxInclusive },
      exchangeRate,
      mainCurrencyUnit,
    };
    const order = () => {
      // cartOf leaves out lines for whole products, since they name no variant. An offer of
      // nothing else therefore gives an empty cart, and the user is told so instead of starting an
      // order without lines.
      const cart = cartOf(items);
      if (!Object.keys(cart).length) return Toast.fail('该询样单没有可以下单的规格');
      return orderAtOnce(origin, cart);
    };
    // Opens the cart screen as a shipment, with the lines handed over as route data. Free is made
    // a plain boolean, so an unset value counts as not free.
    const sendSamples = () => {
      // Only variants of the category 'finished' go along. Lines without a variant fail this
      // comparison too, so they drop out before cartOf sees them.
      const cart = cartOf(
        items.filter(({ productVariant }) => productVariant?.variantCategory === 'finished'),
      );
      navigate('ShoppingCart', { type: 'shipment', data: cart, free: !!free, ...origin });
    };
    // The work is in two parts: the asynchronous one fetches the document actions, and the
    // function it returns is what changes the screen. State is therefore not touched until lookUp
    // calls that function.
    const showMemos = () =>
      lookUp(async () => {
        const found = await memoActions(id, data.fetchShipmentsMemos.ask, 'offer');
        return () => {
          // With no templates a short message appears and the sheet stays closed, as it would have
          // nothing to offer.
          if (!found.length) return Toast.short('还没有询样单的单据模板');
          setMemos(found);
          openMemos(true);
        };
      });

    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title="询样单详情"
          rightElement={
            <PopoverMenu
              data={[
                { label: '一键下单', onPress: sends('createOrder', order) },
                { label: '一键寄样', onPress: sends('createShipment', sendSamples) },
                {
                  label: '一键打样',
                  onPress: opens('BatchCreateProductionFromOrder', { items }),
                },
                {
                  label: '编辑询样单',
                  onPress: opens('CreateOffer', { data: offer }),
                },
                { label: '删除询样单', onPress: voids(offer) },
              ]}
            />
          }
        />
        <ScrollView contentContainerStyle={styles.page}>
          <OfferHead offer={offer} seesCustomers={seesCustomers} />
          {seesCustomers && (
            <Card style={styles.beside} bodyStyle={styles.card}>
              <Text style={Texts.heading}>客户相关信息</Text>
              <Facts
                facts={[
                  ['联系人：', offer.receiverName],
                  ['联系人电话：', offer.receiverMobile],
                  ['收货地址：', offer.addressText],
                ]}
              />
            </Card>
          )}
          {offer.optionalInputs.length > 0 && (
            <Card style={styles.beside} bodyStyle={styles.card}>
              <Text style={Texts.heading}>自定义字段</Text>
              <CustomFieldValues values={offer.optionalInputs} />
            </Card>
          )}
          {!!images?.length && (
            <Card style={styles.beside} bodyStyle={styles.card}>
              <Text style={Texts.heading}>图片</Text>
              <ImageGallery images={images.map(({ url }) => url)} photoWidth={150} />
            </Card>
          )}
          <Text style={styles.lines}>产品列表 ( {items.length} )</Text>
          {items.map((item) => (
            <OfferLineCard
              key={item.id}
              item={item}
              attrs={customAttrs.customAttrs?.nodes ?? []}
              onEdit={opens('UpdateOfferItem', { data: item, offerId: id })}
              onDelete={voidsItem({ id: item.id, creator: offer.creator })}
            />
          ))}
        </ScrollView>
        {/* The company's paper names the customer and all prices. */}
        {seesCustomers && seesPrices && (
          <ScreenFooter>
            <Button title="查看单据" onPress={showMemos} />
          </ScreenFooter>
        )}
        <ActionSheetModal visible={memosOpen} data={memos} onClose={() => openMemos(false)} />
      </View>
    );
  },
);

/**
 * The page pads only above and below, so each card and the heading of the lines brings its own
 * side margin. A new block in the scroll view needs one too, or it will touch the screen's edges.
 */
const styles = StyleSheet.create({
  page: { paddingVertical: 10 },
  beside: { marginHorizontal: 10 },
  card: { gap: 12 },
  top: { flexDirection: 'row', gap: 10 },
  title: { flex: 1, gap: 6 },
  links: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 20, rowGap: 6 },
  lines: { ...Texts.heading, marginHorizontal: 20, marginVertical: 10 },
});
