import type { Rules } from '../engine/rules.ts';

export const preorders: Rules = {};
