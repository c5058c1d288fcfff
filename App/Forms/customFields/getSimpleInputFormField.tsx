import { TextInputField } from '@/Components/Inputs/TextInputField';
import type { Field } from '../defineForm';

/** The plain text field of a custom property; the form keeps its value under the property's id. */
export const getSimpleInputFormField = ({ id, name }: { id: string; name: string }): Field => ({
  name: id,
  label: name,
  placeholder: `请填写${name}`,
  tag: 'dynamic',
  render: ({ input }) => <TextInputField {...input} />,
});
