/*
 * Shows the suppliers as a grouped directory that can be filtered, added to, merged and opened.
 * The list query and the viewer's permission both arrive through withData, and the permission
 * decides whether amounts appear. A touch on a row carries that supplier's id to the detail route.
 */
import { PartnerRow } from '@/Components/Members/PartnerRow';
import type { SuppliersGroupedQueryVariables } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { supplierPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import type { ListFilters } from '@/Forms/listFilters';
import { textFilter } from '@/Forms/listFilters';
import { Directory } from '@/Forms/records/Directory';
import { navigate, opens } from '@/Store/navigation';
import { suppliersGrouped } from './queries';

/**
 * The second argument names a variable of the suppliersGrouped query, which the type parameter
 * ties it to.
 */
const filters: ListFilters<SuppliersGroupedQueryVariables> = [
  textFilter('供应商', 'pyNameCont', { placeholder: '请输入供应商名' }),
  textFilter('代号', 'numberCont'),
];

/** From whom the company buys, with what it owes them. */
export const SupplierList = withData(
  [suppliersGrouped, supplierPermission],
  function SupplierList({ suppliersGrouped, supplierPermission }) {
    // One flag steers both the debts filter and the amounts in the rows, so the two agree. Without
    // the permission, debts is false instead of a variable name.
    const seesAmounts = isPermitted(supplierPermission, 'view_amounts');
    return (
      <Directory
        query={suppliersGrouped}
        field="suppliersGrouped"
        name="供应商"
        measure="个"
        filters={filters}
        debts={seesAmounts && 'withRemainderAmount'}
        merge={{ type: 'supplier', by: 'mergeSuppliers' }}
        onCreate={opens('CreateSupplier')}
        row={(supplier, first) => (
          <PartnerRow
            partner={supplier}
            showsAmounts={seesAmounts}
            first={first}
            onPress={() => navigate('SupplierDetail', { supplierId: supplier.id })}
          />
        )}
      />
    );
  },
);
