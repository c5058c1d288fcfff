import type { Rules } from '../engine/rules.ts';

export const factoryShipments: Rules = {};
