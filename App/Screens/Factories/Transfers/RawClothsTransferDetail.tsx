/*
 * Shows a single transfer between two factories and offers what can still be done with it. As long
 * as isOnItsWay holds, it can be voided from the navigation bar or signed for at the foot of the
 * page, which opens another screen with the figures sent. After that both buttons are gone and the
 * received figures appear instead. A notice tells when the quantity received differs from the one
 * sent.
 */
import { ScrollView, View } from 'react-native';
import { Button } from '@/Components/Button';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { LabelledRow, RecordCard } from '@/Components/Display/RecordCard';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { deleteRawClothsTransfer } from '@/Screens/FactoryShipments/changeQueries';
import { opens } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { formatDate } from '@/Utilities/dates';
import { isOnItsWay } from '@/Utilities/factorySteps';
import { figure, unitFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { FactoryLink } from '../FactoryLink';
import { fetchRawClothsTransfer } from '../queries';
import { transferred } from '../transferred';

/** Goods on their way from one factory to another, until that one has signed for them. */
export const RawClothsTransferDetail = withData(
  [fetchRawClothsTransfer, deleteRawClothsTransfer],
  function RawClothsTransferDetail({ rawClothsTransfer: query, deleteRawClothsTransfer, route }) {
    const { rawClothsTransfer: transfer } = query;
    // This hook has to stay above the return for a missing transfer, since React needs the same
    // hooks to run in the same order on each render.
    const { voids } = useVoid({
      question: {
        title: '请确认',
        message: '确认作废当前转厂单，作废后将无法恢复，请谨慎操作！',
        confirm: '确认',
      },
      by: deleteRawClothsTransfer,
      success: '作废成功',
      leave: route.key,
    });
    const title = '产品转厂单详情';
    // The whole query goes along, not just its empty result, so that MissingPage has the state of
    // the request to go by.
    if (!transfer) return <MissingPage title={title} query={query} />;

    // The notice below compares these two quantities only when something was received: 100 sent
    // and 98 received shows it, while a received quantity of 0 or none does not. A missing sent
    // quantity counts as 0.
    const { id, fromStock, toStock, quantity, receivedQuantity } = transfer;
    // This one value governs both buttons and the two rows for what was received, so the page
    // cannot offer signing and show received figures at the same time.
    const isOpen = isOnItsWay(transfer);
    const { name, rawNum } = transferred(transfer);
    // Prepares the press handler and needs the transfer, so it comes after the check for a missing
    // one. The signing screen gets the quantity together with the unit that belongs to it, as the
    // bare number would not tell. The source stock may be absent, in which case its rawNum is
    // undefined.
    const sign = opens('RawClothsTransferDetailShipShipmentItem', {
      id,
      quantity,
      unit: unitFor(transfer, 'quantity'),
      batchCount: transfer.batchCount,
      rawNum: fromStock?.rawNum,
      production: transfer.production,
    });
    // Parts that do not apply yield false in place of an element or a row, as the received rows do
    // while the transfer is open. The transfer's own pictures appear in a row of their own, apart
    // from those of the product.
    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title={title}
          rightElement={isOpen && <TextButton title="作废" onPress={voids(transfer)} />}
        />
        {!!receivedQuantity && receivedQuantity !== (quantity ?? 0) && (
          <NoticeBar content="该产品签收数量与实际发货数量不符" />
        )}
        <ScrollView style={{ flex: 1 }}>
          <RecordCard
            record={transfer}
            title={name}
            badges={[
              [typeToLabel(transfer.statusLabel), 'blue'],
              [`${formatDate(transfer.createdAt, 'YYYY-MM-DD HH:mm')} ${transfer.creator?.name ?? ''}`],
            ]}
            rows={[
              ['坯号：', rawNum],
              ['来源工厂：', <FactoryLink key="from" factory={fromStock?.factory} />],
              ['接收工厂：', <FactoryLink key="to" factory={toStock?.factory} />],
              ['发货数量：', figure(transfer, 'quantity')],
              ['发货匹数：', `${transfer.batchCount ?? 0} 匹`],
              !isOpen && ['签收数量：', figure(transfer, 'receivedQuantity')],
              !isOpen && ['签收匹数：', `${transfer.receivedBatchCount ?? 0} 匹`],
            ]}
            images={fromStock?.productVariant.availableImages}
          >
            {transfer.transferInvoices.length > 0 && (
              <LabelledRow label="图片：">
                <ImageGallery images={transfer.transferInvoices.map(({ url }) => url)} />
              </LabelledRow>
            )}
          </RecordCard>
        </ScrollView>
        {isOpen && (
          <ScreenFooter>
            <Button title="确认签收" onPress={sign} />
          </ScreenFooter>
        )}
      </View>
    );
  },
);
