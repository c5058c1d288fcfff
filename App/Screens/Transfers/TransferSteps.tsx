/*
 * Draws the footer of a transfer: a button for its document and one for each step that its status
 * allows. `steps` holds the wording and `transferSteps` the statuses a step may start from and the
 * permission it needs; the two are matched by the step's name. A press goes through `step`, which
 * receives the question together with the mutation.
 */
import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { turnOf } from '@/Data/permits';
import { shipmentPermission } from '@/Data/settingQueries';
import { useData } from '@/Data/withData';
import { differenceOf } from '@/Forms/records/differenceOf';
import { useActions } from '@/Forms/records/useActions';
import { navigate } from '@/Store/navigation';
import { type TransferStep, transferSteps } from '@/Utilities/shipmentSteps';
import { shipTransferShipment, updateTransferShipmentStatus } from './transferQueries';
import type { Transfer } from './useTransferLines';

type Props = {
  transfer: Transfer;
  /**
   * Not used here by name: it reaches `useActions` with the rest of the props.
   */
  routeKey: string;
  /** Reads the transfer anew: colleagues pick for it, too. */
  read: () => Promise<{ transferShipment: Transfer | null }>;
};

const asked = { title: '请确认', confirm: '确定' };

/** Asked before the goods leave. */
async function mayShip(read: Props['read']) {
  // Compares each line as it stands now, not as it was last drawn. A transfer that is no longer
  // found leaves the list empty.
  const odd = ((await read()).transferShipment?.items ?? []).flatMap((line) =>
    differenceOf(line, '配货', line.batchQuantity, [line.batchCount, line.expectedBatchCount]),
  );
  // Only a shortfall changes the title; other differences are still listed, one to a line, above
  // the question.
  return {
    title: odd.some(({ isShort }) => isShort) ? '尚有产品未完成配货' : '已完成配货',
    message: [...odd.map(({ text }) => text), '您确定要发货吗？'].join('\n'),
    confirm: '确认发货',
  };
}

/**
 * The order of the keys is the order of the buttons. A question is a fixed object or, for
 * shipping, a function that needs `read`. `satisfies` lets the compiler demand an entry for each
 * step.
 */
const steps = {
  refuse: {
    title: '拒绝审核',
    question: { ...asked, message: '确定拒绝审核吗？' },
    success: '拒绝审核成功',
  },
  approve: { title: '通过审核', question: { ...asked, message: '确定通过审核吗？' }, success: '审核通过' },
  ship: { title: '确认发货', question: mayShip, success: '发货成功' },
  receive: { title: '确认收货', question: { ...asked, message: '确认收货吗？' }, success: '确认收货成功' },
} as const satisfies Record<TransferStep, object>;

/** What leads a transfer on from where it stands. */
export function TransferSteps({ transfer: { id, status, items }, read, ...around }: Props) {
  const data = useData([shipmentPermission, updateTransferShipmentStatus, shipTransferShipment], {});
  const { step, acting } = useActions(around);

  // The cast widens the listed statuses to plain strings, so that `includes` accepts whatever
  // status the transfer has.
  const offered = (Object.keys(steps) as TransferStep[]).filter((step) =>
    (transferSteps[step].from as readonly string[]).includes(status),
  );
  // Until something is picked, the next step is done at the lines.
  const isBegun = items.some(({ batchCount, batchQuantity }) => batchCount || batchQuantity);
  return (
    <ScreenFooter>
      <Button
        title="码单"
        look="ghost"
        onPress={() => navigate('TransferShipmentDocument', { data: { id } })}
      />
      {offered.map((name) => {
        const { title, question, success } = steps[name];
        // The function is wrapped and not called, so the transfer is not read again with each
        // render.
        const asks = { question: typeof question === 'function' ? () => question(read) : question, success };
        // Refusing is always drawn as a ghost. During picking the other step is one too, until the
        // first roll is picked and makes it primary.
        return (
          <Button
            key={name}
            title={title}
            look={name === 'refuse' || (status === 'picking' && !isBegun) ? 'ghost' : 'primary'}
            {...turnOf(data.shipmentPermission, transferSteps[name].permit)}
            busy={acting && name !== 'refuse'}
            onPress={
              name === 'ship'
                ? step(data.shipTransferShipment, { ...asks, input: { id } })
                : step(data.updateTransferShipmentStatus, { ...asks, input: { id, action: name } })
            }
          />
        );
      })}
    </ScreenFooter>
  );
}
