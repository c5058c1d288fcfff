import { useEffect, useRef } from 'react';
import { useForm } from '@/Forms/useForm';
import commonDraft from '@/Store/Drafts/commonDraft';
import type { Screen } from '@/Store/nav';
import store from '@/Store/store';
import type { NewProduct } from './newProduct';
import { newProductFields } from './newProductFields';

const notRestored = ['lowestQuantity', 'autoGenName'];
const restored = newProductFields.fields
  .map(({ name }) => name as keyof NewProduct)
  .filter((name) => !notRestored.includes(name));

/** What was left unfinished, for whatever product it was meant. */
function unfinished(): Partial<NewProduct> {
  const draft: Partial<NewProduct> = store.getState().commonDraft.payload?.createNewProduct ?? {};
  return Object.fromEntries(restored.flatMap((name) => (draft[name] == null ? [] : [[name, draft[name]]])));
}

const keep = (createNewProduct: Partial<NewProduct>) =>
  store.dispatch(commonDraft.commonDraftSuccess({ createNewProduct }));

export const forgetUnfinished = () => keep({});

/**
 * A form that begins with what was left unfinished, and is kept when the user leaves it, if it could be sent. What is
 * on its way to the server isn't there again, unless it was refused: who comes back early would send it twice.
 */
export function useUnfinishedProduct(navigation: Screen['navigation']) {
  const form = useForm<NewProduct>(unfinished());
  const isSent = useRef(false);

  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (!isSent.current && !form.validateFields().errors) keep(form.getFieldsValue());
      }),
    [],
  );

  async function sending<A>(request: Promise<A>) {
    isSent.current = true;
    forgetUnfinished();
    try {
      return await request;
    } catch (error) {
      isSent.current = false;
      keep(form.getFieldsValue());
      throw error;
    }
  }
  return { form, sending };
}
