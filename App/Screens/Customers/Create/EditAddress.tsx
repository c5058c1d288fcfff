/*
 * Edits one address that comes whole with the route. `valuesOf` spreads the record over the fields
 * of the form, with the country deciding between home and abroad, and `inputOf` gathers them
 * again. Sending compares the two states through `form.changes` and adds the id.
 */
import type { AddressFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { type AddressValues, addressFields, addressInput } from '@/Forms/fields/addressFields';
import { type Known, useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { addressType } from '@/Utilities/optionConstants';
import { regions } from '@/Utilities/regions';
import { updateAddress } from '../contactQueries';
import { enAddressField, streetField } from './customerFields';

type Values = AddressValues & { enAddress?: string };

const fields = defineForm<Values>()({
  fields: [
    ...Object.values(addressFields),
    { ...streetField, required: '请输入客户详细地址' },
    enAddressField,
  ],
});

/**
 * Relies on the order of the options: home first, abroad second.
 */
const [atHome, abroad] = addressType;

/**
 * The places of an address one below the other, as the picker has them. Without a province it lies in that of its city.
 */
function placesOf({ province, city, area }: Pick<AddressFragment, 'province' | 'city' | 'area'>) {
  // Looks for the region that has the city among its children, for records that name no province.
  const around = regions.find(({ children }) => children?.some(({ value }) => value === city));
  // `||` lets an empty province fall back on the region found, not just a null one. With neither,
  // the place stays as '' so that city and area keep their positions.
  const places = [province || around?.value || '', city ?? '', area ?? ''];
  // Cuts the empty places off the end: a province alone gives one entry, and three empty ones give
  // index -1 and thus an empty list. A gap before a filled place remains.
  return places.slice(0, places.findLastIndex((place) => !!place) + 1);
}

const valuesOf = ({ category, country, ...address }: AddressFragment): Known<Values> => ({
  category,
  addressType: country ? abroad : atHome,
  outBorderAddress: country ? { value: country, label: country } : undefined,
  inBorderAddress: placesOf(address),
  street: address.street,
  enAddress: address.enAddress,
});

/** Moved abroad or back, an address leaves nothing of the former place behind. */
function inputOf({ enAddress, ...values }: Values) {
  // The defaults turn a missing part into '' instead of leaving it out. An address moved from 浙江省
  // to 越南 so sends its province, city and area as empty strings.
  const { country = '', province = '', city = '', area = '', ...others } = addressInput(values);
  return { ...others, country, province, city, area, enAddress };
}

/** An address of a customer or a supplier. */
export const EditAddress = withData([updateAddress], function EditAddress({ updateAddress, route }) {
  const address = paramsOf<'CreateCustomer'>(route).address!;
  const form = useEditForm<Values, { address: AddressFragment }>(
    { address, refetch: null },
    (held) => held.address && valuesOf(held.address),
  );
  const sending = useSubmit({
    form,
    send: (values) =>
      updateAddress({ variables: { input: { id: address.id, ...form.changes(values, inputOf) } } }),
    success: '更新成功',
  });
  return <FormScreen title="编辑地址" fields={fields} {...sending} />;
});
