/*
 * Holds the forms that give one price to several records, and the one that sets the colour of a
 * single reception line. Each exported screen takes its records and the booked callback from the
 * route and wraps its own mutation as send; PriceForm does the rest, from the fields to the
 * submission. For prices, inputOf turns the records and the typed text into the ids and the number
 * that the mutations take. The booked callback is how the list that opened the form learns that it
 * can stop ticking.
 */
import type { ColorTag } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { wellFormed } from '@/Forms/money/moneyFields';
import { unitOption } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import {
  batchUpdateReceptionItemDetailPrice,
  updateReceptionItem,
} from '@/Screens/IncomingStorage/changeQueries';
import { batchUpdateSampleActualPrice } from '@/Screens/Samples/madeSampleQueries';
import { paramsOf } from '@/Store/navigation';
import type { Label } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import {
  batchUpdateProductionDetailPrice,
  batchUpdateRawClothsTransfersDetailPrice,
} from '../processingQueries';
import { processingUnit } from './gradedLengths';

/** A record that gets a price together with others: in yuan, unless it says otherwise. */
export type Priced = { id: string; quantityUnitLabel?: Label | null; priceUnitLabel?: Label | null };

/**
 * The price is the text as typed and becomes a number only in inputOf. A colour is a whole option,
 * whose value may be null.
 */
type Values = { detailPrice?: string; colorTag?: { value: string | null; label: string } | null };

/**
 * What the screen tells the fields; they read it through getProps.
 */
type Host = { editColor?: boolean; unit?: string };

/**
 * One definition serves both uses, and editColor decides which of the two fields is shown. The
 * other one never appears beside it.
 */
const ProcessingPriceForm = defineForm<Values>()({
  composeGpl: [props<Host>()],
  fields: [
    {
      name: 'detailPrice',
      label: '单价',
      required: true,
      type: 'number',
      // Undefined where the records differ in unit, so that no single unit stands beside a price
      // that is meant for several.
      unit: ({ getProps }) => getProps('unit'),
      rules: wellFormed('单价'),
      showIf: ({ getProps }) => !getProps('editColor'),
    },
    { ...colorTagField, showIf: ({ getProps }) => getProps('editColor') },
  ],
});

type Form = {
  /** What gets the price. */
  records?: readonly Priced[];
  start?: Values;
  editColor?: boolean;
  send: (values: Values) => Promise<unknown>;
  success?: string;
  /**
   * Left out where no batch is waiting, as for the colour.
   */
  booked?: () => void;
};

const PriceForm = withData([props<Form>()], function PriceForm(given) {
  const { records = [], start, editColor, success = '更新单价成功', send, booked } = given;
  const form = useForm<Values>(start);
  const sending = useSubmit({
    form,
    send,
    success,
    callback: () => booked?.(),
    // Sent again, the same price changes nothing.
    doubt: false,
  });
  // Distinct units, in the order of the records. Two records in metres priced in yuan give one,
  // 元/米, which is shown beside the field. One in metres and one in kilograms give two: the field
  // then shows none, and the notice names both, since the same number is applied to each record in
  // its own unit. Without records there is neither unit nor notice.
  const units = [...new Set(records.map(processingUnit))];
  return (
    <FormScreen
      title="编辑加工应付"
      fields={ProcessingPriceForm}
      host={{ editColor, unit: units.length === 1 ? units[0] : undefined }}
      notice={
        units.length > 1 ? `选中的记录单位不同：${units.join('、')}，单价将按各自的单位计算。` : undefined
      }
      {...sending}
    />
  );
});

/** What a request says of records that get one price. */
const inputOf = (records: readonly Priced[] = [], { detailPrice }: Values) => ({
  ids: records.map(({ id }) => id),
  detailPrice: floatNumberToFixed(detailPrice, 5),
});

/** The price of what came in, or the colour by which one line stands out. */
export const ReceptionPriceForm = withData(
  [batchUpdateReceptionItemDetailPrice, updateReceptionItem],
  function ReceptionPriceForm({ batchUpdateReceptionItemDetailPrice, updateReceptionItem, route }) {
    // The route has two similar names: receptionItems are those that get a price, receptionItem is
    // the one line whose colour is edited.
    const { receptionItems, editColor, receptionItem: line, booked } = paramsOf<'UpdateReceptionItem'>(route);
    // The colour needs both the flag and a line. With either missing the price form opens.
    if (!editColor || !line) {
      return (
        <PriceForm
          records={receptionItems}
          booked={booked}
          send={(values) =>
            batchUpdateReceptionItemDetailPrice({ variables: { input: inputOf(receptionItems, values) } })
          }
        />
      );
    }
    // Starts with the present colour, if there is one. When sending, an option is reduced to its
    // value, while a colour that is null or undefined is passed on as it is.
    return (
      <PriceForm
        editColor
        start={{ colorTag: line.colorTagLabel ? unitOption(line.colorTagLabel) : undefined }}
        send={({ colorTag }) =>
          updateReceptionItem({
            variables: {
              input: {
                id: line.id,
                colorTag: colorTag && (colorTag.value as ColorTag | null),
              },
            },
          })
        }
        success="更新颜色成功"
      />
    );
  },
);

/**
 * The records go in twice: as a prop, from which PriceForm derives the units, and into send, which
 * takes their ids.
 */
export const ProductionPriceForm = withData(
  [batchUpdateProductionDetailPrice],
  function ProductionPriceForm({ batchUpdateProductionDetailPrice, route }) {
    const { productions, booked } = paramsOf<'UpdateProductionsCost'>(route);
    return (
      <PriceForm
        records={productions}
        booked={booked}
        send={(values) =>
          batchUpdateProductionDetailPrice({ variables: { input: inputOf(productions, values) } })
        }
      />
    );
  },
);

export const TransferPriceForm = withData(
  [batchUpdateRawClothsTransfersDetailPrice],
  function TransferPriceForm({ batchUpdateRawClothsTransfersDetailPrice, route }) {
    const { rawClothsTransfers, booked } = paramsOf<'UpdateRawClothsTransferCost'>(route);
    return (
      <PriceForm
        records={rawClothsTransfers}
        booked={booked}
        send={(values) =>
          batchUpdateRawClothsTransfersDetailPrice({
            variables: { input: inputOf(rawClothsTransfers, values) },
          })
        }
      />
    );
  },
);

export const SamplePriceForm = withData(
  [batchUpdateSampleActualPrice],
  function SamplePriceForm({ batchUpdateSampleActualPrice, route }) {
    const { samples, booked } = paramsOf<'UpdateSamplesCost'>(route);
    // This mutation calls the price actualPrice, so the result of inputOf is renamed and not
    // passed on whole as in the other forms.
    const send = (values: Values) => {
      const { ids, detailPrice: actualPrice } = inputOf(samples, values);
      return batchUpdateSampleActualPrice({ variables: { input: { ids, actualPrice } } });
    };
    return <PriceForm send={send} booked={booked} />;
  },
);
