/** How prices, widths and gram weights name their units. */
export const PriceUnitConversion: Record<string, string> = {
  rmb_yard: '元/码',
  rmb_meter: '元/米',
  rmb_kg: '元/公斤',
  rmb_piece: '元/件',
  usd_yard: '美元/码',
  usd_meter: '美元/米',
  usd_kg: '美元/公斤',
  usd_piece: '美元/件',
  eur_yard: '欧元/码',
  eur_meter: '欧元/米',
  eur_kg: '欧元/公斤',
  eur_piece: '欧元/件',
  jpy_yard: '日元/码',
  jpy_meter: '日元/米',
  jpy_kg: '日元/公斤',
  jpy_piece: '日元/件',
};

/**
 * Has the same keys as the English table below; a unit that is added to one needs its text in the
 * other.
 */
export const WidthUnitCNConversion: Record<string, string> = { cm: '厘米', meter: '米', in: '英寸' };
export const WidthUnitENConversion: Record<string, string> = { cm: 'cm', meter: 'm', in: "''" };
/**
 * `g_m2` and `gsm` both mean grams per square metre but keep their own spelling.
 */
export const GramWeightUnitConversion: Record<string, string> = { g_m2: 'g/m²', g_m: 'g/m', gsm: 'GSM' };
