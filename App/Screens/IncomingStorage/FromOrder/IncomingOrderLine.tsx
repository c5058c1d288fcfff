import { useEffect } from 'react';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import type { Choice } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { findFactoryPatternColor } from '@/Screens/Products/colorQueries';
import incomingOrderDraft from '@/Store/Drafts/incomingOrderDraft';
import { paramsOf } from '@/Store/navigation';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { noop } from '@/Utilities/noop';
import { type Numeric, numberText } from '@/Utilities/numbers';
import { lineValues } from '../lineFields';
import { type IncomingLine, incomingProductLineFormDefinition, type Origin } from './incomingLineFields';

export type LineToReceive = {
  id: string;
  orderItemId?: string;
  originProduct: Origin;
  factoryId?: Choice | null;
  defaultUnit?: Choice | null;
  fromProduction?: boolean;
  mode?: string;
  completedProcedureItem?: { inputQuantity?: Numeric; inputBatchCount?: Numeric } | null;
};

/** Whether another factory was chosen than the one that the line names. */
const isElsewhere = ({ factoryId, originProduct }: LineToReceive) =>
  !!factoryId && factoryId.value !== originProduct.factory?.id;

/** What was made of a line and hasn't come yet, until somebody says otherwise. */
function startOf(params: LineToReceive, saved: Partial<IncomingLine>) {
  const origin = params.originProduct;
  const { productVariant, orderItem, sn, factoryPatternColor } = origin;
  const { inputQuantity, inputBatchCount } = params.completedProcedureItem ?? {};
  return {
    ...lineValues({ ...origin, dyeVatNumber: sn }),
    code: productVariant.color?.code,
    color: productVariant.factoryPattern?.color,
    factoryPatternCode: isElsewhere(params) ? undefined : factoryPatternColor?.code,
    unit: params.defaultUnit,
    qty: numberText(inputQuantity ?? origin.qty),
    batchCount: numberText(inputBatchCount ?? origin.batchCount),
    dyeVatCount: numberText(origin.dyeVatCount),
    aliasName: orderItem?.aliasName ?? origin.aliasName ?? undefined,
    ...saved,
  };
}

/** Completes a line of goods that a factory has made, before a reception is made of it. */
export const IncomingOrderLine = withData(
  [findFactoryPatternColor],
  function IncomingOrderLine({ factoryPatternColor, route }) {
    const params = paramsOf<'CreateIncomingOrderProductEdit'>(route);
    const { id, orderItemId, originProduct, factoryId, fromProduction, mode } = params;
    const dispatch = useAppDispatch();
    const saved = useAppSelector((state) => state.incomingOrderDraft.product[id] as Partial<IncomingLine>);
    const form = useForm<IncomingLine>(startOf(params, saved));

    const patternId = originProduct.productVariant.factoryPattern?.id;
    /** Every factory has a code of its own for a pattern. */
    const lookUpCode = async () => {
      const before = form.getFieldValue('factoryPatternCode');
      const answer = await factoryPatternColor.ask({
        factoryPatternId: patternId,
        factoryId: factoryId?.value,
      });
      const code = answer.factoryPatternColor?.code;
      const isTyped = form.getFieldValue('factoryPatternCode') !== before;
      if (code && !isTyped) form.setFieldsValue({ factoryPatternCode: code });
    };
    useEffect(() => {
      if (patternId && isElsewhere(params)) lookUpCode().catch(noop);
    }, []);

    const { submit } = useSubmit<IncomingLine, void>({
      form,
      send: (values) => {
        dispatch(incomingOrderDraft.incomingEditProduct({ ...values, id, orderItemId, originProduct }));
      },
      leave: route.key,
    });

    const isParted = !!mode || !!fromProduction;
    const Fields = createFormElement(form, incomingProductLineFormDefinition[isParted ? 'parted' : 'whole']);
    return (
      <FormScreen
        title={mode === 'createFactoryStock' ? '入厂库存-产品详情' : '工厂出厂-产品详情'}
        notice="更新颜色后系统将永久更新相关信息，请注意操作规范。"
        action="提交产品信息"
        onAction={submit}
      >
        <Fields line={originProduct} isShipped={!!mode} />
      </FormScreen>
    );
  },
);
