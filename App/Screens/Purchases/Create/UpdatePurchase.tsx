/*
 * Edits the base information of an existing purchase with the form that `purchaseBaseForm`
 * describes. The fetched record is turned into form values, and on submit `form.changes` turns
 * them into the input by way of `baseInput`.
 */
import type { RawClothsReceptionQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { FormScreen } from '@/Forms/FormScreen';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { updateRawClothsReception } from '../changeQueries';
import { fetchRawClothsReception } from '../queries';
import { purchaseBaseForm } from './purchaseBaseForm';
import { baseInput } from './purchaseInput';
import { valuesOfPurchase } from './purchaseOfRecord';
import type { PurchaseValue } from './purchaseValue';

/** Changes the base information of a purchase. Its lines are changed on its page, one by one. */
export const UpdatePurchase = withData(
  [fetchRawClothsReception, updateRawClothsReception],
  function UpdatePurchase({ rawClothsReception: query, updateRawClothsReception, route }) {
    const { data } = paramsOf<'CreateRawClothReceptionPurchase'>(route);
    const purchase = query.rawClothsReception;
    // As long as there is no purchase, the falsy result is handed on and `valuesOfPurchase` is not
    // called.
    const form = useEditForm<PurchaseValue, RawClothsReceptionQuery>(
      query,
      ({ rawClothsReception }) => rawClothsReception && valuesOfPurchase(rawClothsReception),
    );
    const sending = useSubmit({
      form,
      // `data!` relies on the screen being opened for a purchase that exists; without its id there
      // is nothing to update.
      send: (values) =>
        updateRawClothsReception({
          variables: { input: { id: data!.id, ...form.changes(values, baseInput) } },
        }),
      success: '更新成功',
    });
    // A purchase with a payable counts as billed, which the fields learn through `host`.
    return (
      <FormScreen
        inHeader
        title="产品采购"
        fields={purchaseBaseForm}
        host={{ mode: 'edit', isBilled: !!purchase?.payable }}
        query={query}
        {...sending}
      >
        <FormProgressBar total={2} current={1} />
      </FormScreen>
    );
  },
);
