import { useEffect, useRef, useState } from 'react';
import type { Form } from '@/Forms/form';
import { useForm } from '@/Forms/useForm';
import commonDraft from '@/Store/Drafts/commonDraft';
import type { Screen } from '@/Store/nav';
import store, { useAppSelector } from '@/Store/store';
import type { NewProduct } from './newProduct';
import { newProductFields } from './newProductFields';

const notRestored = ['lowestQuantity', 'autoGenName'];
const restored = [...newProductFields.fields.map(({ name }) => name), 'read'].filter(
  (name) => !notRestored.includes(name),
) as (keyof NewProduct)[];

const kept = (): Partial<NewProduct> => store.getState().commonDraft.payload?.createNewProduct ?? {};

/** What was left unfinished, for whatever product it was meant. */
function unfinished(): Partial<NewProduct> {
  const draft = kept();
  return Object.fromEntries(restored.flatMap((name) => (draft[name] == null ? [] : [[name, draft[name]]])));
}

const keep = (createNewProduct: Partial<NewProduct>) =>
  store.dispatch(commonDraft.commonDraftSuccess({ createNewProduct }));

export const forgetUnfinished = () => keep({});

/** What the form fills in by itself is no draft yet. */
function keepChanges(form: Form<NewProduct>, isUnfinished: () => boolean) {
  let isTouched = false;
  form.onFieldsChange = (_, typed) => {
    isTouched ||= typed;
    if (isTouched && isUnfinished()) keep(form.getFieldsValue());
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
  const form = useForm<NewProduct>(unfinished());
  const isSent = useRef(false);
  const [before] = useState(kept);
  const isBegun = useAppSelector(
    ({ commonDraft }) => Object.keys(commonDraft.payload?.createNewProduct ?? {}).length > 0,
  );

  useEffect(() => {
    const stopKeeping = keepChanges(form, () => !isSent.current);
    const stopListening = navigation.addListener('beforeRemove', () => {
      if (!isSent.current) keep(form.validateFields().errors ? before : form.getFieldsValue());
    });
    return () => {
      stopListening();
      // A late answer must not bring back a draft that was cleared.
      stopKeeping();
    };
  }, []);

  async function whileSending<A>(values: NewProduct, request: Promise<A>) {
    isSent.current = true;
    // A further colour of a product is sent without what the draft tells of another one.
    const others = Object.entries(before).filter(([name]) => opened && !(name in values));
    keep(Object.fromEntries(others));
    try {
      return await request;
    } catch (error) {
      isSent.current = false;
      keep(form.getFieldsValue());
      throw error;
    }
  }
  return { form, isBegun, whileSending };
}
