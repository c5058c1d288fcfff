import { CascadePickerField } from '@/Components/Sheets/CascadePickerField';
import { countries } from '@/Utilities/countries';
import { addressType } from '@/Utilities/optionConstants';
import { regions } from '@/Utilities/regions';
import type { Choice, Input } from '../defineForm';

/** What a form holds of an address; its province, city and district stand in one field. */
export type AddressValues = {
  category?: string;
  addressType?: Choice<never>;
  inBorderAddress?: string[];
  outBorderAddress?: Choice<never>;
  street?: string;
};

type Tools = { form: { getFieldValue: (name: 'addressType') => Choice | undefined } };

const lies =
  (place: string) =>
  ({ form }: Tools) =>
    form.getFieldValue('addressType')?.value === place;

/** The fields of an address, to be taken into a form: at home it lies in a region, abroad in a country. */
export const addressFields = {
  category: { name: 'category', label: '地址类别' },
  addressType: {
    name: 'addressType',
    isSent: false,
    label: '区域类型',
    type: 'buttons',
    options: addressType,
  },
  inBorderAddress: {
    name: 'inBorderAddress',
    label: '地址',
    placeholder: '请选择客户地址',
    showIf: lies('inBorder'),
    render: ({ input }: { input: Input<string[] | undefined> }) => (
      <CascadePickerField {...input} data={regions} />
    ),
  },
  outBorderAddress: {
    name: 'outBorderAddress',
    label: '地址',
    placeholder: '请选择客户地址',
    showIf: lies('outBorder'),
    type: 'choice',
    options: countries,
  },
} as const;

export const isPlaced = ({ outBorderAddress, inBorderAddress }: AddressValues) =>
  !!(outBorderAddress?.value || inBorderAddress?.length);

/** A new record takes an address only with its street: what else was said of the place would be lost with it. */
export const lacksStreet = (values: AddressValues & { enAddress?: string }) =>
  !values.street && (isPlaced(values) || !!values.category || !!values.enAddress);

/** What a request says of an address. What the form didn't show is left out. */
export function addressInput({ category, street, outBorderAddress, inBorderAddress }: AddressValues) {
  const [province, city, area] = inBorderAddress ?? [];
  return { category, country: outBorderAddress?.value, province, city, area, street };
}
