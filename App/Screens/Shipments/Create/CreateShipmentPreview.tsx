/*
 * Shows the draft held in the store and turns it into one shipment. Submitting first checks the
 * lines and values, then makes the logistics company and invoice title that are still to be made,
 * and then builds the input and sends it. Success ends the flow and puts the detail screen in its
 * place. A refusal with the stock error opens a list of the variants that fall short, while the
 * draft stays for another attempt.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { currencyUnits } from '@/Data/enumQueries';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { problemOfLogistics, useNewChoices } from '@/Forms/fields/newChoices';
import { variantOf } from '@/Forms/productLine/lineTotals';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { nothingReturned, perhapsMade } from '@/Forms/records/madeOrNot';
import { stillLoading } from '@/Forms/stillLoading';
import { useSubmit } from '@/Forms/useSubmit';
import { ownFields } from '@/Forms/wizard/flowDraft';
import { OwnFieldRows } from '@/Forms/wizard/OwnFieldRows';
import { PreviewHeader } from '@/Forms/wizard/PreviewHeader';
import { useFlowEnd } from '@/Forms/wizard/useFlowEnd';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';
import { hasScreen, isOpen, leave, replace } from '@/Store/navigation';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { getErrorCode, getErrorExtensions } from '@/Utilities/errors';
import { getCurrencyUnit } from '@/Utilities/labels';
import { createShipment } from '../newShipmentQueries';
import { useLineAttributes } from '../useLineAttributes';
import { ShipmentDraftHeader } from './ShipmentDraftHeader';
import { StockShortageModal } from './StockShortageModal';
import { shipmentInput } from './shipmentInput';
import type { ShipmentDraft } from './shipmentValue';

/** The last step of a new shipment: shows all that was taken down, and makes it. */
export const CreateShipmentPreview = withData(
  [createShipment, fetchCurrencySetting, currencyUnits],
  function CreateShipmentPreview({ createShipment, currencySetting, currencyUnits, ...screen }) {
    const { navigation, route } = screen;
    const { callback, refetch, offerId, from, shipmentType, brought, leftText, rightText } =
      route.params ?? {};
    const dispatch = useAppDispatch();
    const draft = useAppSelector((state) => state.shipmentFormDraft as unknown as ShipmentDraft);
    // `orderValue` may be null; the empty object lets the checks and the header read its fields
    // without asking each time.
    const shipment = draft.orderValue ?? {};
    const lines = Object.values(draft.products);
    const [showProducts, setShowProducts] = useState(false);
    // Undefined until the first refusal for lack of stock. Closing turns `shown` off and leaves
    // the codes in place.
    const [missing, setMissing] = useState<{ codes: string; shown: boolean }>();
    const { resolveLogistics, resolveInvoiceTitle } = useNewChoices();
    const attributes = useLineAttributes(shipmentType);
    const { flow, end } = useFlowEnd({
      draft: 'shipmentFormDraft',
      record: '出仓单',
      owner: ({ shipmentFormDraft }) => shipmentFormDraft.orderValue?.organization_id?.value,
    });

    const { submit, submitting } = useSubmit({
      draft: 'shipmentFormDraft',
      check: () => {
        // Has to come before the next test, since `every` is true for an empty list.
        if (!lines.length) return '请至少添加一款产品';
        if (!lines.every(variantOf)) return '请填写完全产品的信息';
        const problem =
          stillLoading(!currencySetting.multiCurrency && currencySetting) ?? problemOfLogistics(shipment);
        // Only a shipment that leaves at once without taking from stock goes on to the question.
        // With `autoShip.value` true and no `autoAlloc` it is asked; with `autoAlloc` set, or
        // without `autoShip`, the check ends here with no problem.
        if (problem || !shipment.autoShip?.value || shipment.autoAlloc) return problem;
        return dialog.confirm({ title: '请确认', message: '该出仓单不扣减库存，您确认要创建吗？' });
      },
      send: async () => {
        let orderValue = shipment;
        // Adds what was made to `orderValue`, not to `shipment`, so that the invoice title doesn't
        // drop the logistics company made just before it. The draft is updated at once: if the
        // shipment itself is then refused, the next attempt starts from a draft that already holds
        // the made records.
        const keep = (made: object) => {
          orderValue = { ...orderValue, ...made };
          dispatch(shipmentFormDraft.shipmentFormValuesDraft(orderValue));
        };
        await resolveLogistics(shipment, keep);
        await resolveInvoiceTitle(shipment, keep);
        // `draft` is still the one of this render, so the input takes the updated `orderValue` in
        // its stead.
        const input = shipmentInput(
          { ...draft, orderValue },
          { currencies: currencySetting, customAttrs: await attributes(), offerId },
        );
        const answer = await createShipment({ variables: { input } });
        // An answer without a shipment is thrown as a failure, which is why `leave` can rely on
        // `shipment!`.
        if (answer.createShipment?.shipment) return answer;
        throw nothingReturned('出仓单');
      },
      doubt: perhapsMade('出仓单', '重复发货'),
      marks: () => Object.keys(draft.products),
      // True means that the refusal has been dealt with here by the modal; errors with other codes
      // return false.
      refused: (error) => {
        if (!getErrorCode(error).includes('20111')) return false;
        // Anything but a string becomes '', and the modal then opens with an empty list.
        const codes = getErrorExtensions(error, ['variantCodes']);
        setMissing({ codes: typeof codes === 'string' ? codes : '', shown: true });
        return true;
      },
      success: '创建成功',
      refetch,
      callback: () => callback?.(),
      leave: ({ createShipment: { shipment } }) => {
        // Whoever has gone back meanwhile may be at the next shipment.
        if (!end(draft.products) || !isOpen(flow)) return;
        const data = { id: shipment!.id, refetch };
        // The detail takes the place of the flow, so going back from it doesn't lead into a
        // finished draft. Where that screen isn't registered, the flow is just closed.
        if (hasScreen('OutStorageDetail')) replace(flow, 'OutStorageDetail', { data });
        else leave(flow);
        // `from` is the key of the route that opened the flow, such as the type chooser; it is
        // closed last.
        if (from) leave(from);
      },
    });

    const remove = async ({ id }: ProductLine) => {
      if (await dialog.confirm({ message: '确认删除该产品吗?' }))
        dispatch(shipmentFormDraft.shipmentFormRemoveProductItem(id));
    };

    // With several currencies in use the shipment names its own; otherwise the company's main
    // currency is looked up among the enum's labels.
    const currency = currencySetting.multiCurrency?.flag
      ? shipment.currencyUnit?.label
      : getCurrencyUnit(currencySetting.mainCurrencyUnit?.val, currencyUnits.__type?.enumValues);
    return (
      <View style={styles.page}>
        <PreviewHeader
          title="出仓单预览"
          record="出仓单"
          leftText={leftText}
          rightText={rightText}
          submit={submit}
          submitting={submitting}
        />
        <ScrollView contentContainerStyle={styles.body}>
          <ShipmentDraftHeader
            navigation={navigation}
            brought={brought}
            params={route.params}
            orderDetail={draft}
            currencyUnit={currency ?? ''}
            showProducts={showProducts}
            switchShowProducts={() => setShowProducts(!showProducts)}
            removeProduct={remove}
          />
          {ownFields(draft).length > 0 && (
            <Card>
              <OwnFieldRows draft={draft} />
            </Card>
          )}
        </ScrollView>
        <StockShortageModal
          visible={!!missing?.shown}
          ext={missing?.codes}
          onClose={() => setMissing(missing && { ...missing, shown: false })}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  body: { padding: 10, paddingBottom: 40 },
});
