/*
 * Edits the number of a single plan. The form starts with the number from the route, and the
 * plan's id is taken from there as well, so nothing is fetched before the mutation.
 */
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { updateProduction } from '../../queries';

/**
 * Given as text, required is also the message shown when the number is missing or only blanks.
 */
const numberFields = defineForm<{ sn: string }>()({
  fields: [{ name: 'sn', label: '卡号', placeholder: '请输入卡号', required: '卡号不能为空' }],
});

/** Corrects the number on a plan's card. */
export const UpdateProductionSn = withData(
  [updateProduction],
  function UpdateProductionSn({ updateProduction, route }) {
    const { production } = paramsOf<'UpdateProductionSn'>(route);
    const form = useForm({ sn: production.sn });
    const sending = useSubmit({
      form,
      send: ({ sn }) => updateProduction({ variables: { input: { id: production.id, sn } } }),
      doubt: false,
      success: '修改成功',
    });
    return (
      <FormScreen
        title="编辑卡号"
        action="保存"
        busyTitle="更新卡号中..."
        fields={numberFields}
        {...sending}
      />
    );
  },
);
