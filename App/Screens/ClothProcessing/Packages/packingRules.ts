import type { ScannedClothQuery } from '@/Data/generated/graphql';
import { quantityIn } from '@/Utilities/rollQuantities';

type Scanned = NonNullable<ScannedClothQuery['batchCloth']>;

/** What packing needs to know of a roll. Those of the in-stock picker have it, too. */
export type PackedRoll = Pick<
  Scanned,
  | 'id'
  | 'code'
  | 'allocStatus'
  | 'sample'
  | 'variantCategory'
  | 'stockPosition'
  | 'dyeVat'
  | 'qcStatusLabel'
  | 'unifieldLabelValue'
  | 'unifieldLabelUnitLabel'
  | 'secondaryLabelValue'
  | 'secondaryLabelUnitLabel'
> &
  Partial<Pick<Scanned, 'packageNumber'>>;

type Rolls = readonly PackedRoll[];

const isOne = (rolls: Rolls, trait: (roll: PackedRoll) => unknown) => new Set(rolls.map(trait)).size === 1;

/** What holds for all rolls of a package, and what is said of rolls for which it doesn't. */
const rules = {
  free: {
    holds: (rolls: Rolls) => rolls.every(({ allocStatus }) => allocStatus === 'pickable'),
    refusal: '请选择可配货的布匹进行打包！',
  },
  warehouse: {
    holds: (rolls: Rolls) => isOne(rolls, ({ stockPosition }) => stockPosition?.warehouse.id),
    refusal: '请选择相同仓库的布匹进行打包！',
  },
  category: {
    holds: (rolls: Rolls) => isOne(rolls, ({ variantCategory }) => variantCategory),
    refusal: '请选择相同类别的布匹进行打包！',
  },
  type: {
    holds: (rolls: Rolls) => isOne(rolls, ({ sample }) => sample),
    refusal: '请选择相同类型的布匹进行打包！',
  },
};

const firstRefusal = (rolls: Rolls, order: readonly (keyof typeof rules)[]) =>
  order.map((name) => rules[name]).find(({ holds }) => !holds(rolls))?.refusal;

/** Why a roll can't be packed with those that are listed. */
export const refusalOf = (roll: PackedRoll, listed: Rolls) =>
  firstRefusal([...listed.slice(0, 1), roll], ['free', 'warehouse', 'category', 'type']);

/** Which of the rolls that were chosen together join the list, and why others don't. All begin a list, or none. */
export function fittingOf(chosen: Rolls, listed: Rolls) {
  if (listed.length === 0) {
    const refusal = firstRefusal(chosen, ['warehouse', 'type', 'free', 'category']);
    return { refusal, fitting: refusal ? [] : chosen };
  }
  return {
    refusal: chosen.map((roll) => refusalOf(roll, listed)).find(Boolean),
    fitting: chosen.filter((roll) => !refusalOf(roll, listed)),
  };
}

const unitTexts = { meter: '米', yard: '码', kg: '公斤', piece: '件' };

/** "120.5 米, 30 公斤, ": how much the rolls hold, in both units of those that have two. */
export const quantitiesOf = (rolls: Rolls) =>
  Object.entries(unitTexts)
    .map(([unit, text]) => {
      const total = quantityIn(unit, rolls);
      return total ? `${total} ${text}, ` : '';
    })
    .join('');
