import { isFinished, type ProductionStatus } from '@/Utilities/productionSteps';
import type { Change } from '@/Utilities/rights';

/** What is done to several plans at once. */
export type PlanOperation =
  'schedule' | 'allocate' | 'rawClothsUsage' | 'finish' | 'reception' | 'shipment' | 'exit';

export const operationTitles: Record<PlanOperation, string> = {
  schedule: '批量排单',
  allocate: '批量分配',
  rawClothsUsage: '批量投坯',
  finish: '批量完成',
  reception: '一键入仓',
  shipment: '一键出仓',
  exit: '批量出厂',
};

/** The change that each of them asks for in the end. */
export const operationChanges: Record<PlanOperation, Change> = {
  schedule: 'updateProductionStatuses',
  allocate: 'batchUpdateProcedures',
  rawClothsUsage: 'batchCreateRawClothsUsages',
  finish: 'updateProductionStatuses',
  reception: 'batchCreateReceptions',
  shipment: 'batchCreateShipments',
  exit: 'batchCreateReceptions2',
};

export const statusTitles: Record<ProductionStatus, string> = {
  picking: '待配货',
  pending: '排单中',
  working: '生产中',
  to_ship: '待出厂',
  shipped: '已出厂',
  completed: '生产完成',
  dispatched: '已流转',
};

/** The status of a part with a card of its own: its factory has done its work once the goods wait to be fetched. */
export const partStatus = (part: { status: ProductionStatus }) =>
  part.status === 'to_ship' || isFinished(part) ? '已完成' : statusTitles[part.status];

const underWay: readonly PlanOperation[] = ['rawClothsUsage', 'finish', 'reception', 'shipment', 'allocate'];

type PlanListKind = {
  /** Only what the company makes itself. */
  own?: true;
  /** Of those who work with the newer pages: they schedule a plan on its own page, part by part. */
  newer?: true;
  tabs: readonly ProductionStatus[];
  operations: Partial<Record<ProductionStatus, readonly PlanOperation[]>>;
  /** Other places that a tab leads to. */
  places?: Partial<Record<ProductionStatus, { title: string; route: string }>>;
};

const outside: PlanListKind = {
  tabs: ['picking', 'pending', 'working', 'to_ship', 'shipped', 'dispatched'],
  operations: { pending: ['schedule', 'allocate'], working: underWay, to_ship: ['exit'] },
};
const own: PlanListKind = {
  own: true,
  tabs: ['picking', 'pending', 'working', 'completed', 'dispatched'],
  operations: { pending: ['schedule', 'allocate'], working: underWay },
};

/** The lists of production plans by their routes. */
const planLists: Record<string, PlanListKind> = {
  Productions: outside,
  SampleProductions: outside,
  SelfProductions: own,
  SampleSelfProductions: own,
  NewProductions: {
    newer: true,
    tabs: ['pending', 'working', 'to_ship', 'shipped', 'dispatched'],
    operations: { pending: ['allocate'], working: underWay },
    places: {
      working: { title: '批量出厂', route: 'ProductionSubordinates' },
      to_ship: { title: '库存视图', route: 'ProductVariantsWithStock' },
    },
  },
};

export const planListOf = (route: string) => planLists[route] ?? outside;
