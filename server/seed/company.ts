import type { Company } from '../engine/company.ts';
import { seedCustomers } from './customers.ts';
import { seedDevices } from './devices.ts';
import { seedOffice } from './office.ts';
import { seedOrderNotes } from './orderNotes.ts';
import { seedOrders } from './orders.ts';
import { seedProducts } from './products.ts';
import { seedStaff } from './staff.ts';

/** A company that one would believe, the same at every start but for the dates, which lie around today. */
export function seed(company: Company) {
  seedStaff(company);
  seedDevices(company);
  const variants = seedProducts(company);
  const customers = seedCustomers(company);
  seedOrders(company, customers, variants);
  seedOrderNotes(company);
  seedOffice(company);
}
