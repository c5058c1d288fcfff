/*
 * Fills in one form through the screen and checks that the saved request holds what the inputs
 * showed. `definition` draws eight fields, each with its own `render`, and `EveryField` turns
 * their values into the items of `saveOptionalValues`. The test enters the fields in turn, sends
 * once, then compares the variables in `hooks.log` with what was entered, and the body that
 * `fetch` got with a single `FormData`.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { ScrollView, TextInput } from 'react-native';
import { Button } from '@/Components/Button';
import { DateField } from '@/Components/Dates/DateField';
import { ModalInputField } from '@/Components/Inputs/ModalInputField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { TypedInput } from '@/Components/Inputs/TypedInput';
import type { SelectOption } from '@/Components/Pickers/options';
import { ProductCategoryField } from '@/Components/Pickers/ProductCategoryField';
import type { ChosenCategory } from '@/Components/Pickers/ProductCategoryPicker';
import { SearchSelectField } from '@/Components/Pickers/SearchSelectField';
import { ImagePickerField } from '@/Components/Pictures/ImagePickerField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { CascadePickerField } from '@/Components/Sheets/CascadePickerField';
import { saveOptionalValues } from '@/Data/recordQueries';
import { Upload } from '@/Data/Upload';
import { withData } from '@/Data/withData';
import { company, hooks, openScreen, reports, tap, type } from '@/Shell/testing';
import { sendsHere } from '@/Store/press';
import { formatDate } from '@/Utilities/dates';
import { createFormElement } from './createFormElement';
import { defineForm } from './defineForm';
import { useForm } from './useForm';
import { useSubmit } from './useSubmit';

const { choose }: typeof import('../../__mocks__/expo-image-picker') = require('expo-image-picker');

type Values = {
  price: string;
  tags: readonly SelectOption[];
  due: Date;
  grade: string;
  region: readonly string[];
  category?: ChosenCategory;
  width: string;
  photos: PictureEntry[];
};

/**
 * Value and label are the same text, so what is tapped on the screen can be looked for unchanged
 * in the request.
 */
const leaf = (name: string) => ({ value: name, label: name });
const regions = [
  { ...leaf('浙江省'), children: [leaf('杭州市'), leaf('绍兴市')] },
  { ...leaf('江苏省'), children: [leaf('南京市'), leaf('苏州市')] },
];
/**
 * Here the children lie under `data`, while those of `regions` lie on the place itself.
 */
const categories = [{ ...leaf('面料'), data: { children: [leaf('呢绒')] } }];

const definition = defineForm<Values, { category?: unknown }>()({
  fields: [
    {
      name: 'price',
      label: '单价',
      render: ({ input }) => <TextInputField {...input} keyboardType="numeric" />,
    },
    {
      name: 'tags',
      label: '标签',
      render: ({ input }) => (
        <SearchSelectField {...input} optionsData={['加急', '定织', '样布'].map(leaf)} />
      ),
    },
    {
      name: 'due',
      label: '交期',
      // Months count from 0, so this is 9 March 2026. The fixed start is what makes a tap on 12日
      // give 2026-03-12 on whatever day the test runs.
      render: ({ input }) => <DateField {...input} initialValue={new Date(2026, 2, 9)} />,
    },
    {
      name: 'grade',
      placeholder: '请选择等级',
      render: ({ input }) => <TypedInput {...input} type="picker" pickerValue={['一等品', '二等品']} />,
    },
    {
      name: 'region',
      label: '地区',
      render: ({ input }) => <CascadePickerField {...input} data={regions} />,
    },
    {
      name: 'category',
      label: '分类',
      // `getState('category')` reads the form's own note, apart from the value of the same name.
      // Once `dataRefetch` has set it, the options are the one leaf 呢绒 instead of the tree.
      render: ({ input, getState, setState }) => (
        <ProductCategoryField
          {...input}
          optionsData={getState('category') ? [leaf('呢绒')] : categories}
          dataRefetch={(category) => setState({ category })}
        />
      ),
    },
    {
      name: 'width',
      label: '门幅',
      render: ({ input }) => (
        <ModalInputField
          {...input}
          inner={({ value, setValue }) => (
            <TextInput aria-label="厘米" value={value} onChangeText={setValue} />
          )}
        />
      ),
    },
    {
      name: 'photos',
      label: '图片',
      render: ({ input }) => <ImagePickerField {...input} mainImage />,
    },
  ],
});

