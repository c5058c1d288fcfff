import { TextInputField } from '@/Components/Inputs/TextInputField';
import { StickerStyleField } from '@/Components/Pickers/StickerStyleField';
import { fetchLabelStylesForPackageForm } from '@/Data/labelStyleQueries';
import { props } from '@/Data/withData';
import { defineForm, type Input } from '@/Forms/defineForm';
import { pagedOptions } from '@/Forms/queryOptions';
import { labelStyleOption } from '@/Forms/recordOptions';
import { storage } from '@/Platform/storage';
import type { Codes } from '@/Scanning/Codes/useCodes';
import { useGunInField } from '@/Scanning/Gun/useGunInField';
import { packageLabelStyles, type Size } from '@/Scanning/Printing/packageLabelStyles';

export type PackageValues = { packageNumber: string; labelStyleIds: readonly Size[] };

const KEY = 'packageNumber';

const keepNumber = (number: string) => storage.set(KEY, number);

/** The number that comes next and the label styles of the last package, as this phone has kept them. */
export async function readPackageValues(): Promise<Partial<PackageValues>> {
  const packageNumber = await storage.get(KEY);
  return packageNumber === null ? {} : { packageNumber, labelStyleIds: await packageLabelStyles.read() };
}

/** Proposes the number after this one, and the same styles, for the next package. */
export async function keepPackageValues({ packageNumber, labelStyleIds }: PackageValues) {
  const next = String((Number(packageNumber) % 99999) + 1);
  await Promise.all([keepNumber(next), packageLabelStyles.write(labelStyleIds)]);
  return next;
}

/** The number of a package, as it is given and as it is changed later. */
export const packageNumberField = {
  name: 'packageNumber',
  label: '包号',
  placeholder: '请填写包号',
  required: true,
  rules: [{ pattern: /^(?=.{1,5}$)0*[1-9]\d*$/, message: '请输入正确的包号' }],
} as const;

type Host = { codes: Codes };

/** Rolls are scanned while the number is still open. Cut to its length, part of a code would look like one. */
function NumberField({ codes, ...input }: Input<string> & Host) {
  const field = useGunInField(codes, input.value ?? '', input.onChange);
  return <TextInputField {...input} {...field} keyboardType="number-pad" />;
}

export const packingForm = defineForm<PackageValues>()({
  name: '布匹打包',
  composeGpl: [fetchLabelStylesForPackageForm, props<Host>()],
  fields: [
    {
      ...packageNumberField,
      name: 'packageNumber',
      onChange: ({ value }) => void keepNumber(value),
      render: ({ input, getProps }) => <NumberField {...input} codes={getProps('codes')} />,
    },
    {
      name: 'labelStyleIds',
      label: '不干胶样式',
      placeholder: '请选择不干胶样式',
      required: '请选择不干胶',
      render: ({ input, getProps }) => (
        <StickerStyleField
          {...input}
          seletctType="multiple"
          search
          {...pagedOptions(getProps('labelStyles'), 'labelStyles', labelStyleOption, 'nameCont')}
        />
      ),
    },
  ],
});
