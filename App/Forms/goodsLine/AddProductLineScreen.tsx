import { withData } from '@/Data/withData';
import { leave, paramsOf } from '@/Store/navigation';
import { createFormElement } from '../createFormElement';
import { FormScreen } from '../FormScreen';
import { useForm } from '../useForm';
import { useSubmit } from '../useSubmit';
import { goodsLineFields } from './goodsLineFields';
import type { GoodsValues } from './goodsLines';

/** Enters one line for the screen that asked for it, which also closes the form. */
export const AddProductLineScreen = withData([], function AddProductLineScreen({ route, navigation }) {
  const { onSubmit, warehouseId, samples } = paramsOf<'CreateTransferShipmentProduct'>(route);
  const form = useForm<GoodsValues>();
  const { submit } = useSubmit<GoodsValues, void>({
    form,
    // The user may have gone on when the answer comes.
    async send(values) {
      await onSubmit(values, { ...navigation, goBack: () => leave(route.key) });
    },
    leave: false,
  });
  const Fields = createFormElement(form, goodsLineFields);
  return (
    <FormScreen inHeader title="添加产品" submit={submit}>
      <Fields batchCategory={samples} warehouseId={warehouseId} />
    </FormScreen>
  );
});
