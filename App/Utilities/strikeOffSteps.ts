import type { Step } from './shipmentSteps';

export type StrikeOffStatus =
  'pending_approval' | 'pending_sampling' | 'sampling' | 'to_be_confirmed' | 'finished';

export type StrikeOffPermit = 'confirm' | 'update';

/** How a sample comes about. The server moves its task by this table; the app offers what it allows. */
export const strikeOffSteps = {
  sampling: { from: ['pending_sampling'], to: 'sampling' },
  sampling_finish: { from: ['sampling'], to: 'to_be_confirmed' },
  finish: { from: ['to_be_confirmed'], to: 'finished', permit: 'confirm' },
  revision: { from: ['to_be_confirmed'], to: 'sampling', permit: 'confirm' },
  refuse: { from: ['to_be_confirmed'], to: 'pending_sampling', permit: 'confirm' },
} satisfies Record<string, Step<StrikeOffStatus, StrikeOffPermit>>;

/** Where a step back leads from each status that has one. */
export const strikeOffBack = {
  sampling: 'pending_sampling',
  to_be_confirmed: 'sampling',
} satisfies Partial<Record<StrikeOffStatus, StrikeOffStatus>>;

export type StrikeOffStep = keyof typeof strikeOffSteps | 'go_back';
