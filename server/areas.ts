import type { Rules } from './engine/rules.ts';
import { customers } from './rules/customers.ts';
import { customFields } from './rules/customFields.ts';
import { devices } from './rules/devices.ts';
import { factories } from './rules/factories.ts';
import { orders } from './rules/orders.ts';
import { products } from './rules/products.ts';
import { rolls } from './rules/rolls.ts';
import { shared } from './rules/shared.ts';
import { signIn } from './rules/signIn.ts';
import { staff } from './rules/staff.ts';
import { stocks } from './rules/stocks.ts';
import { tags } from './rules/tags.ts';
import { todos } from './rules/todos.ts';

/** What the company decides by itself, a table per area. */
export const rules: Rules = {
  ...shared,
  ...signIn,
  ...staff,
  ...todos,
  ...devices,
  ...tags,
  ...customers,
  ...products,
  ...stocks,
  ...customFields,
  ...factories,
  ...orders,
  ...rolls,
};
