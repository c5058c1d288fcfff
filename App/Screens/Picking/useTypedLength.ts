import { useState } from 'react';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { lengthUnit } from '@/Utilities/optionConstants';

type Roll = { unifieldLabelUnitLabel?: Label | null };

export type LineOfRolls = {
  /** The line, as its opener lists it. */
  product: { quantityUnitLabel?: Label | null; batchCloths?: readonly Roll[] | null };
  /** The unit of the line. */
  unitLabel?: Label | null;
  /** As long as there is none, the unit of its rolls can be chosen. */
  hasRolls: boolean;
  firstRoll?: Roll;
};

const isLength = (unit?: string | null) => unit === 'meter' || unit === 'yard';

/** How long a roll of a line is, and in which unit, as typed in a `LengthWindow`. */
export function useTypedLength({ product, unitLabel, hasRolls, firstRoll }: LineOfRolls) {
  const [length, setLength] = useState('');
  const [chosenUnit, setUnit] = useState(() =>
    lengthUnit.find(({ value }) => value === product.batchCloths?.[0]?.unifieldLabelUnitLabel?.name),
  );
  const typedUnit = chosenUnit?.value ?? firstRoll?.unifieldLabelUnitLabel?.name;
  return {
    /** Nothing where the line isn't counted by length. */
    unit: ((isLength(product.quantityUnitLabel?.name) && typedUnit) || undefined) as QuantityUnit | undefined,
    /** What was typed since `sent` is the length of the next roll, and stays. */
    emptied: (sent: string) => setLength((now) => (now === sent ? '' : now)),
    /** Of the window. */
    entry: {
      length,
      onLength: setLength,
      unit: typeToLabel(firstRoll?.unifieldLabelUnitLabel ?? unitLabel),
      chosenUnit,
      onUnit: !hasRolls && isLength(unitLabel?.name) ? setUnit : undefined,
    },
  };
}
