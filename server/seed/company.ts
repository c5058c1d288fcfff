import type { Company } from '../engine/company.ts';

export function seed(company: Company) {
  company.create('Employee', { name: '王小明', mobile: '13800000001' });
}
