import { Button } from '@/Components/Button';
import type { ShipmentAction, ShipmentItemFragment } from '@/Data/generated/graphql';
import type { Change } from '@/Data/mutation';
import { useData } from '@/Data/withData';
import { type Action, useActions } from '@/Forms/records/useActions';
import { fetchProductVariantStock } from '../../Products/variantQueries';
import { shortfallWarning, unpricedWarning, zeroPriceWarning } from './lineWarnings';
import type { ShipmentSight } from './shipmentSight';

type Step = { title: string; question: Action['question']; success: string; ghost?: boolean };

type Options = Parameters<typeof useActions>[0] & {
  /** As they are shown: until something is picked, the next step is done at them. */
  lines: readonly Pick<ShipmentItemFragment, 'batchCount' | 'allocatedQuantity'>[];
  /** The lines as they are by now: others add and pick some, and what is asked has to be true. */
  linesNow: () => Promise<readonly ShipmentItemFragment[]>;
  sight: Pick<ShipmentSight, 'turn'>;
  /** What takes the shipment, or all that are shown, a step on. */
  by: Change<any, any>;
  send: (action: ShipmentAction) => Promise<unknown>;
};

/** The buttons that lead shipments on, each with what it asks before. */
export function useStepButtons({ lines, linesNow, sight, by, send, ...around }: Options) {
  const { productVariant } = useData([fetchProductVariantStock], {});
  const { step, acting } = useActions(around);

  const asked = { title: '请确认', confirm: '确定' };
  const steps: Record<ShipmentAction, Step> = {
    refuse: {
      title: '拒绝审核',
      question: { ...asked, message: '确定拒绝审核吗？' },
      success: '拒绝审核成功',
      ghost: true,
    },
    approve: {
      title: '通过审核',
      question: async () => ({ ...asked, message: `${unpricedWarning(await linesNow())}确定通过审核吗？` }),
      success: '审核通过',
    },
    allocate_finish: {
      title: '完成配货',
      question: async () => ({
        title: '确认操作',
        confirm: '确定',
        message: `${await shortfallWarning(await linesNow(), productVariant.ask)}确认继续完成配货吗？`,
      }),
      success: '配货完成',
      ghost: !lines.some(({ batchCount, allocatedQuantity }) => batchCount || allocatedQuantity),
    },
    approve_ship: {
      title: '同意发货',
      question: async () => ({
        ...asked,
        message: `${zeroPriceWarning(await linesNow())}确定同意发货吗？`,
      }),
      success: '同意发货成功',
    },
    ship: {
      title: '确认发货',
      question: async () => ({
        title: '已完成配货',
        message: `${unpricedWarning(await linesNow())}您确定要发货吗？`,
        confirm: '确认发货',
      }),
      success: '确认发货成功',
    },
    receive: { title: '确认收货', question: { ...asked, message: '确认收货吗？' }, success: '确认收货成功' },
  };

  return (action: ShipmentAction) => {
    const { title, ghost, ...asked } = steps[action];
    return (
      <Button
        key={action}
        title={title}
        look={ghost ? 'ghost' : 'primary'}
        {...sight.turn(action)}
        busy={acting && action !== 'refuse'}
        onPress={step(by, { ...asked, send: () => send(action) })}
      />
    );
  };
}
