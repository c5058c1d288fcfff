import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { namedOption } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { createRole } from './queries';

type Values = { name: string };

const roleFields = defineForm<Values>()({ fields: [{ name: 'name', label: '名字', required: true }] });

/** A role that may do nothing yet. */
export const CreateRole = withData([createRole], function CreateRole({ createRole, route }) {
  const form = useForm<Values>();
  const sending = useSubmit({
    form,
    send: async ({ name }) => {
      const answer = await createRole({ variables: { input: { name, menu: [], appMenu: [] } } });
      const { role } = answer.createRole;
      if (!role) throw new Error('服务器没有返回新建的角色');
      return role;
    },
    success: '创建成功',
    callback: (role) => paramsOf<'CreateRole'>(route).createCallBack?.({ roleId: namedOption(role) }),
    marks: ({ name }) => [name],
  });
  return <FormScreen title="创建角色" action="保存" busyTitle="保存中..." fields={roleFields} {...sending} />;
});
