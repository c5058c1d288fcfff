import { DateField } from '@/Components/Dates/DateField';
import { SelectField } from '@/Components/Pickers/SelectField';
import { TextButton } from '@/Components/TextButton';
import { fetchPositionTypes } from '@/Data/enumQueries';
import type { EmployeePosition, EmployeeQuery } from '@/Data/generated/graphql';
import { roleText } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { plainOptions } from '@/Forms/queryOptions';
import { enumOptions, namedOption } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { opens, paramsOf } from '@/Store/navigation';
import { Fonts } from '@/Theme/Themes';
import { formatDate, toDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { mobileTyped } from '@/Utilities/numbers';
import { createEmployee, departments, fetchEmployeeById, simpleRoles, updateEmployee } from './queries';

type Employee = NonNullable<EmployeeQuery['employee']>;

type Values = {
  name: string;
  enName?: string;
  gender: { value: number; label: string };
  position: Choice;
  departmentId: Choice;
  roleId: Choice;
  mobile: string;
  email?: string;
  code?: string;
  birthday?: Date;
  confirmedAt?: Date;
};

const man = { value: 0, label: '男' };
const woman = { value: 1, label: '女' };

const roleOption = (role: NonNullable<Employee['role']>) => ({ value: role.id, label: roleText(role) });

const employeeFormDefinition = defineForm<Values>()({
  composeGpl: [simpleRoles, departments, fetchPositionTypes],
  layout: [
    ['name', 'enName', 'gender', 'position', 'departmentId', 'roleId', 'mobile', 'email', 'code'],
    ['birthday', 'confirmedAt'],
  ],
  fields: [
    { name: 'name', label: '姓名', required: true },
    { name: 'enName', label: '英文名' },
    { name: 'gender', label: '性别', type: 'buttons', options: [man, woman], initialValue: man },
    {
      name: 'position',
      label: '职位',
      required: true,
      type: 'choice',
      options: ({ getProps }) => enumOptions(getProps('positionTypes')),
    },
    {
      name: 'departmentId',
      label: '部门',
      required: true,
      type: 'choice',
      options: ({ getProps }) => {
        const list = getProps('departments');
        return plainOptions(list, list.departments?.map(namedOption));
      },
    },
    {
      name: 'roleId',
      label: '角色',
      placeholder: '请选择角色',
      required: true,
      render: ({ input, getProps }) => {
        const list = getProps('roles');
        const choose = (chosen: Pick<Values, 'roleId'>) => input.onChange(chosen.roleId);
        return (
          <SelectField
            {...input}
            {...plainOptions(list, list.roles?.map(roleOption))}
            onChange={(role) => role && input.onChange(role as Choice)}
            extraLabel={
              <TextButton
                title="创建角色"
                fontSize={Fonts.size.small}
                onPress={opens('CreateRole', { createCallBack: choose })}
              />
            }
          />
        );
      },
    },
    { name: 'mobile', label: '联系方式', required: true, type: 'phone', normalize: mobileTyped },
    { name: 'email', label: 'Email', placeholder: '请填写 Email' },
    { name: 'code', label: '代号' },
    {
      name: 'birthday',
      label: '出生日期',
      placeholder: '请选择出生日期',
      render: ({ input }) => (
        <DateField {...input} mode="date" minDate="1920-01-01" initialValue="1990-01-01" />
      ),
    },
    { name: 'confirmedAt', label: '入职时间', type: 'date' },
  ],
});

const valuesOf = ({ role, department, position, positionLabel, ...employee }: Employee) => ({
  name: employee.name,
  enName: employee.enName,
  mobile: employee.mobile,
  email: employee.email,
  code: employee.code,
  gender: employee.gender === 'female' ? woman : man,
  position: position && { value: position, label: typeToLabel(positionLabel) },
  departmentId: department && namedOption(department),
  roleId: role && roleOption(role),
  birthday: toDate(employee.birthday),
  confirmedAt: toDate(employee.confirmedAt),
});

const inputOf = ({
  position,
  departmentId,
  roleId,
  gender,
  birthday,
  confirmedAt,
  ...texts
}: Partial<Values>) => ({
  ...texts,
  gender: gender?.value,
  position: position?.value as EmployeePosition | undefined,
  departmentId: departmentId?.value,
  roleId: roleId?.value,
  birthday: formatDate(birthday) || null,
  confirmedAt: formatDate(confirmedAt) || null,
});

/** A new staff member, or the one in `employee`. */
export const CreateEmployee = withData(
  [createEmployee, updateEmployee, fetchEmployeeById],
  function CreateEmployee({ createEmployee, updateEmployee, employee: stored, route }) {
    const { employee, callback } = paramsOf<'CreateEmployee'>(route);
    const form = useEditForm<Values, EmployeeQuery>(
      !!employee && { employee, refetch: () => stored.ask({ id: employee.id }) },
      (held) => held.employee && valuesOf(held.employee),
    );

    /** Another role sees and does other things from the next start on. */
    const confirmRole = ({ name, roleId }: Values) => {
      const before = form.stored('roleId');
      if (!employee || roleId.value === before?.value) return true;
      return {
        title: '注意',
        message: `您确认要将 ${name} 的角色从 ${before?.label ?? ''} 修改为 ${roleId.label} 吗？ （ 注： 此操作不可撤销 ）`,
      };
    };

    const sending = useSubmit({
      form,
      check: confirmRole,
      send: async (values): Promise<unknown> =>
        employee
          ? updateEmployee({ variables: { input: { id: employee.id, ...form.changes(values, inputOf) } } })
          : createEmployee({ variables: { input: { ...inputOf(values), name: values.name } } }),
      success: employee ? '更新成功' : '创建成功',
      failure: employee && '更新失败',
      callback: () => callback?.(),
      marks: ({ name, mobile }) => [name, mobile],
    });

    return (
      <FormScreen
        title={employee ? '编辑员工' : '创建员工'}
        action={employee ? '更新' : '创建'}
        busyTitle={employee ? '更新中…' : '创建中…'}
        fields={employeeFormDefinition}
        inHeader
        {...sending}
      />
    );
  },
);
