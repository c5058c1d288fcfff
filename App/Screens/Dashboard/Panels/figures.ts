import type {
  DashboardDimension,
  DashboardQuantitiesFragment,
  DashboardRankingFragment,
} from '@/Data/generated/graphql';
import { Shades } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';

type Label = Parameters<typeof typeToLabel>[0];

/** What the panels of orders, deliveries and receptions have in common. */
export type Figures = {
  lengthUnitLabel: Label;
  weightUnitLabel: Label;
  pieceUnitLabel: Label;
  currencyUnitLabel?: Label;
  quantities?: DashboardQuantitiesFragment | null;
};

export type Ranked = DashboardRankingFragment['nodes'][number];

/** A line of the trend: its colour, its unit, and its points. */
export type TrendLine = {
  color: string;
  unit: string;
  nodes: readonly { time?: string | null; value: number }[];
};

export const scopes = [
  { label: '全部', value: 'all' },
  { label: '大货', value: 'goods' },
  { label: '样品', value: 'samples' },
] as const;

export type Scope = (typeof scopes)[number]['value'];

export const scopeVariable = (scope: Scope) => (scope === 'all' ? null : scope);

export const orders = [
  { label: '按长度降序', value: 'Length' },
  { label: '按重量降序', value: 'Weight' },
  { label: '按件降序', value: 'Piece' },
  { label: '按金额降序', value: 'Amount' },
] as const;

export type Order = (typeof orders)[number]['value'];

/** By what the ranking is made, and in which order. */
export type Ranking = { subject: DashboardDimension; order: Order };

export const rankingVariables = ({ subject, order }: Ranking) => ({
  page: 1,
  subject,
  orderBy: { field: order, direction: 'DESC' as const },
});

/** Length, weight and pieces, as far as they are known. */
export function quantityLines(figures: Figures | undefined): [TrendLine, TrendLine, TrendLine] {
  const { quantities, lengthUnitLabel, weightUnitLabel, pieceUnitLabel } = figures ?? {};
  return [
    { color: Shades.trend, unit: typeToLabel(lengthUnitLabel), nodes: quantities?.timeNodesLength ?? [] },
    { color: '#5AD8A6', unit: typeToLabel(weightUnitLabel), nodes: quantities?.timeNodesWeight ?? [] },
    { color: '#D3994D', unit: typeToLabel(pieceUnitLabel), nodes: quantities?.timeNodesPiece ?? [] },
  ];
}

/** How a row of the ranking is called: a title, and what stands below it. */
export function nameOf({ subject }: Ranked): readonly [title: string, subtitle?: string] {
  const { name, title, variantCode, variantTypeLabel, department } = subject ?? {};
  if (variantCode || title) {
    const variant = [typeToLabel(variantTypeLabel), variantCode].filter(Boolean).join('：');
    return [[name, title].filter(Boolean).join(' | '), variant];
  }
  return [name || '未知', department?.name ?? undefined];
}