const EveryField = withData([saveOptionalValues], function EveryField({ saveOptionalValues, route }) {
  const form = useForm<Values>();
  const Fields = createFormElement(form, definition);
  const { submit } = useSubmit({
    form,
    // Eight values become nine items, as the photos give both their files and the place of the
    // cover. That place counts from 0 and is -1 when no photo is the cover. A category without a
    // `type`, or none, goes as an empty list.
    send: ({ price, tags, due, grade, region, category, width, photos }: Values) =>
      saveOptionalValues({
        variables: {
          input: {
            valueableType: 'Order',
            valueableId: route.params!.id!,
            items: [
              { name: 'price', value: price },
              { name: 'tags', values: tags.map(({ label }) => label) },
              { name: 'due', value: formatDate(due) },
              { name: 'grade', value: grade },
              { name: 'region', values: [...region] },
              {
                name: 'category',
                values: category && 'type' in category ? [category.prefixLabel, category.label] : [],
              },
              { name: 'width', value: width },
              { name: 'photos', files: photos.map(({ uri, fileName }) => new Upload(uri!, fileName)) },
              { name: 'cover', value: String(photos.findIndex(({ isCover }) => isCover)) },
            ],
          },
        },
      }),
    success: '保存成功',
  });
  return (
    <ScrollView>
      <Fields />
      <Button title="保存表单" onPress={sendsHere(submit)} />
    </ScrollView>
  );
});

test('what the screen shows is what is sent, with the photos in the same request', async () => {
  const { id } = company.create('Order', {});
  await openScreen('EveryField', { id }, { EveryField: { getComponent: () => EveryField } });

  // One more than 100 million is refused: the report appears and the field keeps 12.5, which is
  // also the price expected in the request.
  await type('单价', '12.5');
  await type('单价', '100000001');
  expect(reports).toEqual(['error 输入的单价不能超过 1 亿']);
  expect(screen.getByLabelText('单价').props.value).toBe('12.5');

  await tap('标签');
  await tap('加急');
  await tap('样布');
  await tap('完成');
  await tap('加急/样布');
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(2);
  await tap('完成');

  await tap('交期');
  await tap('12日');
  await tap('确定');
  await screen.findByText('2026-03-12');

  await tap('请选择等级');
  await tap('二等品');
  await tap('完成');

  await tap('地区');
  await tap('江苏省');
  await tap('苏州市');
  await tap('确定');
  await screen.findByText('江苏省苏州市');

  // 羊羔绒 is in none of the options, so it is created under 面料: the two arrive as `label` and
  // `prefixLabel`.
  await tap('分类');
  await tap('面料');
  await type('请输入分类', '羊羔绒');
  await tap('创建');

  await tap('门幅');
  await type('厘米', '150');
  await tap('保存');

  // Three photos are chosen and the first is deleted, which leaves 反面 and 布边. The wait matters:
  // before the third is gone, number 2 could still be 反面, and the wrong photo would become the
  // cover.
  choose('正面', '反面', '布边');
  await tap('添加主图');
  await tap('从照片图库中选择...');
  await tap('删除图片 1');
  await tap('确定');
  await waitFor(() => expect(screen.queryByLabelText('查看图片 3')).toBeNull());
  await tap('查看图片 2');
  await tap('设为主图');

  for (const text of ['加急/样布', '二等品', '羊羔绒', '150'])
    expect(screen.getByText(text)).toBeOnTheScreen();
  expect(screen.getByLabelText('查看图片 2，主图')).toBeOnTheScreen();

  // Spying starts only now, so that requests made while opening and filling in the screen don't
  // count.
  const sent = jest.spyOn(globalThis, 'fetch');
  await tap('保存表单');
  await waitFor(() => expect(reports.at(-1)).toBe('success 保存成功'));
  // Reads of `data:` URLs aren't requests to a server. What is left has to be one call with a
  // `FormData` body, so photos sent separately would fail here.
  const requests = sent.mock.calls.filter(([url]) => !(url as string).startsWith('data:'));
  expect(requests.map(([, request]) => request?.body)).toEqual([expect.any(FormData)]);

  const { items } = hooks.log.at(-1)!.variables.input;
  const photos: File[] = items.find(({ files }: { files?: File[] }) => files).files;
  // The list below compares `photos` with itself, so their contents and order are checked here, by
  // their text.
  expect(await Promise.all(photos.map((photo) => photo.text()))).toEqual(['反面', '布边']);
  expect(items).toEqual([
    { name: 'price', value: '12.5' },
    { name: 'tags', values: ['加急', '样布'] },
    { name: 'due', value: '2026-03-12' },
    { name: 'grade', value: '二等品' },
    { name: 'region', values: ['江苏省', '苏州市'] },
    { name: 'category', values: ['面料', '羊羔绒'] },
    { name: 'width', value: '150' },
    { name: 'photos', files: photos },
    { name: 'cover', value: '1' },
  ]);
});
