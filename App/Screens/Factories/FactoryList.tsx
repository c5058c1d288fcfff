/*
 * Shows the factories in a `Directory` with filters, a way to create one and rows that open the
 * detail screen. One permission governs the amounts in two places, the `debts` of the directory
 * and the figures in its rows, and the two must stay together. Where the company has a default
 * factory, an extra action leads straight to it.
 */
import { PartnerRow } from '@/Components/Members/PartnerRow';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import { fetchFactoryTypes } from '@/Data/enumQueries';
import type { FactoriesGroupedQueryVariables } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { factoryPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { enumFilter, type ListFilters, staffFilter, textFilter } from '@/Forms/listFilters';
import { Directory } from '@/Forms/records/Directory';
import { opens } from '@/Store/navigation';
import { factoriesGrouped } from './queries';

/**
 * Each filter names the variable of the grouped query that it sets, so these names must follow the
 * query when it changes.
 */
const factoryFilters: ListFilters<FactoriesGroupedQueryVariables> = [
  textFilter('工厂', 'pyNameCont', { placeholder: '请输入工厂名' }),
  staffFilter('connectorIds', { searchAlphabetViewCheckMode: true }),
  enumFilter(fetchFactoryTypes, 'factoryType', '类型'),
  textFilter('代号', 'numberCont'),
];

/** The factories that the company works with: by initial, with what they are owed for those who may know it. */
export const FactoryList = withData(
  [factoriesGrouped, factoryPermission, fetchCurrentStaffWithCompany],
  function FactoryList({ factoriesGrouped: factories, factoryPermission, navigation, ...staff }) {
    // Without the permission `debts` becomes false instead of the name 'withRemainderAmount', and
    // `PartnerRow` is told not to show amounts.
    const seesAmounts = isPermitted(factoryPermission, 'view_amounts');
    // Any step on the way may be empty: without a viewer, a company or a default factory the
    // directory gets an empty list of actions.
    const own = staff.currentStaffWithCompany.viewer?.company?.defaultFactory;
    const open = (id: string) => navigation.navigate('FactoryDetail', { id });
    return (
      <Directory
        query={factories}
        field="factoriesGrouped"
        name="工厂"
        measure="个"
        filters={factoryFilters}
        debts={seesAmounts && 'withRemainderAmount'}
        merge={{ type: 'factory', by: 'mergeFactories' }}
        actions={own ? [{ label: '内部工厂', onPress: () => open(own.id) }] : []}
        onCreate={opens('CreateFactory')}
        row={(factory, first) => (
          <PartnerRow
            partner={factory}
            showsAmounts={seesAmounts}
            first={first}
            onPress={() => open(factory.id)}
          />
        )}
      />
    );
  },
);
