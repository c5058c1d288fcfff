/*
 * Draws one payable as a bill card, with the receiver, the amounts owed and paid, and the document
 * it was made for. openerOf works out once where that document opens, and the same handler serves
 * a press on the card and on the document number. The two actions lead on to a payment for this
 * payable and to its edit form; the first is left out for somebody who may not create payments.
 */
import { StyleSheet, View } from 'react-native';
import { ColorDot } from '@/Components/Display/ColorDot';
import { RecordTitle, type Selection } from '@/Components/Display/RecordCard';
import type { PayableCardFragment } from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { fetchCurrencySetting, payableItemPermission } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { BillCard, DocumentNumber, orderRow } from '@/Forms/money/BillCard';
import { navigate, opens } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';

type Props = Selection<PayableCardFragment> & {
  data: PayableCardFragment;
};

/**
 * Keyed by payeeType. A type that isn't listed has no screen to go to, so openerOf returns
 * undefined for it and the card gets no handler.
 */
const documentRoutes: Partial<Record<string, string>> = {
  RawClothsReception: 'RawClothReceptionPurchaseDetail',
  Reception: 'IncomingStorageDetail',
  Order: 'OrderDetail',
  Production: 'ProductionDetail',
  PurchaseRefund: 'PurchaseRefundDetail',
  RawClothsTransfer: 'RawClothsTransferDetail',
};

/** Opens the document that it was made for. */
function openerOf({ payeeType, payeeId: id, payeeNumber }: PayableCardFragment) {
  const route = documentRoutes[payeeType ?? ''];
  if (!route || !id) return undefined;
  // The screens expect different parameters: a purchase refund takes the id directly, the others
  // take it inside data. Passing the wrong shape would open a screen that can't find its record.
  if (payeeType !== 'PurchaseRefund') return () => navigate(route, { data: { id } });
  // A refund needs its number as well as its id before it can be opened.
  return payeeNumber ? () => navigate(route, { id }) : undefined;
}

/** What the company owes somebody for something. */
export const PayableCard = withData(
  [fetchCurrencySetting, payableItemPermission, props<Props>()],
  function PayableCard({ data, currencySetting, payableItemPermission, ...screen }) {
    const { associatedOrder: order, payeeId, payeeNumber } = data;
    const openDocument = openerOf(data);
    // The payable travels along whole, which puts PaymentForm into its mode for a single payable:
    // it takes the receiver from here and doesn't ask for one.
    const pay = opens('CreatePayableItem', { payable: data });
    const edit = opens('CreatePayable', { payableId: data.id, payable: data });
    return (
      <BillCard
        batchOperate={screen.batchOperate}
        checkedValues={screen.checkedValues}
        onChangeChecked={screen.onChangeChecked}
        bill={data}
        title={
          <View style={styles.name}>
            <ColorDot color={data.colorTag} />
            <RecordTitle>{data.receiverName}</RecordTitle>
          </View>
        }
        badges={[
          [typeToLabel(data.receiverTypeLabel), 'grey'],
          [data.payableType?.name],
          [typeToLabel(data.colorTagLabel)],
        ]}
        owed="应付金额："
        paid={[['已付金额：', data.payedAmount]]}
        rows={[
          !!payeeId && [
            '关联单号：',
            <DocumentNumber key="number" number={payeeNumber ?? ''} onPress={openDocument} />,
          ],
          orderRow(order),
          !!data.reason && ['事由：', data.reason],
          !!data.note && ['备注：', data.note],
        ]}
        images={data.images}
        payment="付款"
        multiCurrency={!!currencySetting.multiCurrency?.flag}
        actions={[
          ...(!isForbidden(payableItemPermission, 'create') ? [['创建付款', pay] as const] : []),
          ['编辑应付', edit],
        ]}
        onPress={openDocument}
      />
    );
  },
);

const styles = StyleSheet.create({
  name: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
