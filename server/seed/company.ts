import type { Company } from '../engine/company.ts';
import { seedStaff } from './staff.ts';

/** A company that one would believe, the same at every start but for the dates, which lie around today. */
export function seed(company: Company) {
  seedStaff(company);
}
