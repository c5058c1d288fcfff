/*
 * Books goods of a purchase that have arrived into a warehouse or on to a factory. Each line is
 * completed on a screen of its own and comes back through `onComplete`; `chosen` holds the
 * completed ones and `cards` shows the lines inside the form. On submit, `check` looks at what the
 * form alone can tell, `takes` fetches the purchase again and compares each quantity with what is
 * left now, and `send` books all chosen lines with one request. Marking the purchase as arrived is
 * a second request, which needs the answer of the first.
 */
import { MissingPage } from '@/Components/MissingRecord';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import { fetchRawClothsReceptionType } from '@/Data/enumQueries';
import type {
  ProductVariantCategory,
  RawClothsReceptionFragment,
  RawClothsReceptionItemFragment,
  ReceiveRawClothsReceptionInput,
} from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureUploads } from '@/Forms/fields/pictures';
import { totalOf } from '@/Forms/fields/QuantityField';
import { firstWarehouse, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { notFilledIn } from '@/Forms/productLine/LineToComplete';
import { useLinesToComplete } from '@/Forms/productLine/useLinesToComplete';
import { enumOptions, valuesIn } from '@/Forms/recordOptions';
import { nothingReturned } from '@/Forms/records/madeOrNot';
import { agreedMore, nameOfLeft, roughly, type Take, telling } from '@/Forms/takes';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { navigate, paramsOf } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure, priceFor } from '@/Utilities/figure';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import { factoryTypeOptions } from '@/Utilities/optionConstants';
import { nameOfGoods, numberLabel } from '../boughtGoods';
import { markRawClothsReceptionAsArrived, receiveRawClothsReception } from '../changeQueries';
import { notArrived } from '../notArrived';
import { fetchRawClothsReception, purchaseItemPermission } from '../queries';
import type { Arrived } from './ArrivedLine';

type Item = RawClothsReceptionItemFragment;

export type GoodsToPassOn = {
  /** The purchase. */
  data: {
    id: string;
    note?: string | null;
    /** See `fromPurchaseList`. */
    route?: string;
    /**
     * Decides what the number of the raw goods is called, here and on the line screen.
     */
    variantCategory?: ProductVariantCategory | null;
  };
};

type Values = {
  /** Nothing more is to come. */
  finished?: boolean;
  /** Signs for the goods at once. */
  direct?: boolean;
  receptionType?: Choice;
  factoryType?: Choice;
  warehouseId?: Choice;
  factoryId?: Choice;
  notifierIds?: readonly Choice[];
  images?: readonly PictureEntry[];
  note?: string;
  handledAt?: Date;
};

type Held = { form: { getFieldValue: <K extends keyof Values>(name: K) => Values[K] | undefined } };
/**
 * Returns a condition that fits `showIf` as it is. While no reception type is chosen it is false
 * for each target, so neither the warehouse nor the factory fields show.
 */
const goesTo =
  (target: string) =>
  ({ form }: Held) =>
    form.getFieldValue('receptionType')?.value === target;

/**
 * `factoryType` is marked as not sent: it decides whether a factory has to be picked and whether
 * `check` asks for an own factory, and `send` leaves it out of the input.
 */
const arrivalFields = defineForm<Values>()({
  composeGpl: [fetchRawClothsReceptionType, fetchWarehouses],
  defaults: { warehouseId: firstWarehouse },
  layout: [
    ['receptionType', 'warehouseId', 'factoryType', 'factoryId', 'direct', 'finished'],
    ['notifierIds', 'handledAt', 'images', 'note'],
  ],
  fields: [
    { name: 'finished', label: '标记完成', type: 'switch' },
    { name: 'direct', label: '自动签收', type: 'switch' },
    {
      name: 'receptionType',
      label: '入仓类型',
      required: true,
      type: 'buttons',
      // `refunded` is among the reception types that are fetched, but it is no way to pass goods
      // on and is left out of the buttons.
      options: ({ getProps }) =>
        enumOptions(getProps('rawClothsReceptionType'))?.filter(({ value }) => value !== 'refunded'),
    },
    {
      name: 'factoryType',
      isSent: false,
      label: '工厂类型',
      required: true,
      type: 'buttons',
      options: factoryTypeOptions,
      showIf: goesTo('to_factory'),
    },
    {
      name: 'warehouseId',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
      showIf: goesTo('to_warehouse'),
    },
    {
      name: 'factoryId',
      label: '工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
      creator: 'CreateFactory',
      // Only an outer factory has to be picked. For the company's own one `send` falls back on the
      // default factory.
      showIf: (body) =>
        goesTo('to_factory')(body) && body.form.getFieldValue('factoryType')?.value === 'outerFactory',
    },
    { name: 'notifierIds', label: '通知人', type: 'people' },
    { name: 'images', label: '底单', type: 'pictures', maxFiles: 5 },
    { name: 'note', label: '备注', type: 'note' },
    { name: 'handledAt', label: '流转时间', type: 'date' },
  ],
});

