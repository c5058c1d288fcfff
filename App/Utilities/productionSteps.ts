export type ProductionStatus =
  'picking' | 'pending' | 'working' | 'to_ship' | 'shipped' | 'completed' | 'dispatched';

type Plan = { id?: string; status?: ProductionStatus; flowType?: string | null };

/** Made by the company itself, and not by an outside factory. */
export const isOwnMake = ({ flowType }: Plan) => flowType === 'self' || flowType === 'self_repair';

/** Mends rolls that exist already. */
export const isRepair = ({ flowType }: Plan) => flowType === 'repair' || flowType === 'self_repair';

/** From which statuses a step starts, and where it leads: outside goods leave in two steps, the company's own in one. */
type Step = { from: readonly ProductionStatus[]; outside: ProductionStatus; own: ProductionStatus };

const steps = <Name extends string>(table: Record<Name, Step>) => table;

/** How a production plan goes on. The server moves it by this table; the app offers what it allows. */
export const productionSteps = steps({
  confirm: { from: ['picking'], outside: 'pending', own: 'pending' },
  schedule: { from: ['pending'], outside: 'working', own: 'working' },
  finish: { from: ['working'], outside: 'to_ship', own: 'completed' },
  /** All of it is out. */
  ship: { from: ['working', 'to_ship'], outside: 'shipped', own: 'completed' },
  reopen: { from: ['shipped', 'completed'], outside: 'to_ship', own: 'working' },
  reschedule: { from: ['working', 'to_ship'], outside: 'pending', own: 'pending' },
});

export type ProductionStep = keyof typeof productionSteps;

export const mayTake = ({ status }: Plan, step: ProductionStep) =>
  !!status && productionSteps[step].from.includes(status);

/** Whether work is so far that this step lies behind. */
export const isPast = ({ status }: Plan, step: 'finish' | 'ship') =>
  isFinished({ status }) || (step === 'finish' && status === 'to_ship');

/** The status to ask for when a plan takes this step. */
export const statusAfter = (plan: Plan, step: ProductionStep) =>
  productionSteps[step][isOwnMake(plan) ? 'own' : 'outside'];

/** What to ask for when several plans take this step: goods made outside and at home may end in two statuses. */
export const targetsOf = (plans: readonly (Plan & { id: string })[], step: ProductionStep) =>
  [...Map.groupBy(plans, (plan) => statusAfter(plan, step))].map(([status, own]) => ({
    ids: own.map(({ id }) => id),
    status,
  }));

/** The step that leads a plan to a status, or undefined where none does. */
export const stepTo = (plan: Plan, status: ProductionStatus) =>
  (Object.keys(productionSteps) as ProductionStep[]).find(
    (step) => mayTake(plan, step) && statusAfter(plan, step) === status,
  );

/** Whether nothing is made any more. */
export const isFinished = ({ status }: Plan) =>
  status === 'shipped' || status === 'completed' || status === 'dispatched';

type Plush = { plush?: boolean | null; plushMode?: string | null };
type Setting = { flag?: boolean | null; val?: string | null };

/** Whether a plan is described with its whole technology: a plush type decides by itself, else the company's setting. */
export function isCompletePlush(type: Plush | null | undefined, setting: Setting | null | undefined) {
  if (type?.plush) return type.plushMode === 'complete';
  if (!setting?.flag) return false;
  try {
    return JSON.parse(setting.val || '{}').value === 'complete';
  } catch {
    return false;
  }
}
