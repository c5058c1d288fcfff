/*
 * Draws the bar below a list of shipments and carries out what is done to a selection: merging,
 * confirming receipt and opening documents. The selection belongs to the list, which hands it in
 * as `batch`; the bar reads it, unchecks shipments and ends it. Merging and receiving go through
 * `useSubmit`, where `check` gives a refusal or a question before `send` asks the server. Opening
 * documents changes nothing on the server and only needs enough shipments of one customer.
 */
import { useState } from 'react';
import type { useBatch } from '@/Components/Lists/useBatch';
import { FootBar, type FootButton } from '@/Components/Tabs/FootBar';
import { useOffers } from '@/Components/useOffers';
import type { ShipmentCardFragment } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { LostAnswer, NoAnswer } from '@/Data/RequestError';
import { shipmentPermission } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { together } from '@/Forms/records/together';
import { useSubmit } from '@/Forms/useSubmit';
import { type Press, sendsHere } from '@/Store/press';
import { dialog } from '@/Utilities/dialog';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { batchUpdateShipmentsStatus, mergeShipment } from '../changeQueries';
import { shipmentMergeCheck } from '../queries';
import { fetchShipmentStatus } from '../shipmentQueries';
import { YardDocuments } from '../YardDocuments';
import { shipmentViews } from './shipmentViews';

type Props = {
  batch: Omit<ReturnType<typeof useBatch<ShipmentCardFragment>>, 'checkAll' | 'onChangeChecked'>;
  /** Offers to merge shipments, where those that are listed may not have left yet. */
  merges?: boolean;
};

type Chosen = ShipmentCardFragment;

const asked = { title: '请确认', confirm: '确定' };

/**
 * Below a list of shipments: what is done to several of them, and the other views. The first touch of an action begins
 * the selection, the next one acts on it.
 */
