/*
 * Offers the queried colour tags in a select, headed by an entry whose value is null. Until the
 * query yields options, that entry stands alone.
 */
import { SelectField } from '@/Components/Pickers/SelectField';
import { fetchColorTag } from '@/Data/enumQueries';
import { useData } from '@/Data/withData';
import type { Input } from '../defineForm';
import { enumOptions } from '../recordOptions';

type Held = { value: string | null; label: string } | null | undefined;

function ColorTagField(input: Input<Held>) {
  const { colorTag } = useData([fetchColorTag], {});
  return (
    <SelectField
      {...input}
      optionsData={[{ value: null, label: '无颜色' }, ...(enumOptions(colorTag) ?? [])]}
    />
  );
}

/** A colour by which a record stands out in its list, or none. */
export const colorTagField = {
  name: 'colorTag',
  label: '颜色标签',
  placeholder: '请填写颜色标签',
  // Draws a component instead of calling useData here, since hooks need a component to run in.
  render: ({ input }: { input: Input<Held> }) => <ColorTagField {...input} />,
} as const;
