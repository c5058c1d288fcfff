/*
 * Lets somebody sign for a delivery by confirming or correcting the counts of its lines. Each line
 * gets a form of its own, filled with what was expected, and `SignedLine` edits it in place. On
 * submitting, the forms are checked in turn, the good quantities are held against what left the
 * factory, and the lines go out together in one mutation. If its outcome is in doubt, the
 * reception is asked for again and its counts are compared with those sent. After success the
 * detail screen takes the place of this one.
 */
import { useState } from 'react';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { surely } from '@/Data/surely';
import { withData } from '@/Data/withData';
import { FormScreen } from '@/Forms/FormScreen';
import { Form } from '@/Forms/form';
import { nameOfLeft, roughly } from '@/Forms/takes';
import { useSubmit } from '@/Forms/useSubmit';
import { leave, paramsOf, replace } from '@/Store/navigation';
import { floatNumberToFixed, type Numeric, numberText, wholeNumber } from '@/Utilities/numbers';
import { markReceptionAsArrived } from '../changeQueries';
import { lineInput, lineValues } from '../lineFields';
import { fetchSigned } from '../queries';
import { SignedLine, type SignedValues } from './SignedLine';

/** Until somebody has counted, what was sent has come. */
const valuesOf = (item: ReceptionItemFragment): Partial<SignedValues> => ({
  ...lineValues({
    ...item,
    labelStyles: item.labelStyles.length ? item.labelStyles : item.orderItem?.labelStyles,
  }),
  // What the factory hasn't told must be counted.
  receivedQuantity: numberText(item.expectedQuantity || null),
  receivedBatchCount: numberText(item.expectedBatchCount || null),
  aliasName: item.aliasName ?? undefined,
  receivedDefectiveQuantity: numberText(item.expectedDefectiveQuantity),
  receivedDefectiveBatchCount: numberText(item.expectedDefectiveBatchCount),
});

/**
 * Turns typed text into what the mutation takes: "98.5" becomes 98.5 as a quantity, while "2.9"
 * becomes 2 as a count of whole pieces. The counts stand after `lineInput`, so they win if a name
 * occurs in both.
 */
function inputOf(id: string, values: Partial<SignedValues>) {
  return {
    id,
    ...lineInput(values),
    receivedQuantity: floatNumberToFixed(values.receivedQuantity),
    receivedBatchCount: wholeNumber(values.receivedBatchCount),
    receivedDefectiveQuantity: floatNumberToFixed(values.receivedDefectiveQuantity),
    receivedDefectiveBatchCount: wholeNumber(values.receivedDefectiveBatchCount),
    aliasName: values.aliasName,
  };
}

/**
 * The numbers by which two signings are told apart. Vat, labels and `aliasName` are not compared.
 */
const counts = [
  'receivedQuantity',
  'receivedBatchCount',
  'receivedDefectiveQuantity',
  'receivedDefectiveBatchCount',
] as const;

type Counted = Partial<Record<(typeof counts)[number], Numeric>>;

/**
 * Goes by number, so "8" equals 8, and a count that is null or absent equals 0.
 */
const isAs = (line: Counted, item: Counted) =>
  counts.every((name) => Number(line[name] ?? 0) === Number(item[name] ?? 0));

/** Signs for a delivery with what really came of each of its lines. */
export const SignForDelivery = withData(
  [markReceptionAsArrived, fetchSigned],
  function SignForDelivery({ markReceptionAsArrived, signed, route }) {
    const { reception, from } = paramsOf<'CreateIncomingOrderShippedProductEdit'>(route);
    // The initialiser runs once, so the forms and what was typed into them outlive each render. A
    // reception that changes later doesn't refill them.
    const [lines] = useState(() =>
      reception.items.map((item) => ({ item, form: new Form<SignedValues>(valuesOf(item)) })),
    );
    // `check` returns the message that stops the submission, or undefined if nothing does. It ends
    // at the first line with a mistake.
    const { submit, submitting } = useSubmit({
      check() {
        if (!lines.length) return '请填写正品数量和匹数';
        for (const { item, form } of lines) {
          const { message } = form.validateFields();
          const { name, variantCode } = item.productVariant;
          // Among twenty colours nobody would find it.
          if (message) return lines.length > 1 ? `${message}：${name} ${variantCode ?? ''}` : message;
        }
      },
      // Only the good quantity is held against the factory's. With 100 expected, 985 brings up a
      // question before anything is sent, while 98.5 passes.
      takes: () =>
        lines.map(({ item, form }) => ({
          id: item.id,
          name: nameOfLeft(item.productVariant, '出厂数量'),
          // What the factory hasn't told has no end.
          left: item.expectedQuantity || undefined,
          more: roughly(item.expectedQuantity),
          by: form.getFieldValue('receivedQuantity'),
          unit: item.quantityUnitLabel,
        })),
      send: () => {
        // Also what has been folded away again.
        const items = lines.map(({ item, form }) => inputOf(item.id, form.getFieldsValue()));
        // At the gate the connection is poor, and whoever signed must not wonder whether he has.
        return surely(markReceptionAsArrived, { input: { id: reception.id, items } }, async () => {
          // There are three answers: undefined while the reception is absent or still on its way,
          // so that nothing is settled; true if it was signed for with these counts; false if with
          // others.
          const { reception: now } = await signed.ask({ id: reception.id });
          if (!now || now.status === 'delivering') return undefined;
          // A colleague may have signed meanwhile, and have counted something else.
          const isOwn = items.every((item) =>
            now.items.some((line) => line.id === item.id && isAs(line, item)),
          );
          // If 94 was sent and the line now holds 100, this is false, and the user is not told
          // that his own counts went through.
          return isOwn;
        });
      },
      doubt: false,
      success: '更新成功',
      // Replacing comes first, so that going back from the detail doesn't lead to a form that is
      // already sent. Then the screen named by `from`, if there is one, goes too.
      leave: () => {
        replace(route.key, 'IncomingStorageDetail', { data: { id: reception.id } });
        // The delivery is none any more.
        if (from) leave(from);
      },
    });
    return (
      <FormScreen
        title="工厂出厂-产品详情"
        notice="您可点击「展开更多」填写并确认全部信息"
        action="提交产品信息"
        submit={submit}
        submitting={submitting}
      >
        {lines.map(({ item, form }) => (
          <SignedLine key={item.id} item={item} form={form} />
        ))}
      </FormScreen>
    );
  },
);
