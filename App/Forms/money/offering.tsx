import { SelectField } from '@/Components/Pickers/SelectField';
import type { QueryWrapper } from '@/Data/query';
import { useData } from '@/Data/withData';
import type { Choice, Input } from '../defineForm';
import { pagedOptions, whenOpened } from '../queryOptions';
import type { MoneyValues } from './moneyValues';

type Offer = {
  from: QueryWrapper;
  /** Where the answer holds its page of records. */
  place: string;
  option: (record: any) => Choice;
  /** The variable by which the server searches. Without it the field searches what has been loaded. */
  search?: string;
  /** What the query reads beside its route. */
  props?: object;
  isOffered?: (record: any, currencyUnit?: string) => boolean;
  /** Whose records are offered by what the form says so far, unless its caller has settled that. */
  whose?: (values: MoneyValues) => object | null | undefined;
};

type Drawn = {
  input: Input<Choice | null | undefined>;
  form: { getFieldsValue: () => MoneyValues };
  getProps: (name: 'formParams') => { currencyUnit?: string } | undefined;
};

function RecordField({
  input,
  offer,
  formParams,
}: Pick<Drawn, 'input'> & { offer: Offer; formParams?: { currencyUnit?: string } | null }) {
  const { from, place, option, search, isOffered = () => true } = offer;
  const data = useData([whenOpened(from)], { ...offer.props, formParams });
  const { optionsData, ...list } = pagedOptions(data[from.property] as any, place, option, search as string);
  return (
    <SelectField
      {...input}
      {...list}
      optionsData={optionsData?.filter((choice: Choice) => isOffered(choice.data, formParams?.currencyUnit))}
      needClear={!input.required && !input.disabled}
    />
  );
}

/** Draws a field that offers the records of a query, page by page: `render: offering({ from: fetchRelevance, … })`. */
export const offering =
  (offer: Offer) =>
  ({ input, form, getProps }: Drawn) => (
    <RecordField
      input={input}
      offer={offer}
      formParams={getProps('formParams') ?? offer.whose?.(form.getFieldsValue())}
    />
  );
