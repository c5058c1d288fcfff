/*
 * Draws a form of sixteen inputs of four kinds and counts in `measured.draws` how often their
 * render functions run. The object is put on the global one, so a script in the page can read the
 * count before and after typing and compare. The definition is made once as the module loads;
 * `Inputs` joins it with the form's state.
 */
import { ScrollView } from 'react-native';
import { Provider } from 'react-redux';
import { DateField } from '@/Components/Dates/DateField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { TypedInput } from '@/Components/Inputs/TypedInput';
import { SearchSelectField } from '@/Components/Pickers/SearchSelectField';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm, type Field, type Input } from '@/Forms/defineForm';
import { useForm } from '@/Forms/useForm';
import store from '@/Store/store';

const measured = {
  /** How often a field was drawn. */
  draws: 0,
};
Object.assign(globalThis, { measured });

/**
 * Made once, so the select field gets the same array at each drawing.
 */
const options = ['加急', '定织', '样布'].map((label) => ({ value: label, label }));

const kinds = [
  (input: Input<any>) => <TextInputField {...input} />,
  (input: Input<any>) => <SearchSelectField {...input} optionsData={options} />,
  (input: Input<any>) => <DateField {...input} />,
  (input: Input<any>) => <TypedInput {...input} type="picker" pickerValue={['一等品', '二等品']} />,
];

const definition = defineForm<Record<string, any>>()({
  fields: Array.from(
    { length: 16 },
    (_, at): Field => ({
      name: `field ${at}`,
      label: `第 ${at} 项`,
      // Counts calls from the form; an input that redraws through its own state adds nothing.
      render: ({ input }) => {
        measured.draws += 1;
        // The kinds take turns, which gives four fields of each: field 6 has 6 % 4 = 2 and becomes
        // a date field.
        return kinds[at % kinds.length]!(input);
      },
    }),
  ),
});

const Inputs = withData([], function Inputs() {
  const form = useForm<Record<string, any>>();
  const Fields = createFormElement(form, definition);
  return <Fields />;
});

export const SixteenFields = () => (
  <Provider store={store}>
    <ScrollView>
      <Inputs />
    </ScrollView>
  </Provider>
);
