/*
 * Shows a drafted transfer for a last look, then sends it. Base information and product lines are
 * read from the `orderDraft` slice, so an edit made on another screen or a removal here redraws
 * the page. The header and the cards merely report touches, which open the base information or a
 * product with `goBackAfterSubmit`, or take a line out after a question. `useSubmit` gets the
 * check, the request and the way out, and `useFlowEnd` supplies the functions with which that way
 * out closes the flow.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { withData } from '@/Data/withData';
import type { GoodsLine } from '@/Forms/goodsLine/goodsLines';
import { nothingReturned, perhapsMade } from '@/Forms/records/madeOrNot';
import { useSubmit } from '@/Forms/useSubmit';
import { PreviewHeader } from '@/Forms/wizard/PreviewHeader';
import { useFlowEnd } from '@/Forms/wizard/useFlowEnd';
import orderDraft from '@/Store/Drafts/orderDraft';
import { leave, navigate } from '@/Store/navigation';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { createTransferShipment } from '../../transferQueries';
import { TransferShipmentDraftHeader } from './TransferShipmentDraftHeader';
import { TransferShipmentProductCard } from './TransferShipmentProductCard';
import { readLines, readTransfer, transferInput } from './transferDraft';

/** The last step of a new transfer: shows all that was taken down, and makes it. */
export const TransferShipmentPreview = withData(
  [createTransferShipment],
  function TransferShipmentPreview({ createTransferShipment, route }) {
    const dispatch = useAppDispatch();
    const transfer = useAppSelector(readTransfer);
    const products = useAppSelector(readLines);
    const lines = Object.values(products);
    const { flow, end } = useFlowEnd({
      draft: 'orderDraft',
      record: '调仓单',
      // Reads the target warehouse from the state it is handed, not from the `transfer` of this
      // render.
      owner: (state) => readTransfer(state).toWarehouseId?.value,
    });

    const { submit, submitting } = useSubmit({
      draft: 'orderDraft',
      // A draft without lines yields the message, one with lines yields undefined.
      check: () => (lines.length ? undefined : '请至少添加一款产品'),
      send: async () => {
        // Both warehouses are asserted in `transferInput`, so a draft that lacks either throws
        // here, before the request goes out.
        const input = transferInput(transfer, lines);
        const { createTransferShipment: answer } = await createTransferShipment({ variables: { input } });
        // A request can come back without an error and still bring no transfer; throwing keeps
        // that from passing as success.
        if (!answer.transferShipment) {
          throw nothingReturned('调仓单', '成品调仓单列表');
        }
      },
      doubt: perhapsMade('调仓单', '重复调仓', '成品调仓单列表'),
      marks: () => Object.keys(products),
      success: '创建调仓单成功',
      refetch: route.params?.refetch,
      // `leave` runs only if `end` returns something truthy for the lines this page showed.
      leave: () => end(products) && leave(flow),
    });

    // Serves both ways in: the header calls it without a line, so `data` is undefined, while a
    // card passes its own. The named keys follow the spread and so win over the route's.
    const edit = (data?: GoodsLine) =>
      navigate('product', {
        ...route.params,
        warehouseId: transfer.fromWarehouseId?.value,
        data,
        goBackAfterSubmit: true,
      });
    const remove = async ({ id }: GoodsLine) => {
      if (await dialog.confirm({ message: '确认删除该产品吗?' })) {
        dispatch(orderDraft.orderRemoveProductItem(id));
      }
    };
    return (
      <View style={styles.page}>
        <PreviewHeader title="调仓单预览" record="成品调仓" submit={submit} submitting={submitting} />
        <ScrollView contentContainerStyle={styles.body}>
          <TransferShipmentDraftHeader
            transfer={transfer}
            onEdit={() => navigate('index', { ...route.params, goBackAfterSubmit: true })}
            onAdd={() => edit()}
          />
          {lines.map((line) => (
            <TransferShipmentProductCard key={line.id} line={line} onPress={edit} onRemove={remove} />
          ))}
        </ScrollView>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  body: { padding: 10, paddingBottom: 40 },
});
