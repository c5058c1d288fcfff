/*
 * Creates a type of production and then its first step from a single form. The two mutations
 * depend on each other: the step needs the id that the first one returns, so they run strictly in
 * that order. Since the second can fail after the first has gone through, the first runs through
 * the form's step helper, which keeps a repeated submit from making the type twice.
 */
import type { PassMode } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pagedOptions } from '@/Forms/queryOptions';
import { namedOption, valuesIn } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchProductionCategories } from '../../queries';
import { createProcedureType, createProductionType, fetchProcedureKinds } from '../queries';

type Values = {
  name: string;
  categoryId?: Choice;
  procedureKindId: Choice;
  passMode: Choice;
  /**
   * Present only for the custom pass mode, as the field is hidden otherwise.
   */
  passerIds?: readonly Choice[];
};

const passModes: readonly Choice[] = [
  { label: '所有人', value: 'all' },
  { label: '指定操作人', value: 'custom' },
];

const typeFields = defineForm<Values>()({
  composeGpl: [fetchProductionCategories, fetchProcedureKinds],
  layout: [['name', 'categoryId', 'procedureKindId', 'passMode', 'passerIds']],
  fields: [
    { name: 'name', label: '生产类型名称', required: true },
    {
      name: 'categoryId',
      label: '生产分类',
      type: 'choice',
      // Until the categories have arrived the optional chain leaves the options undefined instead
      // of an empty list.
      options: ({ getProps }) =>
        getProps('productionCategories').productionCategories?.nodes.map(namedOption),
    },
    {
      name: 'procedureKindId',
      label: '生产工序',
      placeholder: '请填写生产工序',
      required: true,
      type: 'choice',
      options: ({ getProps }) =>
        pagedOptions(getProps('procedureKinds'), 'procedureKinds', namedOption, 'pyNameCont'),
    },
    { name: 'passMode', label: '工序切换模式', required: true, type: 'buttons', options: passModes },
    {
      name: 'passerIds',
      label: '切换工序操作人',
      required: true,
      type: 'people',
      // Required counts only while the field shows: with 'all' the form can be sent without anyone
      // named, with 'custom' it can't.
      showIf: ({ form }) => form.getFieldValue('passMode')?.value === 'custom',
    },
  ],
});

/** A kind of production with its first step. */
export const CreateProductionType = withData(
  [createProductionType, createProcedureType],
  function CreateProductionType({ createProductionType, createProcedureType }) {
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      send: async ({ name, categoryId, procedureKindId, passMode, passerIds }, step) => {
        const type = await step(
          '生产类型',
          createProductionType,
          { input: { name, categoryId: categoryId?.value } },
          (_, { input }) => {
            // The type exists by now and this form can't rename it, so the user is asked to
            // restore the name and category before sending again.
            throw new Error(`生产类型 ${input.name} 已经创建，名称和分类不能再修改，请改回后提交`);
          },
        );
        // Runs on each try that gets past the type, as it isn't wrapped in step. An empty choice
        // of people is sent as undefined, not as an empty list.
        await createProcedureType({
          variables: {
            input: {
              productionTypeId: type.createProductionType.productionType!.id,
              procedureKindId: procedureKindId.value,
              passMode: passMode.value as PassMode,
              passerIds: passerIds?.length ? valuesIn(passerIds) : undefined,
            },
          },
        });
      },
      success: '更新成功',
    });
    return <FormScreen title="创建生产类型" action="保存" fields={typeFields} {...sending} />;
  },
);
