import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { createAttachment } from '@/Data/recordQueries';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureUploads } from '@/Forms/fields/pictures';
import { useCompletedLines } from '@/Forms/productLine/useCompletedLines';
import { unitOption } from '@/Forms/recordOptions';
import { nothingReturned } from '@/Forms/records/madeOrNot';
import { stillLoading } from '@/Forms/stillLoading';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import incomingOrderDraft from '@/Store/Drafts/incomingOrderDraft';
import { leave, navigate, replace } from '@/Store/navigation';
import type { RootState } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { numberText } from '@/Utilities/numbers';
import { receptionRoute } from '@/Utilities/routes';
import { Toast } from '@/Utilities/Toast';
import { batchCreateReceptions2 } from '../changeQueries';
import { IncomingProductCard } from './IncomingProductCard';
import {
  type CompletedLine,
  type Goods,
  goodsIn,
  type Incoming,
  isFromPlans,
  isOwn,
  stillToCome,
  titleOf,
} from './incomingGoods';
import { incomingInputs } from './incomingInput';
import { type IncomingValues, incomingOrderFormDefinition } from './incomingOrderForm';
import { useProductCodes } from './useProductCodes';

const startOf = (data: Incoming, note?: string) => ({
  factoryId: data.factory && !isOwn(data) ? { value: data.factory.id, label: data.factory.name } : undefined,
  colorTag: data.colorTag?.value ? data.colorTag : undefined,
  notes: note,
  currencyUnit: data.orderCurrency?.value ? data.orderCurrency : undefined,
  exchangeRate: numberText(data.orderexchangeRate),
  arrivedAt: data.status === 'arrived' ? new Date() : undefined,
});

const amounts = ['qty', 'batchCount', 'expectedDefectiveQuantity', 'expectedDefectiveBatchCount'] as const;
const isEmpty = (line: CompletedLine) => !amounts.some((name) => Number(line[name]) > 0);

const draft = {
  read: (state: RootState) => state.incomingOrderDraft.product,
  clear: incomingOrderDraft.clearDraft,
};

/** Takes the goods of an order, or those of finished plans, into a warehouse. */
export const CreateIncomingOrder = withData(
  [fetchCurrencySetting, batchCreateReceptions2, createAttachment],
  function CreateIncomingOrder({ currencySetting, batchCreateReceptions2, createAttachment, route }) {
    const data: Incoming = route.params?.data ?? {};
    const { completed, isSelected, select } = useCompletedLines<CompletedLine>(draft);
    const [isFinished, setFinished] = useState(false);
    const form = useForm<IncomingValues>(startOf(data, route.params?.note));
    const keepCodes = useProductCodes();

    const all = goodsIn(data);
    const chosen = all.flatMap((goods) => {
      const line = completed[goods.id];
      return line && isSelected(goods.id) ? [{ goods, line }] : [];
    });

    /** Whether they have all arrived. The reception is made by then, so that nothing may stop here. */
    const addPhotos = async (attachableId: string, images: IncomingValues['images']) => {
      const files = pictureUploads(images);
      if (!files.length) return true;
      const input = { files, attachableType: 'Reception', attachableId, attribute: 'attachments' };
      const sent = createAttachment({ variables: { input } });
      return sent.then(
        () => true,
        () => false,
      );
    };

    const { submit, submitting } = useSubmit({
      form,
      check: () => {
        if (!chosen.length) return '请先完善并选择要入仓的产品';
        const empty = chosen.find(({ line }) => isEmpty(line));
        if (empty) return `请填写 ${empty.goods.productVariant.name} 的数量或匹数`;
        return stillLoading(!currencySetting.multiCurrency && currencySetting);
      },
      send: async (values, step) => {
        for (const each of chosen) await keepCodes(each, values.factoryId?.value, step);
        const receptions = incomingInputs(values, chosen, data, currencySetting);
        const answer = await batchCreateReceptions2({ variables: { input: { receptions } } });
        const made = answer.batchCreateReceptions2.receptions;
        if (!made.length) throw nothingReturned('入仓单');
        return { made, hasPhotos: await addPhotos(made[0]!.id, values.images) };
      },
      busy: '提交中...',
      refetch: data.refetch,
      callback: () => isFinished && data.callback?.(),
      leave: ({ made, hasPhotos }) => {
        if (hasPhotos) Toast.success('创建入仓单成功');
        else Toast.warn('入仓单已创建，但底单可能没有传上，请在入仓单中核对');
        const [first, ...others] = made;
        // The rolls of what is there are entered next.
        if (!first || first.status === 'delivering' || others.length) leave(route.key);
        else replace(route.key, receptionRoute(first.status), { data: first, refetch: data.refetch });
      },
    });

    const open = (goods: Goods) => {
      const unit = goods.quantityUnitLabel;
      navigate('CreateIncomingOrderProductEdit', {
        fromProduction: isFromPlans(data),
        id: goods.id,
        defaultUnit: data.defaultUnit ?? (unit ? unitOption(unit) : undefined),
        orderItemId: goods.orderItem?.id ?? goods.id,
        originProduct: { ...goods, qty: data.totalProducedQuantity, batchCount: data.batchCount },
        factoryId: form.getFieldValue('factoryId'),
        completedProcedureItem: stillToCome(goods, data),
      });
    };

    const Fields = createFormElement(form, incomingOrderFormDefinition);
    return (
      <FormScreen title={titleOf(data)} action="确认提交" onAction={submit} busy={submitting}>
        {isFromPlans(data) && (
          <View style={styles.finished}>
            <ToggleField label="全部出厂完毕" checked={isFinished} onChange={setFinished} />
          </View>
        )}
        <Fields
          data={data}
          multiCurrency={!!currencySetting.multiCurrency?.flag}
          mainCurrency={currencySetting.mainCurrencyUnit?.val}
        />
        {all.map((goods) => (
          <IncomingProductCard
            key={goods.id}
            goods={goods}
            line={completed[goods.id]}
            isSelected={isSelected(goods.id)}
            quantity={data.totalProducedQuantity}
            batchCount={data.batchCount}
            onSelect={() => select(goods.id)}
            onEdit={() => open(goods)}
          />
        ))}
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({ finished: { marginBottom: 10, backgroundColor: Colors.snow } });
