/*
 * Keeps whether the panel of steps is open and which steps are ticked, and sends what is changed
 * there. A change of one step goes out through setSubStatus; an allocation first asks for staff
 * and then covers all ticked steps. Both use the same mutation, which takes a list, but photos go
 * out as attachments. The staff picker is handed to the panel as a child, to be drawn inside its
 * window.
 */
import { useState } from 'react';
import { Button } from '@/Components/Button';
import type { SubStatusHistoryFragment } from '@/Data/generated/graphql';
import { createAttachment } from '@/Data/recordQueries';
import { Upload } from '@/Data/Upload';
import { props, withData } from '@/Data/withData';
import { traceOfHere } from '@/Forms/records/traceOfHere';
import { useStaffChoice } from '@/Forms/records/useStaffChoice';
import { useSubmit } from '@/Forms/useSubmit';
import { updateSubStatusHistories } from '../queries';
import { ProcedurePanel } from './ProcedurePanel';
import type { SetSubStatus } from './ProcedureStep';

type Props = { steps: readonly SubStatusHistoryFragment[] };

/** The button that opens the steps of work in the order's present status, and what changes them. */
export const Procedures = withData(
  [updateSubStatusHistories, createAttachment, props<Props>()],
  function Procedures({ steps, updateSubStatusHistories, createAttachment }) {
    const [open, setOpen] = useState(false);
    const [values, setValues] = useState<readonly string[]>([]);
    const { chooseStaff, staffPicker } = useStaffChoice();

    const setSubStatus: SetSubStatus = async (id, change) => {
      if (change instanceof Upload) {
        // Tells which record the file hangs on, and under which of its fields.
        const place = { attachableType: 'SubStatusHistory', attachableId: id, attribute: 'images' };
        return createAttachment({ variables: { input: { file: change, ...place } } });
      }
      // Only a completion waits for a trace; other changes go out at once with null. If
      // traceOfHere fails, the completion isn't sent.
      const trace = change.status === 'completed' ? await traceOfHere() : null;
      const input = { subStatusHistories: [{ id, ...change }], trace };
      return updateSubStatusHistories({ variables: { input } });
    };

    const { submit: submitBatchUpdate } = useSubmit({
      send: (subStatusHistories: { id: string; allocEmployeeIds: string[] }[]) =>
        updateSubStatusHistories({ variables: { input: { subStatusHistories } } }),
      success: '更新成功',
      // Left ticked, they would be given away again with the next ones.
      callback: () => setValues([]),
      doubt: false,
    });
    const show = () => {
      // Closing only hides the panel and leaves the ticks, so they are cleared when it opens
      // again.
      setValues([]);
      setOpen(true);
    };
    const startBatchUpdate = async (ids: string[]) => {
      const allocEmployeeIds = await chooseStaff({ title: '选择分配人' });
      // All steps get the same staff: ids 1 and 2 with employee 8 become two entries, each with a
      // list holding 8. Without an answer nothing is sent, and the ticks stay for another try.
      if (allocEmployeeIds) void submitBatchUpdate(ids.map((id) => ({ id, allocEmployeeIds })));
    };

    // The panel is mounted only while open, so each opening unfolds the first step not yet
    // completed anew.
    return (
      <>
        <Button title="流程管理" look="ghost" onPress={show} />
        {open && (
          <ProcedurePanel
            data={steps}
            values={values}
            onChange={setValues}
            onClose={() => setOpen(false)}
            startBatchUpdate={startBatchUpdate}
            onSetSubStatus={setSubStatus}
          >
            {staffPicker}
          </ProcedurePanel>
        )}
      </>
    );
  },
);
