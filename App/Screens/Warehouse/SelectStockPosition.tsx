/*
 * Lets the user pick a warehouse and then a position in it from three columns, and gives the
 * result to the `selectPosition` callback that came with the route. The warehouses and the tree
 * beneath them come from one query, which feeds the options, the default and the columns. Nothing
 * is saved here: `send` merely shapes the value.
 */
import { CascadePickerField } from '@/Components/Sheets/CascadePickerField';
import { type Data, props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { plainOptions } from '@/Forms/queryOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { fetchDetailedWarehouses } from './queries';

/** A position is named by its zone, its shelf and itself. */
type Values = { warehouse: Choice; stockPosition: string[] };

type Warehouses = Data<readonly [typeof fetchDetailedWarehouses]>;

const positionFields = defineForm<Values>()({
  composeGpl: [props<Warehouses>()],
  // Most companies have one.
  defaults: { warehouse: ({ warehouses }) => warehouses.warehouses?.[0] },
  fields: [
    {
      name: 'warehouse',
      label: '仓库',
      required: true,
      type: 'choice',
      // The list goes in twice, as the query's state and as the rows to choose from.
      options: ({ getProps }) => plainOptions(getProps('warehouses'), getProps('warehouses').warehouses),
    },
    {
      name: 'stockPosition',
      label: '仓位',
      placeholder: '请选择仓位',
      required: true,
      goesWith: ['warehouse'],
      rules: [{ message: '请选择仓位', check: ([, , position]) => !!position }],
      // The columns hold the children of the chosen warehouse, looked up by id at each render;
      // without a match there is no data. The picked labels are joined by spaces, as in "A 1 3".
      render: ({ input, form, getProps }) => (
        <CascadePickerField
          {...input}
          format={(labels) => labels.join(' ')}
          cols={3}
          data={
            getProps('warehouses').warehouses?.find(({ id }) => id === form.getFieldValue('warehouse')?.value)
              ?.children
          }
        />
      ),
    },
  ],
});

/** Chooses a position by hand, instead of scanning its label, and hands its code to whoever asked. */
export const SelectStockPosition = withData(
  [fetchDetailedWarehouses],
  function SelectStockPosition({ warehouses, route }) {
    const { initialValue, selectPosition } = paramsOf<'SelectStockPosition'>(route);
    const form = useForm<Values>(initialValue);
    const { submit } = useSubmit({
      form,
      // The third entry is the position itself, after zone and shelf. The rule above refuses a
      // choice that lacks it, which is what the `!` relies on.
      send: ({ stockPosition }) => ({ stock_position: stockPosition[2]! }),
      callback: selectPosition,
    });
    const Fields = createFormElement(form, positionFields);
    return (
      <FormScreen title="选择仓位" action="确定" submit={submit} inHeader>
        <Fields warehouses={warehouses} />
      </FormScreen>
    );
  },
);
