import { useState } from 'react';
import { TextDialog } from '@/Components/Inputs/TextDialog';
import { MemberSelectModal } from '@/Components/Members/MemberSelectModal';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import type { ProductionFragment, UpdateProcedureInput } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { groupedPeople } from '@/Forms/queryOptions';
import type { Action, useActions } from '@/Forms/records/useActions';
import { useStaffChoice } from '@/Forms/records/useStaffChoice';
import { getLongitudeAndLatitude } from '@/Platform/position';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { formatDate } from '@/Utilities/dates';
import { getErrorMessage } from '@/Utilities/errors';
import { alertPermission } from '@/Utilities/phonePermissions';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { deleteAllDyeVatProgresses, fetchStepsByNow, passProduction, updateProcedure } from './queries';

export type PlanStep = ProductionFragment['procedures'][number];

type Note = 'productionRequirement' | 'procedureProblem';

const noteTitles: Record<Note, string> = {
  productionRequirement: '生产要求',
  procedureProblem: '工艺问题',
};

type Around = {
  plan: ProductionFragment | null | undefined;
  /** From `usePlanActions`. */
  act: ReturnType<typeof useActions>['act'];
  finished: () => Action | undefined;
  /** On some pages nobody takes a plan on without telling where he is. */
  placeNeeded: { complete: boolean; pass: boolean };
};

const noPlace = '请注意操作合规，您可于系统设置中打开APP获取定位权限后再切换工序进度';

async function placeOfWork(isNeeded: boolean) {
  try {
    const [longitude, latitude] = await getLongitudeAndLatitude();
    return { longitude, latitude };
  } catch (error) {
    if (!isNeeded) return null;
    alertPermission(noPlace);
    throw new Error(`获取定位失败：${getErrorMessage(error)}`);
  }
}

/**
 * What is done to the steps of work of one plan. The page draws `windows`.
 *
 *     const { complete, pass, windows } = useSteps({ plan, act, finished, placeNeeded });
 */
