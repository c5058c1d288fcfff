/** How long one of a unit is, in metres. */
export const metres: Readonly<Record<string, number | undefined>> = { meter: 1, yard: 0.9144 };

const widthInMetres: Readonly<Record<string, number | undefined>> = { cm: 0.01, meter: 1, in: 0.0254 };

/** Of a product or a roll. */
type Measures = {
  id?: string;
  width?: number | null;
  widthUnit?: string | null;
  gramWeight?: number | null;
  gramWeightUnit?: string | null;
};

/** What a metre of cloth weighs, in kg, by its width and weight. */
function weightOfMetre({ width, widthUnit, gramWeight, gramWeightUnit }: Measures) {
  if (!gramWeight) return undefined;
  if (gramWeightUnit === 'g_m') return gramWeight / 1000;
  return width ? (gramWeight * width * widthInMetres[widthUnit ?? 'cm']!) / 1000 : undefined;
}

/** How much of `unit` one `own` of a cloth is; undefined where nothing tells that. */
export function rateOf(unit: string, own: string, cloth?: Measures): number | undefined {
  if (unit === own) return 1;
  const [to, from] = [metres[unit], metres[own]];
  if (from && to) return from / to;
  const weight = cloth && weightOfMetre(cloth);
  if (!weight) return undefined;
  if (unit === 'kg') return from && from * weight;
  return own === 'kg' && to ? 1 / (weight * to) : undefined;
}
