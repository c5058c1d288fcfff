/*
 * Shows the whole draft of a reception and turns it into a real one. The header and the cards read
 * the same receptionFormDraft slice that the earlier steps fill, and their buttons lead back to
 * those steps with `goBackAfterSubmit` set. Submitting checks the lines, builds the input from the
 * draft, sends it, and then puts the detail screen of the new reception in the place of the
 * wizard.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { variantOf } from '@/Forms/productLine/lineTotals';
import { nothingReturned, perhapsMade } from '@/Forms/records/madeOrNot';
import { stillLoading } from '@/Forms/stillLoading';
import { useSubmit } from '@/Forms/useSubmit';
import { PreviewHeader } from '@/Forms/wizard/PreviewHeader';
import { useFlowEnd } from '@/Forms/wizard/useFlowEnd';
import receptionFormDraft from '@/Store/Drafts/receptionFormDraft';
import { replace } from '@/Store/navigation';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { receptionRoute } from '@/Utilities/routes';
import { createReception } from '../changeQueries';
import { ReceptionPreviewHeader } from './ReceptionPreviewHeader';
import { ReceptionPreviewProductCard } from './ReceptionPreviewProductCard';
import { receptionInput } from './receptionInput';
import { isDyed, linesInOrder, type ReceptionDraft, type ReceptionLine } from './receptionValue';

/**
 * One of the two figures is enough: no yards and 3 rolls pass, 0 and 0 don't. A field left
 * undefined becomes NaN, which fails the comparison like a zero.
 */
const isWhole = (line: ReceptionLine) =>
  !!variantOf(line) && (Number(line.yard_count) > 0 || Number(line.batch_count) > 0);

/** The last step of a new reception: shows all that was taken down, and makes it. */
export const CreateReceptionPreview = withData(
  [createReception, fetchCurrencySetting],
  function CreateReceptionPreview({ createReception, currencySetting, navigation, route }) {
    const { refetch, ...params } = route.params ?? {};
    const dispatch = useAppDispatch();
    const draft = useAppSelector((state) => state.receptionFormDraft as unknown as ReceptionDraft);
    const reception = draft.receptionValue ?? {};
    const lines = linesInOrder(draft);
    const { flow, end } = useFlowEnd({
      draft: 'receptionFormDraft',
      record: '入仓单',
      // The order goes before the factory and the factory before the supplier, so a reception with
      // both an order and a factory gives the value of the order. With none of them set it gives
      // undefined.
      owner: ({ receptionFormDraft: { receptionValue: value } }) =>
        (value?.order_index ?? value?.factory_id ?? value?.supplierId)?.value,
    });

    const { submit, submitting } = useSubmit({
      draft: 'receptionFormDraft',
      // The empty list has to be caught first, because `every` is true for no lines at all.
      check: () => {
        if (!lines.length) return '请至少添加一款产品';
        if (!lines.every(isWhole)) return '请填写完全产品的信息';
        // Without it the money would be taken for the company's own.
        return stillLoading(!currencySetting.multiCurrency && currencySetting);
      },
      send: async () => {
        const input = receptionInput(draft, currencySetting);
        const { createReception: answer } = await createReception({ variables: { input } });
        // An answer without a reception counts as a failure, so `leave` can rely on `made` and its
        // status.
        if (!answer?.reception) throw nothingReturned('入仓单');
        return answer.reception;
      },
      doubt: perhapsMade('入仓单', '重复入仓'),
      marks: () => Object.keys(draft.products),
      success: '创建入仓单成功',
      refetch,
      // The status of what was made picks the detail screen. `replace` takes the wizard off the
      // way back, so going back from there doesn't lead into a form that has been sent.
      leave: (made) => {
        if (end(draft.products)) replace(flow, receptionRoute(made.status), { data: made, refetch });
      },
    });

    const remove = async ({ id }: ReceptionLine) => {
      if (await dialog.confirm({ message: '确认删除该产品吗?' }))
        dispatch(receptionFormDraft.receptionFormRemoveProductItem(id));
    };
    // Called without a line, the step opens to add one; called with a line, it opens to change
    // that one.
    const openLine = (data?: ReceptionLine) =>
      navigation.navigate('product', { ...params, refetch, data, goBackAfterSubmit: true });

    return (
      <View style={styles.page}>
        <PreviewHeader title="入仓单预览" record="入仓单" submit={submit} submitting={submitting} />
        <ScrollView contentContainerStyle={styles.body}>
          <ReceptionPreviewHeader
            draft={draft}
            onEdit={() => navigation.navigate('index', { ...params, refetch, goBackAfterSubmit: true })}
            onAdd={() => openLine()}
          />
          {lines.length > 0 && (
            <Card>
              {lines.map((line, index) => (
                <ReceptionPreviewProductCard
                  key={line.id}
                  line={line}
                  index={index}
                  numberLabel={isDyed(reception) ? '缸号' : '坯号'}
                  onRemove={remove}
                  onPress={openLine}
                />
              ))}
            </Card>
          )}
        </ScrollView>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  body: { padding: 10, paddingBottom: 40 },
});