export function useSteps({ plan, act, finished, placeNeeded }: Around) {
  const change = useData(
    [
      updateProcedure,
      passProduction,
      deleteAllDyeVatProgresses,
      fetchStepsByNow,
      fetchCurrentStaffSimple,
      factoriesGrouped,
    ],
    {},
  );
  const { chooseStaff, staffPicker } = useStaffChoice();
  const [note, setNote] = useState<{ step: PlanStep; about: Note }>();
  const [moved, setMoved] = useState<PlanStep>();
  const factories = groupedPeople(change.factoriesGrouped, 'factoriesGrouped');

  const update = (input: UpdateProcedureInput) => change.updateProcedure({ variables: { input } });
  /** A plan may have some of its type's steps only, and in any order: it is done once none is left. */
  const afterStep = useNewest(() =>
    plan?.procedures.every(({ status }) => status === 'completed') ? finished() : undefined,
  );

  const stepsByNow = async () => (await change.stepsByNow.ask({ id: plan!.id })).production;

  /** A colleague may have taken the step on, or back, since it was drawn. Gives the step that is open by now. */
  async function checkStep({ id, status, procedureType: { name } }: PlanStep) {
    const production = await stepsByNow();
    const wasDone = status === 'completed';
    const isDone = production?.procedures.find((step) => step.id === id)?.status === 'completed';
    if (isDone !== wasDone) throw new Error(`工序 ${name} 已${isDone ? '完成' : '撤销'}，请查看最新进度`);
    return production?.currentProcedure?.id;
  }

  /**
   * Two who pass at the same moment have both seen the same step open, and the server has completed one for each. Whoever came
   * second takes back the one that he never meant.
   */
  async function undoDouble(meant: PlanStep) {
    const me = change.currentStaffSimple.viewer?.id;
    const now = await stepsByNow();
    const byMe = now?.procedures.find(
      ({ id, status, completer }) =>
        status === 'completed' &&
        completer?.id === me &&
        plan!.procedures.some((step) => step.id === id && step.status !== 'completed'),
    );
    const other = now?.procedures.find(({ id }) => id === meant.id)?.completer;
    if (!byMe || !other || other.id === me) return;
    await update({ id: byMe.id, status: 'pending' });
    throw new Error(`工序 ${meant.procedureType.name} 已由${other.name}完成，请查看最新进度`);
  }

  const complete = (step: PlanStep) =>
    act({
      question: {
        title: '完成工序',
        message: `您确认要完成工序 ${step.procedureType.name} 吗？`,
        confirm: '确认',
      },
      send: async () =>
        update({ id: step.id, status: 'completed', trace: await placeOfWork(placeNeeded.complete) }),
      success: '完成工序成功！',
      next: afterStep,
    });

  /** Leads on from the step that is open: the server completes whichever is by then. */
  function pass() {
    const [step, following] = plan!.procedures.filter(({ status }) => status !== 'completed');
    if (!step) return Toast.fail('当前已是最后一道工序！');
    return act({
      question: {
        title: '切换工序',
        message: following
          ? `您确认要切换工序至${following.procedureType.name}吗？`
          : '您确定要完成最后一道工序吗',
        confirm: '确认切换',
      },
      send: async () => {
        const trace = await placeOfWork(placeNeeded.pass);
        if ((await checkStep(step)) !== step.id) throw new Error('工序进度已有变化，请查看最新进度');
        await change.passProduction({ variables: { input: { id: plan!.id, trace } } });
        return undoDouble(step);
      },
      success: '切换工序成功！',
      next: afterStep,
    });
  }

  /** What was recorded of it goes, too: of no step that was taken back already and is worked at again. */
  const reopen = (step: PlanStep) =>
    act({
      question: { title: '撤销', message: '您确认要将该工序完成状态撤销吗？', confirm: '确认' },
      send: async () => {
        await checkStep(step);
        await change.deleteAllDyeVatProgresses({ variables: { input: { procedureId: step.id } } });
        return update({ id: step.id, status: 'pending' });
      },
      success: '撤销成功',
    });

  async function assign({ id, assignees }: PlanStep) {
    const assigneeIds = await chooseStaff({ title: '批量分配', chosen: assignees });
    if (!assigneeIds) return;
    if (!assigneeIds.length) return Toast.fail('请至少选择一位分配人');
    return act({ send: () => update({ id, assigneeIds }), success: '分配计划成功' });
  }

  const setDay = ({ id }: PlanStep, day: Date) =>
    act({
      send: () => update({ id, expectCompletedAt: formatDate(day) }),
      success: '设置工序要求完成时间成功',
    });

  /** What the step says by now: a colleague may have written something since. */
  const noted = note && plan?.procedures.find(({ id }) => id === note.step.id)?.[note.about];
  const save = (text: string) => {
    const { step, about } = note!;
    if (!text.trim() || text === noted) return setNote(undefined);
    return act({
      send: async () => {
        await update({ id: step.id, [about]: text.trim() });
        setNote(undefined);
      },
    });
  };

  const windows = (
    <>
      {staffPicker}
      {note && (
        <TextDialog
          title={noteTitles[note.about]}
          placeholder={`请填写${noteTitles[note.about]}`}
          initialText={noted}
          onSave={save}
          onClose={() => setNote(undefined)}
        />
      )}
      {moved && (
        <MemberSelectModal
          modalVisible
          title="修改工厂"
          {...factories}
          onRetry={factories.onOpen}
          itemClick={(factoryId) =>
            act({
              send: async () => {
                await update({ id: moved.id, factoryId });
                setMoved(undefined);
              },
            })
          }
          onCancel={() => setMoved(undefined)}
        />
      )}
    </>
  );
  return {
    complete,
    pass,
    /** Without a place the open step can still be completed by itself. */
    passNeedsPlace: placeNeeded.pass && !placeNeeded.complete,
    reopen,
    assign,
    setDay,
    write: (step: PlanStep, about: Note) => setNote({ step, about }),
    moveTo: (step: PlanStep) => {
      factories.search();
      factories.onOpen();
      setMoved(step);
    },
    windows,
  };
}

export type StepActions = ReturnType<typeof useSteps>;