/** Goods come into a warehouse with one kind of document, and to a factory with another. */
const documentsOf = (purchase: RawClothsReceptionFragment | null | undefined, goods: Item) =>
  [...(purchase?.receptions ?? []), ...(purchase?.rawClothsShipments ?? [])].filter(({ items }) =>
    items.some(({ productVariant }) => productVariant?.id === goods.productVariant.id),
  ).length;

/**
 * Rolls win over a typed total: 20, 30.5 and 25 make 75.5, whatever total the line was prefilled
 * with. Without either the result is undefined, which the cards show as not filled in.
 */
const quantityOf = ({ yard_count: entered }: Arrived) =>
  entered?.rolls.length ? totalOf(entered.rolls) : entered?.typed;

/** Either each roll, or a total with the number of rolls. */
function arrivedInput(id: string, line: Arrived): ReceiveRawClothsReceptionInput['items'][number] {
  // The defaults let a line without any quantity pass through as one with no rolls.
  const { typed, rolls = [] } = line.yard_count ?? {};
  // Goes with both forms of the input. An empty rate is sent as undefined, because `Number('')`
  // would make it 0.
  const common = {
    id,
    rawNum: line.rawNum,
    quantityUnit: line.quantityUnit?.value as 'meter' | undefined,
    meterWeightRate: line.meterWeightRate ? Number(line.meterWeightRate) : undefined,
  };
  // With rolls, their number follows from the length of `quantities`, so no separate count is
  // sent. A total needs `batchCount` to tell it, and that may be missing.
  return rolls.length
    ? { ...common, quantities: rolls.map((roll) => floatNumberToFixed(roll)) }
    : {
        ...common,
        quantity: floatNumberToFixed(typed),
        batchCount: wholeNumber(line.batchCount) ?? undefined,
        factoryNumber: line.factoryNumber,
      };
}

