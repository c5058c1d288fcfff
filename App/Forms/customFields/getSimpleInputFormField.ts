import type { Field } from '../defineForm';

/** The plain text field of a custom property; the form keeps its value under the property's id. */
export const getSimpleInputFormField = ({ id, name }: { id: string; name: string }): Field => ({
  name: id,
  label: name,
  tag: 'dynamic',
});
