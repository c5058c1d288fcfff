import type { Company } from '../engine/company.ts';
import type { Rules } from '../engine/rules.ts';
import { grouped } from './customers.ts';

const byInitial = (type: string, field: string) => (args: object, company: Company) =>
  grouped(
    company.search(type, field, args).map(({ id, name, number = null, phone = null }) => ({
      id,
      name: name as string,
      number,
      phone,
    })),
  );

export const factories: Rules = {
  'Query.factoriesGrouped': byInitial('Factory', 'factoriesGrouped'),
  'Query.suppliersGrouped': byInitial('Supplier', 'suppliersGrouped'),
};
