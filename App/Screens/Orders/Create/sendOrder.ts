import { fetchCurrencySetting, orderCustomAttrs } from '@/Data/settingQueries';
import type { Data } from '@/Data/withData';
import { nothingReturned } from '@/Forms/records/madeOrNot';
import { crashReports } from '@/Platform/crashReports';
import { getErrorMessage, getErrorMessageCode } from '@/Utilities/errors';
import { batchCreateOrders, createOrder } from '../queries';
import type { TakenOrder } from './orderFlowDraft';
import { orderInput } from './orderInput';

/** What `sendOrder` takes from its screen. */
export const orderSenders = [createOrder, batchCreateOrders, orderCustomAttrs, fetchCurrencySetting] as const;

type Senders = Data<typeof orderSenders>;
type Input = ReturnType<typeof orderInput>;

async function createOne({ createOrder }: Senders, input: Input) {
  const { createOrder: made } = await createOrder({ variables: { input } });
  if (!made?.order) throw nothingReturned('订单');
  return { orders: [made.order], error: made.error };
}

/** Makes several orders. The lines of what was refused stay in the draft, so that the next try sends them alone. */
async function createSeveral(
  { batchCreateOrders }: Senders,
  input: Input,
  forget: (lines: string[]) => void,
) {
  const { batchCreateOrders: made } = await batchCreateOrders({ variables: { input } });
  const { orders, errors } = made ?? {};
  if (!orders?.length) throw nothingReturned('订单');

  const ordered = orders.flatMap(({ items }) => items.map(({ productVariant }) => productVariant.id));
  const isPart = input.items.some(({ productVariantId }) => !ordered.includes(productVariantId));
  if (errors?.length && ordered.length && isPart) {
    forget(ordered);
    throw new Error(`已创建 ${orders.length} 个订单，其余产品未创建：${errors[0]!.message}`);
  }
  return { orders, error: errors?.[0] };
}

/** Creates an order, or several where it is to be split; `forget` takes lines out of the draft. */
export async function sendOrder(
  taken: TakenOrder,
  senders: Senders,
  offerId: string | undefined,
  forget: (lines: string[]) => void,
) {
  let input: Input | undefined;
  try {
    const attachableId = taken.values.order_type!.value;
    const { customAttrs } = await senders.customAttrs.refetch({ attachableType: 'OrderType', attachableId });
    input = orderInput(taken, {
      currencies: senders.currencySetting,
      customAttrs: customAttrs.nodes,
      offerId,
    });
    const isSplit = taken.values.split;
    const made = await (isSplit ? createSeveral(senders, input, forget) : createOne(senders, input));
    return { made };
  } catch (error) {
    // The error goes without what the request carried, such as its token.
    const told = { message: getErrorMessage(error), code: getErrorMessageCode(error) };
    crashReports.setContext('orderInputValue', JSON.stringify({ ...input, error: told }));
    crashReports.report(new Error('Create Order Failed!'));
    // The next report, about something else, goes without the order.
    crashReports.setContext('orderInputValue', undefined);
    throw error;
  }
}
