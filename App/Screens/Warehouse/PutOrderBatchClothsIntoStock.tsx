/*
 * Lets the user put the cloth of an order into stock at one position, with a form of two fields:
 * the order's lines, which may stay open, and the position, which must be given. The order arrives
 * with the route and isn't fetched here; it reaches the fields as the `order` prop through `host`.
 * Searching and paging the lines happens on the device, with the search text and the page kept in
 * the form's state next to its values. On submit, the ids of the chosen lines, the order's id and
 * the position code go into one mutation.
 */
import type { SelectOption } from '@/Components/Pickers/options';
import { SearchSelectField } from '@/Components/Pickers/SearchSelectField';
import type { OrderFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { variantText } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { PositionField, positionCode } from '@/Scanning/Codes/PositionField';
import { putOrderBatchClothsIntoStock } from '@/Screens/BatchCloths/changeQueries';
import { paramsOf } from '@/Store/navigation';

export type OrderToPutAway = Pick<OrderFragment, 'id' | 'items'>;
type Item = OrderToPutAway['items'][number];

type ItemOption = Choice<Item> & Pick<SelectOption, 'tipLabel' | 'images'>;

type Values = { orderItems?: readonly ItemOption[]; stock_position: string };

/** What the list of the order's lines is searched by, and how much of it shows. */
type State = { specificationFilterText: string; specificationPage: number };

const perPage = 10;

/**
 * The name of the raw cloth stands in brackets behind the variant, and a line without one reads "…
 * (暂无坯布)". The whole line travels along as `data`, but sending needs just `value`, the line's id.
 */
const itemOption = (item: Item): ItemOption => ({
  value: item.id,
  label: `${variantText(item.productVariant)} (${item.productVariant.rawCloth?.name || '暂无坯布'})`,
  tipLabel: item.productName ?? undefined,
  data: item,
  images: item.productVariant.availableImages.map(({ url }) => url),
});

const putAwayFields = defineForm<Values, State>()({
  composeGpl: [props<{ order: OrderToPutAway }>()],
  // The render below lower-cases the text and multiplies the page, so both must be set before it
  // first runs.
  init: ({ setState }) => setState({ specificationFilterText: '', specificationPage: 1 }),
  fields: [
    {
      name: 'orderItems',
      label: '产品',
      placeholder: '请选择产品',
      render({ input, getProps, getState, setState }) {
        const text = getState('specificationFilterText').toLowerCase();
        // Pages add up instead of replacing each other: of 23 lines found, page 2 shows the first
        // 20, and there are 3 pages in total.
        const page = getState('specificationPage');
        // Raw cloth is ordered without a product.
        const found = getProps('order').items.filter(({ productName }) =>
          (productName ?? '').toLowerCase().includes(text),
        );
        const search = (specificationFilterText = '') => setState({ specificationFilterText });
        return (
          <SearchSelectField
            {...input}
            search
            onChange={(chosen) => {
              // The choice is stored first; then text and page go back to what `init` sets, so the
              // next search starts afresh.
              input.onChange(chosen);
              setState({ specificationFilterText: '', specificationPage: 1 });
            }}
            optionsData={found.slice(0, page * perPage).map(itemOption)}
            pagination
            currentPage={page}
            totalPage={Math.ceil(found.length / perPage)}
            onFetch={(specificationPage) => setState({ specificationPage })}
            onChangeText={search}
            onCancel={search}
          />
        );
      },
    },
    {
      name: 'stock_position',
      label: '入仓位置',
      placeholder: '请输入入仓位置或扫码输入',
      required: '请输入入仓位置',
      // Where no code comes out of the text, the value is still a string, as `Values` demands.
      normalize: (text) => positionCode(text) ?? '',
      render: ({ input }) => <PositionField {...input} byHand="手动选择仓位" />,
    },
  ],
});

/** Puts all rolls of an order, or those of some of its lines, into one position. */
export const PutOrderBatchClothsIntoStock = withData(
  [putOrderBatchClothsIntoStock],
  function PutOrderBatchClothsIntoStock({ putOrderBatchClothsIntoStock, route }) {
    // This must carry the lines as well as the id, since the list is drawn from `order.items`.
    const { order } = paramsOf<'PutOrderBatchClothsIntoStock'>(route);
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      // The lines aren't required, so `orderItems` can be absent or empty; both are sent as
      // undefined, not as an empty list.
      send: ({ stock_position: stockPositionCode, orderItems }) =>
        putOrderBatchClothsIntoStock({
          variables: {
            input: {
              stockPositionCode,
              orderId: order.id,
              // Without lines the server takes all rolls of the order.
              orderItemIds: orderItems?.length ? orderItems.map(({ value }) => value) : undefined,
            },
          },
        }),
      success: '创建成功',
      failure: '创建失败',
      busy: '提交中...',
      // The rolls lie there, however often they are put there.
      doubt: false,
    });
    return <FormScreen title="布匹批量入仓" fields={putAwayFields} host={{ order }} {...sending} />;
  },
);