/** Passes goods of a purchase that have come on to a warehouse or a factory, as often as some arrive. */
export const PassGoodsOn = withData(
  [
    fetchRawClothsReception,
    purchaseItemPermission,
    fetchCurrentStaffWithCompany,
    receiveRawClothsReception,
    markRawClothsReceptionAsArrived,
  ],
  function PassGoodsOn({ rawClothsReception: query, route, ...given }) {
    // The purchase's own `route` stays inside `from`, since the name is already taken by the
    // screen's route.
    const { id, note, variantCategory, ...from } = paramsOf<'MarkRawClothsReceptionAsArrived'>(route).data;
    const purchase = query.rawClothsReception;
    const form = useForm<Values>({ note, handledAt: new Date() });
    const showsPrice = !isForbidden(given.purchaseItemPermission, 'view_price');
    // Undefined where the company has no factory of its own; `check` then refuses that choice
    // before anything is sent.
    const ownFactory = given.currentStaffWithCompany.viewer?.company?.defaultFactory?.id;

    // Hooks have to run on each render, so a purchase that is absent gives an empty list here, and
    // the missing page is returned only after the last hook. The goods get their display name on a
    // copy, which the later messages use too.
    const { chosen, cards } = useLinesToComplete<Item, Arrived>({
      all: (purchase?.items ?? []).map((item) => ({
        ...item,
        productVariant: { ...item.productVariant, name: nameOfGoods(item.productVariant, from.route) },
      })),
      open: (opening) =>
        navigate('MarkRawClothsReceptionAsArrivedProductEdit', {
          ...opening,
          // Keeps with the line how much was left when it was opened. `takes` passes this on as
          // `seen`, so that a change since then can be told from a quantity that was too large
          // from the start.
          onComplete: (line) =>
            opening.onComplete({ ...line, untransferred: opening.goods.untransferredQuantity }),
          receptionType: form.getFieldValue('receptionType'),
          variantCategory,
        }),
      // `line` is absent until the goods are completed; until then the facts come from the
      // purchase where it has them.
      facts: (item, line) => {
        const quantity = line && quantityOf(line);
        // Listed rolls count before a typed number. The number that was bought shows only before
        // the line is completed: afterwards, a part of the goods with an unknown count must not
        // appear as all 6 rolls.
        const count =
          line?.yard_count?.rolls.length || line?.batchCount || (!line && item.purchasedBatchCount);
        return [
          item.productVariant.rawCloth && ['坯布：', item.productVariant.rawCloth.name],
          ['纺织厂编号：', (line?.factoryNumber ?? item.factoryNumber) || '暂无'],
          ['单价：', priceFor(showsPrice, item)],
          [`${numberLabel(variantCategory)}：`, (line ?? item).rawNum || '暂无'],
          ['总数量：', quantity ? figure(item, 'purchasedQuantity', quantity) : notFilledIn],
          ['匹数：', count ? `${floatNumberToFixed(count)} 匹` : notFilledIn],
        ];
      },
    });

    const sending = useSubmit({
      form,
      // Needs no request, so the plain mistakes are told before the purchase is fetched again.
      check: ({ receptionType, factoryType }) => {
        const isOwn = receptionType?.value === 'to_factory' && factoryType?.value === 'selfFactory';
        if (isOwn && !ownFactory) return '公司没有内部工厂，请选择外部工厂';
        return chosen.length ? undefined : '请至少选择一个产品';
      },
      // Compares against the purchase as it is now, because others may have passed on goods while
      // the form was open.
      takes: async ({ finished }) => {
        const { rawClothsReception: now } = await query.refetch();
        // What this form is about to book of a line, and 0 for lines that were not chosen.
        // `notArrived` gets it so that goods coming with this very booking can be taken into
        // account.
        const coming = (id: string) => {
          const found = chosen.find(({ goods }) => goods.id === id);
          return found ? floatNumberToFixed(quantityOf(found.line)) : 0;
        };
        // Asked only if the purchase is to be marked as finished; otherwise the rest may still
        // come later.
        const missing = finished ? notArrived(now?.items, coming) : [];
        const takes = chosen.map(({ goods, line }): Take => {
          // A line that is gone from the purchase by now has nothing left, hence the 0 below.
          const item = now?.items.find(({ id }) => id === goods.id);
          return {
            id: goods.id,
            name: nameOfLeft({ name: goods.productVariant.name }, '待流转数量'),
            left: item?.untransferredQuantity ?? 0,
            seen: line.untransferred,
            by: quantityOf(line),
            unit: goods.quantityUnitLabel,
            more: roughly(goods.purchasedQuantity, agreedMore(goods)),
            // What is bought without a quantity has no end.
            isMeant: !goods.purchasedQuantity,
            documents: documentsOf(now, goods),
            // Goods that were booked aren't booked again because the purchase could not be marked.
            step: '到货',
          };
        });
        // Once marked, nothing more can be passed on, so the names of the goods still outstanding
        // are told beside the takes.
        const news = `标记完成后不能再流转：${missing.join('，')}`;
        return missing.length ? [...takes, telling('rest', { news })] : takes;
      },
      // Books first and marks afterwards. If marking fails, the next submit runs this again, and
      // the booking must not be repeated then; that is why it goes through `step`, under the same
      // name that the takes carry.
      send: async (values, step) => {
        const toFactory = values.receptionType?.value === 'to_factory';
        // Warehouse and factory exclude each other, and the one that does not apply is sent as
        // null. The `!` on the reception type relies on the field being required.
        const input: ReceiveRawClothsReceptionInput = {
          id,
          receptionType: values.receptionType!.value as ReceiveRawClothsReceptionInput['receptionType'],
          warehouseId: toFactory ? null : values.warehouseId?.value,
          factoryId: toFactory ? (values.factoryId?.value ?? ownFactory) : null,
          direct: !!values.direct,
          handledAt: formatDate(values.handledAt) || null,
          note: values.note,
          images: pictureUploads(values.images),
          notifierIds: valuesIn(values.notifierIds),
          items: chosen.map(({ goods, line }) => arrivedInput(goods.id, line)),
        };
        const { receiveRawClothsReception: receive } = given;
        const answer = await step('到货', receive, { input });
        // An answer without a reception stops here, before the purchase is marked on the strength
        // of a booking that nobody can show.
        const { reception } = answer.receiveRawClothsReception;
        if (!reception) throw nothingReturned('流转记录', '采购单详情');
        // Not wrapped in `step`: it is the last request, so a repeated submit has to try it again.
        if (values.finished)
          await given.markRawClothsReceptionAsArrived({ variables: { input: { id: reception.id } } });
        return answer;
      },
      success: '产品采购单标记到货成功',
    });

    if (!purchase) return <MissingPage title="产品采购单流转" query={query} />;
    const Fields = createFormElement(form, arrivalFields);
    return (
      <FormScreen title="产品采购单流转" isNext={chosen.length > 0} {...sending}>
        <Fields>{cards}</Fields>
      </FormScreen>
    );
  },
);
