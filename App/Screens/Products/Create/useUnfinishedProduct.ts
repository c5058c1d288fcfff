import { useEffect, useRef, useState } from 'react';
import type { Form } from '@/Forms/form';
import { useForm } from '@/Forms/useForm';
import commonDraft from '@/Store/Drafts/commonDraft';
import type { Screen } from '@/Store/nav';
import store, { type RootState, useAppSelector } from '@/Store/store';
import type { NewProduct } from './newProduct';
import { newProductFields } from './newProductFields';

const notRestored = ['lowestQuantity', 'autoGenName'];
const restored = [...newProductFields.fields.map(({ name }) => name), 'read'].filter(
  (name) => !notRestored.includes(name),
) as (keyof NewProduct)[];

/** The colours, prices and pictures that were begun for a new product are none of another one that gets a further colour. */
const placeOf = (opened?: string) => (opened ? 'createProductVariants' : 'createNewProduct');

/** `of` names the product that gets the colours. */
type Draft = Partial<NewProduct> & { of?: string };

const draftIn = ({ commonDraft }: RootState, opened?: string): Draft =>
  commonDraft.payload?.[placeOf(opened)] ?? {};

function keptIn(state: RootState, opened?: string): Partial<NewProduct> {
  const { of, ...draft } = draftIn(state, opened);
  return of === opened ? draft : {};
}

/** What was left unfinished. */
function unfinished(opened?: string): Partial<NewProduct> {
  const draft = keptIn(store.getState(), opened);
  return Object.fromEntries(restored.flatMap((name) => (draft[name] == null ? [] : [[name, draft[name]]])));
}

const put = (draft: Draft, opened?: string) =>
  store.dispatch(commonDraft.commonDraftSuccess({ [placeOf(opened)]: draft }));

const keep = (draft: Partial<NewProduct>, opened?: string) => put({ ...draft, of: opened }, opened);

export const forgetUnfinished = (opened?: string) => keep({}, opened);

/** What the form fills in by itself is no draft yet. */
function keepChanges(form: Form<NewProduct>, opened: string | undefined, isUnfinished: () => boolean) {
  let isTouched = false;
  form.onFieldsChange = (_, typed) => {
    isTouched ||= typed;
    if (isTouched && isUnfinished()) keep(form.getFieldsValue(), opened);
  };
  return () => {
    form.onFieldsChange = undefined;
  };
}

/**
 * A form that begins with what was left unfinished, for a new product or for the one that it was `opened` for. Every change is
 * kept, as the phone may end the app during a call. Who leaves the form finds it again if it could be sent, else what was there
 * before. What is on its way to the server isn't there again, unless it was refused: who comes back early would send it twice.
 */
export function useUnfinishedProduct(navigation: Screen['navigation'], opened?: string) {
  const form = useForm<NewProduct>(unfinished(opened));
  const isSent = useRef(false);
  const [before] = useState(() => draftIn(store.getState(), opened));
  const isBegun = useAppSelector((state) => Object.keys(keptIn(state, opened)).length > 0);

  useEffect(() => {
    const stopKeeping = keepChanges(form, opened, () => !isSent.current);
    const stopListening = navigation.addListener('beforeRemove', () => {
      if (isSent.current) return;
      if (form.validateFields().errors) put(before, opened);
      else keep(form.getFieldsValue(), opened);
    });
    return () => {
      stopListening();
      // A late answer must not bring back a draft that was cleared.
      stopKeeping();
    };
  }, []);

  async function whileSending<A>(request: Promise<A>) {
    isSent.current = true;
    forgetUnfinished(opened);
    try {
      return await request;
    } catch (error) {
      isSent.current = false;
      keep(form.getFieldsValue(), opened);
      throw error;
    }
  }
  return { form, isBegun, whileSending };
}
