/*
 * Shows up to two notices above a plan, one for its parent and one for the plan whose returned
 * goods it mends; touching either opens that plan.
 */
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { Touchable } from '@/Components/Touchable';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { formatDate } from '@/Utilities/dates';
import { openPlan } from '../openPlan';

/** Where the plan comes from; a touch leads there. */
export function OriginNotices({ plan }: { plan: ProductionFragment }) {
  // Being scheduled from another plan only changes the wording; the notice itself depends on the
  // parent's number.
  const { parent, scheduledFrom, refund } = plan;
  // Any missing link in this chain gives undefined, and the notice is left out.
  const mended = refund?.refundableReception?.production?.id;
  return (
    <>
      {!!parent?.sn && (
        <Touchable onPress={() => openPlan({ id: parent.id })}>
          <NoticeBar
            fontSize={12}
            content={
              scheduledFrom ? `本卡属于生产计划 ${parent.sn}` : `本生产计划由 ${parent.sn} 号生产计划流转创建`
            }
          />
        </Touchable>
      )}
      {!!mended && (
        <Touchable onPress={() => openPlan({ id: mended })}>
          <NoticeBar
            fontSize={12}
            content={`本生产计划于 ${formatDate(plan.createdAt)} 返厂返修，请点击此处查看原生产计划`}
          />
        </Touchable>
      )}
    </>
  );
}
