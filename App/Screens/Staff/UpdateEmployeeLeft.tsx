/*
 * Draws the form that marks one employee as having left and names who takes over. On submit, the
 * check looks at the form's values together with the employee from the route and the viewer from
 * the current staff query. It refuses, asks for confirmation or lets the values through to the
 * mutation. After a success the form goes away along with the employee's detail.
 */
import { DarkNoticeBar } from '@/Components/Display/DarkNoticeBar';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { isOwn } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { stillLoading } from '@/Forms/stillLoading';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { leave, paramsOf } from '@/Store/navigation';
import { updateEmployeeLeft } from './queries';

type Values = { handoverId?: Choice; note?: string };

const leavingFields = defineForm<Values>()({
  fields: [
    { name: 'handoverId', label: '工作交接人', type: 'person' },
    { name: 'note', label: '原因', type: 'note' },
  ],
});

const notice =
  '工作交接人自动获取离职人的所有 订单、生产计划、出仓单、客户、工厂等权限，请注意提前安排工作事项。';

/** A staff member leaves the company, and somebody takes over. */
export const UpdateEmployeeLeft = withData(
  [updateEmployeeLeft, fetchCurrentStaffSimple],
  function UpdateEmployeeLeft({ updateEmployeeLeft, currentStaffSimple, route }) {
    const { employee } = paramsOf<'UpdateEmployeeLeft'>(route);
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      check: ({ handoverId }) => {
        // All that was theirs would stay with somebody who is gone.
        if (handoverId?.value === employee.id)
          return { at: 'handoverId', message: '工作交接人不能是离职的员工本人' };
        const { viewer } = currentStaffSimple;
        // Without the viewer it can't be told whether somebody is marking himself, so the check
        // ends here before a question is built.
        if (!viewer) return stillLoading(currentStaffSimple);
        const message = [
          isOwn(viewer, employee) && '您正在将自己标记为离职，提交后将无法再登录。',
          // Nobody can be named for all of it later.
          !handoverId && '没有选择工作交接人，离职人的订单、客户等将无人负责，以后只能逐个移交。',
        ]
          .filter(Boolean)
          .join('\n');
        // Both warnings can apply at once: who marks himself and names nobody reads two lines in
        // one dialog. With neither, undefined lets the values be sent without a question.
        return message ? { title: '请确认', message, confirm: '确认离职', danger: true } : undefined;
      },
      send: ({ handoverId, note }) => {
        // An empty note goes out as undefined, so the field is left out of the input.
        const handover = { handoverId: handoverId?.value, handoverNote: note || undefined };
        return updateEmployeeLeft({
          variables: { input: { id: employee.id, ...handover } },
        });
      },
      success: '离职成功',
      // Together with the detail of who has left.
      leave: () => leave(route.key, 1),
      busy: '提交中...',
    });
    return (
      <FormScreen title="标记离职" fields={leavingFields} inHeader {...sending}>
        <DarkNoticeBar content={notice} />
      </FormScreen>
    );
  },
);
