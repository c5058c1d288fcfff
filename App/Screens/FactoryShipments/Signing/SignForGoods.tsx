import { props, withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { RawNumField } from '@/Forms/fields/RawNumField';
import { telling } from '@/Forms/takes';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { isOnItsWay } from '@/Utilities/factorySteps';
import { floatNumberToFixed, numberText, wholeNumber } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';

/** What was sent, as its record tells it. */
export type Sent = {
  id: string;
  quantity?: number | null;
  /** Of the quantity, in words. */
  unit?: string;
  batchCount?: number | null;
  rawNum?: string | null;
};

type Values = {
  quantity?: string;
  batchCount?: string;
  rawNum?: string;
  factoryNumber?: string;
  note?: string;
};

const fields = defineForm<Values>()({
  composeGpl: [props<{ sent: Sent }>()],
  layout: [['quantity', 'batchCount', 'rawNum', 'factoryNumber', 'note']],
  fields: [
    {
      name: 'quantity',
      label: '签收数量',
      type: 'number',
      rules: [notNegative('签收数量')],
      unit: ({ getProps }) => getProps('sent').unit,
    },
    { name: 'batchCount', label: '匹数', type: 'number', rules: [notNegative('匹数')] },
    {
      name: 'rawNum',
      label: '坯号',
      placeholder: '请填写坯号',
      render: ({ input, getProps }) => <RawNumField {...input} batchCount={getProps('sent').batchCount} />,
    },
    { name: 'factoryNumber', label: '纺织厂编号' },
    { name: 'note', label: '签收说明' },
  ],
});

type Received = { receivedQuantity: number; receivedBatchCount: number | null };

/** The goods as their record tells them by now; nothing once that is voided. */
type Now = { id: string; status: string } & { [K in keyof Received]?: number | null };

type Props = {
  sent: Sent & Pick<{ [K in keyof Values]: Values[K] | null }, 'factoryNumber' | 'note'>;
  /** Stands before what the factory has sent, where the user is asked about a difference. */
  subject: string;
  /** Fields that these goods don't have. */
  hidden?: readonly (keyof Values)[];
  /** Refused without a quantity and without rolls. */
  needsFigure?: boolean;
  success: string;
  /** Colleagues sign for them, too, and a lost answer doesn't tell whether one has. */
  now: () => Promise<Now | null | undefined>;
  /** `isMade` looks whether the very same was signed for. */
  send: (
    signed: Omit<Values, 'quantity' | 'batchCount'> & Received,
    isMade: () => Promise<boolean>,
  ) => Promise<unknown>;
  routeKey: string;
};

/** Signs for goods at a factory with what really came: a quantity that differs from the one sent is confirmed first. */
export const SignForGoods = withData([props<Props>()], function SignForGoods(signing) {
  const { sent, subject, hidden, needsFigure, success, now, send, routeKey } = signing;
  // As it is shown.
  const sentQuantity = floatNumberToFixed(sent.quantity);
  const form = useForm<Values>({
    ...sent,
    // Nobody has counted what stands as 0.
    quantity: numberText(sentQuantity || null),
    batchCount: numberText(sent.batchCount || null),
  });
  const sending = useSubmit<Values, unknown>({
    form,
    check: ({ quantity, batchCount }) => {
      if (needsFigure && !quantity && !batchCount) return '请填写数量或匹数';
      const received = floatNumberToFixed(quantity);
      if (received === sentQuantity) return true;
      const message = `${subject}工厂发货数量 ${quantityText(sentQuantity, sent.unit)}，签收数量 ${quantityText(received, sent.unit)}，请确认是否签收。`;
      return { title: '请确认', message, confirm: '确定' };
    },
    takes: async () => {
      const goods = await now();
      const refusal = !goods ? '已作废，请返回后重试' : !isOnItsWay(goods) && '已签收或撤回，请返回查看';
      return [telling(sent.id, { refusal })];
    },
    send: ({ quantity, batchCount, ...signed }) => {
      const received = {
        receivedQuantity: floatNumberToFixed(quantity),
        receivedBatchCount: wholeNumber(batchCount),
      };
      const isMade = async () => {
        const goods = await now();
        return (
          !!goods &&
          !isOnItsWay(goods) &&
          floatNumberToFixed(goods.receivedQuantity) === received.receivedQuantity &&
          Number(goods.receivedBatchCount ?? 0) === Number(received.receivedBatchCount ?? 0)
        );
      };
      return send({ ...signed, ...received }, isMade);
    },
    doubt: false,
    success,
    leave: routeKey,
  });
  return <FormScreen inHeader title="完善签收信息" fields={fields} host={{ sent, hidden }} {...sending} />;
});