export const ShipmentBar = withData(
  [
    shipmentPermission,
    shipmentMergeCheck,
    fetchShipmentStatus,
    mergeShipment,
    batchUpdateShipmentsStatus,
    props<Props>(),
  ],
  function ShipmentBar({ batch, merges = false, route, ...data }) {
    const { batchOperate, checkedValues: chosen, startBatch, endBatch } = batch;
    const [printing, setPrinting] = useState(false);
    const ids = chosen.map(({ id }) => id);
    // Either `false` or the text of a refusal. Used with `||`, it keeps the later checks from
    // running until something is chosen.
    const nothing = !chosen.length && '请选择至少一个出仓单';
    const done = {
      leave: endBatch,
      doubt: false,
      // After an error other than `LostAnswer` the selection stays, so the same shipments can be
      // tried again.
      refused(error: unknown) {
        // What was chosen may be gone by now, and can't be seen nor given up one by one.
        if (error instanceof LostAnswer) endBatch();
        return false;
      },
    } as const;

    /** A shipment that a colleague has taken on lies in another tab by now, still chosen. */
    async function givenUp() {
      // Each shipment is asked about anew, since the cards hold the status from when the list was
      // loaded. `Promise.all` keeps the order of `chosen`, which lets the next line match the
      // answers by index.
      const standing = await Promise.all(chosen.map(({ id }) => data.shipmentStatus.ask({ id })));
      // A shipment that the server no longer finds gives undefined, which differs from its old
      // status, so it counts as gone as well. If A still stands in 'picking' and B has moved on,
      // only B is unchecked and only its number is returned.
      const gone = chosen.filter(({ status }, index) => standing[index]?.shipment?.status !== status);
      batch.uncheck(gone.map(({ id }) => id));
      return gone.map(({ number }) => number);
    }

    // Gives a text to refuse, or an object that asks the user to confirm. What the cards can tell
    // is checked first, and the server is asked only if that passes.
    async function mayMerge() {
      // Against anything else the user may decide, but these never become one.
      if (chosen.length < 2) return '请至少选择两个出仓单';
      // The keys are words that the user reads in the refusal. They are checked in this order, and
      // the first difference is the one that is told.
      const parts = {
        客户: ({ customer }: Chosen) => customer?.id,
        状态: ({ status }: Chosen) => status,
        货币单位: ({ currencyUnit }: Chosen) => currencyUnit,
        出仓类型: ({ batchCategoryLabel }: Chosen) => batchCategoryLabel.name,
        // What is free has no bill, and the others would go without one.
        收费方式: ({ free }: Chosen) => (free ? 'free' : 'paid'),
      };
      for (const [name, part] of Object.entries(parts)) {
        // A set of one value means that all agree. Customers c1, c1 and c2 give a size of 2, and
        // the text then names 客户. Shipments without a customer count as alike.
        if (new Set(chosen.map(part)).size > 1) return `所选出仓单的${name}不同，不能合并`;
      }
      const question = '确定将这些出仓单合并吗？';
      try {
        // Only whether this throws matters; the answer itself isn't read.
        await data.shipmentMergeCheck.ask({ shipmentIds: ids });
        return { ...asked, message: question };
      } catch (error) {
        // With no answer nothing is known about the merge, so the error is passed on. Any other
        // error becomes a warning above the question, and the user may still go ahead.
        if (error instanceof NoAnswer) throw error;
        const message = `${getErrorMessage(error)}\n${question}`;
        return { title: '提示', message, confirm: '继续合并' };
      }
    }
    const { submit: merge } = useSubmit({
      ...done,
      check: () => nothing || mayMerge(),
      send: () => together(() => data.mergeShipment({ variables: { input: { shipmentIds: ids } } }), givenUp),
      busy: '合并中...',
      success: '合并出仓单成功',
    });
    const { submit: receive } = useSubmit({
      ...done,
      check: () =>
        nothing || dialog.confirm({ ...asked, message: '确定将这些出仓单的状态切换至确认收货吗？' }),
      send: () =>
        together(
          () => data.batchUpdateShipmentsStatus({ variables: { input: { ids, action: 'receive' } } }),
          givenUp,
        ),
      busy: '提交中...',
      success: '批量确认收货成功',
    });
    function print() {
      const customers = new Set(chosen.map(({ customer }) => customer?.id));
      // A toast is all that happens here: the selection stays, so it can be corrected and the
      // button touched again.
      if (chosen.length < 2) Toast.fail('请选择至少两个出仓单');
      else if (customers.size > 1) Toast.fail('请选择同一个客户');
      else setPrinting(true);
    }

    const offers = useOffers();
    // `startBatch(undefined)` is called while drawing, and what it returns is the handler for the
    // press.
    const action = (button: Pick<FootButton, 'title' | 'icon' | 'disabled'>, act: Press) => ({
      ...button,
      active: batchOperate,
      onPress: batchOperate ? act : startBatch(undefined),
    });
    const mayReceive = isPermitted(data.shipmentPermission, 'pass_receive');
    // During a selection the other views give way to a button that ends it. Otherwise the view
    // that is open now is left out. The first of these buttons is marked `apart` from the actions
    // before it.
    const others = batchOperate
      ? [{ title: '取消', icon: 'ios-close', onPress: endBatch } as const]
      : shipmentViews(route).filter(({ active }) => !active);
    return (
      <>
        <FootBar
          buttons={[
            ...(merges && offers({ change: 'mergeShipment' })
              ? [
                  action(
                    { title: '合并', icon: 'merge' },
                    sendsHere(() => merge()),
                  ),
                ]
              : []),
            action(
              { title: '批量收货', icon: 'tickCircle', disabled: !mayReceive },
              sendsHere(() => receive()),
            ),
            action({ title: '合并单据', icon: 'document' }, print),
            ...others.map((button, index) => ({ ...button, apart: !index })),
          ]}
        />
        {batchOperate && (
          <YardDocuments
            shipments={chosen}
            seesBill={isPermitted(data.shipmentPermission, 'view_bill_document')}
            visible={printing}
            onClose={() => setPrinting(false)}
          />
        )}
      </>
    );
  },
);
