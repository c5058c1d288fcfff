import { useState } from 'react';
import { useNewest } from '@/Utilities/useNewest';
import type { Form } from '../form';
import type { LineValues } from './ProductLine';

/** The goods among which a line chooses: patterns of the chosen product, and what was created for it meanwhile. */
export function useLineGoods(form: Form<any>) {
  // The next line has a form of its own, and nothing chosen yet.
  const [selected, setSelected] = useState<{ form: Form<any>; product?: string }>();
  const selectedProduct = selected?.form === form ? selected.product : undefined;
  const selectProduct = useNewest((product: string | undefined) => setSelected({ form, product }));

  /** Called by the screen that has created a record for this line. */
  const createNewProduct = ({ product, ...goods }: Partial<LineValues>) => {
    if (product) form.choose('product', product);
    // The unit and the price of the new goods come along, and not those of the cloth that was chosen before.
    for (const [name, chosen] of Object.entries(goods)) form.choose(name, chosen);
  };
  return { selectedProduct, selectProduct, createNewProduct };
}
