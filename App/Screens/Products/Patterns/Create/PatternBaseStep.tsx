/*
 * Takes down the base data of a new pattern and turns its pictures into draft colourways. On the
 * way forward the old draft is cleared first; submitting then stores the colourways and the form's
 * values, and goes on to the preview if there are pictures or to the colourway step if there are
 * none. When the preview has opened it, it stores the form's values alone and returns there. The
 * later steps change the same colourways in the store, so each submit merges into them instead of
 * building them afresh.
 */
import { uuid } from 'expo';
import { useLayoutEffect, useRef } from 'react';
import { useAskBeforeBack } from '@/Components/useAskBeforeBack';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm } from '@/Forms/defineForm';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { FormScreen } from '@/Forms/FormScreen';
import { useDraftForm } from '@/Forms/useDraftForm';
import { useSubmit } from '@/Forms/useSubmit';
import factoryPatternFormDraft from '@/Store/Drafts/factoryPatternFormDraft';
import { navigate, paramsOf, returnTo } from '@/Store/navigation';
import { useAppDispatch } from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import { type DraftColourway, type PatternBase, readBase, useDraftColourways } from './patternDraft';

/**
 * The value answers whether the name is generated: true hides the name field, false shows it and
 * lets typedName pass the name on.
 */
export const autoType = [
  { label: '自动生成', value: true },
  { label: '手动输入', value: false },
];

const patternBaseFields = defineForm<PatternBase>()({
  fields: [
    {
      name: 'nameType',
      label: '名称类型',
      type: 'buttons',
      options: autoType,
      initialValue: autoType[0],
    },
    { name: 'name', label: '花型名称', showIf: ({ form }) => !form.getFieldValue('nameType')?.value },
    { name: 'storeMachineId', label: '机器号', type: 'digits' },
    { name: 'storeDetail', label: '存储路径' },
    { name: 'drafterId', label: '描稿人员', type: 'person' },
    { name: 'designerId', label: '设计人员', type: 'person' },
    { name: 'tags', label: '标签', type: 'tags', of: 'pattern' },
    { name: 'note', label: '备注' },
    { name: 'images', label: '多图花型图片', placeholder: '点击上传多图花型图片', type: 'pictures' },
  ],
});

type Pictures = NonNullable<PatternBase['images']>;

/**
 * Each new picture makes a colourway, numbered by its place or with the next free number, and takes it along when it goes.
 * The others stay as they have been named and changed since.
 */
function colourwaysWith(images: Pictures, before: Pictures, colourways: readonly DraftColourway[]) {
  // Pictures are matched by their uri and not as objects, so a copied entry still counts as the
  // same picture.
  const within = (pictures: Pictures) => (one: Pictures[number]) =>
    pictures.some(({ uri }) => uri === one.uri);
  const gone = before.filter((image) => !within(images)(image));
  // One lost picture is enough for its colourway to go. A colourway without pictures has none to
  // lose and stays.
  const kept = colourways.filter((colourway) => !colourway.images?.some(within(gone)));
  const taken = new Set(kept.map(({ color }) => color));
  const made = images.flatMap((image, index) => {
    // A picture from before has had its colourway already. If that was removed in the preview, it
    // must not come back here.
    if (within(before)(image)) return [];
    // Pictures a and b made 1 and 2, and 2 was then renamed. If c replaces a, the list is b, c: c
    // is in second place and gets 2, which the renaming has set free. Had 2 still been taken, c
    // would get 3.
    let number = index + 1;
    while (taken.has(String(number))) number += 1;
    taken.add(String(number));
    return { id: uuid.v4(), color: String(number), fileName: image.fileName, images: [image] };
  });
  // Keyed by id, as the draft holds its products. The ids are no plain integers, so the object
  // keeps the order: first those that stayed, then the new ones.
  return Object.fromEntries([...kept, ...made].map((colourway) => [colourway.id, colourway]));
}

/** The first step of a new pattern, which always begins empty. The preview opens it once more to edit. */
export const PatternBaseStep = withData([], function PatternBaseStep({ route }) {
  const params = paramsOf<'index'>(route);
  const isEdit = !!params.goBackAfterSubmit;
  const dispatch = useAppDispatch();
  // Clears before the first paint, and once for each mount. When editing, the draft is the very
  // thing to be changed and has to stay.
  useLayoutEffect(() => {
    if (!isEdit) dispatch(factoryPatternFormDraft.factoryPatternFormClearDraft());
  }, []);

  const form = useDraftForm<PatternBase>({ read: readBase });
  const colourways = Object.values(useDraftColourways());
  /** The pictures that have made their colourways. */
  const pictures = useRef<Pictures>([]);
  const { submit } = useSubmit<PatternBase, void>({
    form,
    send: (values) => {
      if (!isEdit) {
        const { images = [] } = values;
        const products = colourwaysWith(images, pictures.current, colourways);
        dispatch(factoryPatternFormDraft.factoryPatternFormSaveProducts(products));
        // Remembered for the next submit: without it, coming back and submitting again would make
        // a second colourway for each picture.
        pictures.current = images;
      }
      dispatch(factoryPatternFormDraft.factoryPatternFormValuesDraft(values));
    },
    leave: () => {
      const hasColourways = !!form.getFieldValue('images')?.length;
      if (isEdit) returnTo('result');
      else navigate(hasColourways ? 'result' : 'product', { ...params, skipAddProduct: hasColourways });
    },
  });

  // The next pattern begins empty: one step back too many would cost all colours with their pictures.
  useAskBeforeBack(!isEdit && colourways.length > 0, () =>
    dialog.confirm({ title: '请确认', message: '确认放弃创建花型吗？', confirm: '确定' }),
  );

  const Fields = createFormElement(form, patternBaseFields);
  return (
    <FormScreen inHeader title="创建花型" action={isEdit ? '保存' : '下一步'} submit={submit}>
      <FormProgressBar total={2} current={1} />
      <Fields />
    </FormScreen>
  );
});
