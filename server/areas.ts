import type { Rules } from './engine/rules.ts';
import { shared } from './rules/shared.ts';
import { staff } from './rules/staff.ts';
import { signIn } from './rules/signIn.ts';

/** What the company decides by itself, a table per area. */
export const rules: Rules = { ...shared, ...signIn, ...staff };
