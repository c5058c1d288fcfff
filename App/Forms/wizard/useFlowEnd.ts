import { useState } from 'react';
import { useStore } from 'react-redux';
import { type DraftName, draftAction, wasSent } from '@/Store/Drafts/unanswered';
import { isOpen } from '@/Store/navigation';
import type { RootState } from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import { getParentRouteKey } from '@/Utilities/routes';
import { sameValue } from '@/Utilities/sameValue';

type Lines = Readonly<Record<string, unknown>>;

type Flow = {
  draft: DraftName;
  /** What the flow creates, such as "订单". */
  record: string;
  /** For whom it is made: when that has changed, the user is at the next record. */
  owner: (state: RootState) => unknown;
  /** Whether two lines ask for the same; a form may write its line anew and a little differently. */
  isSameLine?: (one: any, other: any) => boolean;
};

/**
 * What the last step of a create flow does when the answer comes. The user may have gone back a step meanwhile, or away,
 * or on to the next record, which keeps what it has.
 *
 *     const { flow, end } = useFlowEnd({ draft: 'shipmentFormDraft', record: '出仓单', owner: … });
 *     useSubmit({ draft: 'shipmentFormDraft', …, leave: () => end(lines) && replace(flow, 'ShipmentDetail', …) });
 */
export function useFlowEnd({ draft, record, owner, isSameLine = sameValue }: Flow) {
  const store = useStore<RootState>();
  const [flow] = useState(() => getParentRouteKey(store.getState().nav));
  const forWhom = owner(store.getState());

  /** Takes lines out of the draft. */
  const forget = (ids: readonly string[]) => {
    for (const id of ids) store.dispatch(draftAction(draft, 'RemoveProductItem', { id }));
  };

  /** Empties the draft whose lines were sent; false when another record has taken its place, which keeps its own. */
  const end = (sent: Lines) => {
    const state = store.getState();
    const lines: Lines = state[draft].products;
    const ids = Object.keys(sent);
    const unchanged = ids.filter((id) => lines[id] && isSameLine(lines[id], sent[id]));
    const isChanged = unchanged.length < Math.max(ids.length, Object.keys(lines).length);
    if (!wasSent(state, draft) || owner(state) !== forWhom || (isChanged && !isOpen(flow))) {
      forget(unchanged);
      return false;
    }
    store.dispatch(draftAction(draft, 'ClearDraft'));
    if (isChanged) {
      dialog.alert({
        title: `${record}已按修改前的内容创建`,
        message: `提交之后修改的产品没有包含在${record}里，请在${record}详情中核对。`,
      });
    }
    return true;
  };

  return { flow, forget, end };
}
