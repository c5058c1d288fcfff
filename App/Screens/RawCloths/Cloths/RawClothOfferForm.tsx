/*
 * Records what a supplier asks for a raw cloth, as a new offer or as a change of an existing one.
 * The route's offerItem decides which: with it the form starts from that offer and sends its
 * changes, without it the form sends a complete input for the given cloth. Two conversions frame
 * the form, valuesOf from a stored offer to form values and inputOf from form values to what the
 * mutations take.
 */
import { DateField } from '@/Components/Dates/DateField';
import { priceInputUnit } from '@/Data/enumQueries';
import type { PriceUnit, RawClothOffersQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { enumOptions, namedOption, unitOption } from '@/Forms/recordOptions';
import { type Known, useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { suppliersGrouped } from '@/Screens/Suppliers/queries';
import { paramsOf } from '@/Store/navigation';
import { formatDate, toDate } from '@/Utilities/dates';
import { floatNumberToFixed, numberText } from '@/Utilities/numbers';
import { createRawClothOffer, rawClothOffers, updateRawClothOffer } from '../queries';

export type Offer = RawClothOffersQuery['rawClothOffers'][number];

/**
 * What the form holds while it is being filled in: the price as text, and supplier and unit as
 * choices whose value is sent later.
 */
type Values = { supplierId: Choice; price: string; priceUnit: Choice; offeredAt: Date };

/**
 * A new offer starts with the present time, whereas in an edit that default is false and the date
 * comes from the stored offer. The price names priceUnit as the field it goes with.
 */
const fields = defineForm<Values>()({
  composeGpl: [priceInputUnit, props<{ isEdit: boolean }>()],
  defaults: { offeredAt: ({ isEdit }) => !isEdit && new Date() },
  fields: [
    { name: 'supplierId', label: '供应商', required: true, type: 'person', of: suppliersGrouped },
    {
      name: 'price',
      label: '报价金额',
      type: 'number',
      required: '请选择报价金额',
      rules: [notNegative('报价金额')],
      goesWith: ['priceUnit'],
    },
    {
      name: 'priceUnit',
      label: '价格单位',
      required: true,
      type: 'choice',
      // The choices come from the priceInputUnit query named in composeGpl, so dropping it there
      // would leave this field without options.
      options: ({ getProps }) => enumOptions(getProps('priceInputUnit')),
    },
    {
      name: 'offeredAt',
      label: '报价时间',
      placeholder: '请选择报价时间',
      render: ({ input }) => <DateField {...input} mode="date" minDate={new Date()} />,
    },
  ],
});

/**
 * Supplier and unit may be missing from an offer, and then they stay empty instead of becoming
 * options.
 */
const valuesOf = (offer: Offer): Known<Values> => ({
  supplierId: offer.supplier && namedOption(offer.supplier),
  price: numberText(offer.price),
  priceUnit: offer.priceUnitLabel && unitOption(offer.priceUnitLabel),
  offeredAt: toDate(offer.offeredAt),
});

/**
 * Accepts incomplete values, since it serves both the full input of a creation and the comparison
 * behind an edit. The price is formatted with 4 as its precision argument, and an empty date text
 * becomes undefined.
 */
const inputOf = (values: Partial<Values>) => ({
  supplierId: values.supplierId?.value,
  price: floatNumberToFixed(values.price, 4),
  priceUnit: values.priceUnit?.value as PriceUnit | undefined,
  offeredAt: formatDate(values.offeredAt, 'YYYY-MM-DD HH:mm:ss') || undefined,
});

/** What a supplier asks for a raw cloth: a new offer, or a correction of one. */
export const RawClothOfferForm = withData(
  [createRawClothOffer, updateRawClothOffer, rawClothOffers],
  function RawClothOfferForm({ createRawClothOffer, updateRawClothOffer, rawClothOffers, route }) {
    const { rawClothId = '', offerItem } = paramsOf<'CreateRawClothOffer'>(route).data;
    const form = useEditForm<Values, { offer: Offer | undefined }>(
      !!offerItem && {
        offer: offerItem,
        // The current offer is found by asking for the cloth's offers again and picking the one
        // with the same id. If it is no longer among them, offer is undefined and there are no
        // values to fill in.
        refetch: async () => {
          const { rawClothOffers: offers } = await rawClothOffers.ask({ rawClothId });
          return { offer: offers.find(({ id }) => id === offerItem.id) };
        },
      },
      ({ offer }) => offer && valuesOf(offer),
    );
    const sending = useSubmit({
      form,
      // The two mutations answer with different types and neither answer is used here, hence the
      // unknown result.
      send: (values): Promise<unknown> => {
        if (offerItem) {
          // The id is added beside the changes, because it names the offer and is not a value of
          // the form.
          const input = { id: offerItem.id, ...form.changes(values, inputOf) };
          return updateRawClothOffer({ variables: { input } });
        }
        // The exclamation marks merely silence the type checker. They rest on both fields being
        // required in the form, so making either optional means handling undefined here.
        const { supplierId, priceUnit, ...offer } = inputOf(values);
        const input = { rawClothId, supplierId: supplierId!, priceUnit: priceUnit!, ...offer };
        return createRawClothOffer({ variables: { input } });
      },
      success: '更新成功',
    });
    return (
      <FormScreen
        title={offerItem ? '编辑报表记录' : '新增报表记录'}
        fields={fields}
        host={{ isEdit: !!offerItem }}
        {...sending}
      />
    );
  },
);
