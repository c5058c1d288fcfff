/*
 * Lays the tabs of a factory inside an approval screen, with the approval read from the factory's
 * `creationAuditing`. The tabs appear once there is a factory, and `isAuditing` takes the footer
 * with its changes away from them.
 */
import { withData } from '@/Data/withData';
import { ApprovalScreen } from '@/Forms/records/ApprovalScreen';
import { fetchFactoryById } from '../factoryQueries';
import { FactoryTabs } from './FactoryTabs';

/** A new factory that is to be approved. */
export const AuditingFactoryDetail = withData(
  [fetchFactoryById],
  function AuditingFactoryDetail({ factory: query, route }) {
    const { factory } = query;
    return (
      <ApprovalScreen title="工厂详情" query={query} approval={factory?.creationAuditing} route={route}>
        {factory && <FactoryTabs query={query} factory={factory} isAuditing />}
      </ApprovalScreen>
    );
  },
);
