/*
 * Builds menu pictures from three independent choices: a motif, a pair of colours and an optional
 * mark. A name is looked up in one table, the motif found there is called with its tone, and a
 * mark, if there is one, is painted over the result in a dark badge. Motifs and marks share one 26
 * × 26 space, so their coordinates can be used without any shift.
 */
import type { ReactElement } from 'react';
import { Circle, Ellipse, Path, Rect, Svg } from 'react-native-svg';
import { inks } from './inks';

/** A main colour and its light shade. */
type Tone = readonly [string, string];
/**
 * Called as a plain function, not rendered as a component, so it should use no hooks. It returns
 * shapes without an Svg of their own.
 */
type Motif = (tone: Tone) => ReactElement;

/**
 * Each tone is ordered main, then light; swapping the two would invert the shading in the motifs
 * that read them.
 */
const blue: Tone = [inks.blue, inks.sky];
const teal: Tone = [inks.teal, inks.mint];
const green: Tone = [inks.green, inks.leaf];
const amber: Tone = [inks.amber, inks.cream];
const coral: Tone = [inks.coral, inks.rose];
const violet: Tone = [inks.violet, inks.lilac];
const hemp: Tone = [inks.hemp, inks.linen];

/**
 * Holds no fill, so paths that spread it set fill to none themselves. A strokeWidth given after
 * the spread replaces 1.6.
 */
const white = { stroke: 'white', strokeWidth: 1.6, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/**
 * The light cloth starts at y 10 under the body, which ends at 15, so it seems to hang down from
 * behind.
 */
const roll: Motif = ([main, light]) => (
  <>
    <Path d="M3.5 10v10.5a1.5 1.5 0 0 0 1.5 1.5h11.5a1.5 1.5 0 0 0 1.5-1.5V10z" fill={light} />
    <Path d="M6.5 4H20v11H6.5a3 5.5 0 0 1 0-11z" fill={main} />
    <Ellipse cx={20} cy={9.5} rx={3} ry={5.5} fill={light} />
    <Ellipse cx={20} cy={9.5} rx={1.2} ry={2.2} fill={main} />
  </>
);

/**
 * Painted from the bottom up. The bars are 6 high but start less than 6 apart, at 4, 9.7 and 15.5,
 * so no gap shows between them.
 */
const bolt: Motif = ([main, light]) => (
  <>
    <Rect x={3} y={15.5} width={20} height={6} rx={3} fill={main} />
    <Rect x={3} y={9.7} width={20} height={6} rx={3} fill={light} />
    <Rect x={3} y={4} width={20} height={6} rx={3} fill={main} />
    <Path d="M7 7h8M7 18.5h8" fill="none" {...white} />
  </>
);

/**
 * The light triangle folds inward from the slanted edge between (15.5, 3) and (21, 8.5); both
 * paths must share these points.
 */
const sheet: Motif = ([main, light]) => (
  <>
    <Path d="M7 3h8.5L21 8.5V21a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2V5a2 2 0 0 1 2-2z" fill={main} />
    <Path d="M15.5 3 21 8.5h-4a1.5 1.5 0 0 1-1.5-1.5z" fill={light} />
    <Path d="M9 12.5h8M9 16.5h5" fill="none" {...white} />
  </>
);

/**
 * The wheels ignore the tone and come last, so their white rims cut into the body.
 */
const truck: Motif = ([main, light]) => (
  <>
    <Path d="M16 9h3.5l4 4.5V19H16z" fill={light} />
    <Rect x={2.5} y={5} width={14} height={14} rx={2} fill={main} />
    <Circle cx={7.5} cy={19.5} r={2.7} fill={inks.ink} stroke="white" strokeWidth={1.2} />
    <Circle cx={18.5} cy={19.5} r={2.7} fill={inks.ink} stroke="white" strokeWidth={1.2} />
  </>
);

/**
 * The lines at 16.7 and 19.9 divide the door, which runs from 13.5 to 23, into three nearly equal
 * parts.
 */
const store: Motif = ([main, light]) => (
  <>
    <Path d="M3 11 13 4l10 7v10.5a1.5 1.5 0 0 1-1.5 1.5h-17A1.5 1.5 0 0 1 3 21.5z" fill={main} />
    <Path d="M7.5 13.5h11V23h-11z" fill={light} />
    <Path d="M7.5 16.7h11M7.5 19.9h11" fill="none" stroke={main} strokeWidth={1.2} />
  </>
);

const box: Motif = ([main, light]) => (
  <>
    <Path d="M3.5 9.5h19v11a2 2 0 0 1-2 2h-15a2 2 0 0 1-2-2z" fill={main} />
    <Path d="M6 4h14l2.5 5.5h-19z" fill={light} />
    <Path d="M10.5 9.5h5v5L13 13l-2.5 1.5z" fill="white" />
  </>
);

/**
 * A stroke of length .01 with round caps appears as a dot as wide as the stroke, here 2.2.
 */
const factory: Motif = ([main, light]) => (
  <>
    <Path d="M16.5 3.5h4.5l1 19h-6.5z" fill={light} />
    <Path
      d="M3 11.5l6 3.5v-3.5l6 3.5v-3.5l6 3.5v6a1.5 1.5 0 0 1-1.5 1.5h-15A1.5 1.5 0 0 1 3 21z"
      fill={main}
    />
    <Path d="M7.5 18.7h.01M12 18.7h.01M16.5 18.7h.01" fill="none" {...white} strokeWidth={2.2} />
  </>
);

/**
 * The rear coin reaches x 24 and the front one 20.5, so a light crescent of 3.5 stays visible.
 */
const coin: Motif = ([main, light]) => (
  <>
    <Circle cx={15.5} cy={13} r={8.5} fill={light} />
    <Circle cx={11.5} cy={13} r={9} fill={main} />
    <Path d="M8.5 8.8 11.5 13l3-4.2M8.7 13.3h5.6M8.7 16h5.6M11.5 13v5.2" fill="none" {...white} />
  </>
);

/**
 * The stripe does not use the round pen: round caps would stick out past the card's edges at 2.5
 * and 20.5.
 */
const card: Motif = ([main, light]) => (
  <>
    <Rect x={5.5} y={4} width={18} height={13} rx={2} fill={light} />
    <Rect x={2.5} y={8} width={18} height={14} rx={2} fill={main} />
    <Path d="M2.5 12.5h18" stroke="white" strokeWidth={2} />
    <Path d="M6 18h4" fill="none" {...white} />
  </>
);

const tag: Motif = ([main, light]) => (
  <>
    <Path d="M12 3h7l4 4v7l-8.5 8.5-9-9z" fill={light} />
    <Path d="M3 5a2 2 0 0 1 2-2h7.5l8.5 8.7a2 2 0 0 1 0 2.8l-6.5 6.5a2 2 0 0 1-2.8 0L3 12.5z" fill={main} />
    <Circle cx={7.7} cy={7.7} r={1.8} fill="white" />
  </>
);

const person: Motif = ([main, light]) => (
  <>
    <Circle cx={13} cy={8.5} r={5.5} fill={main} />
    <Path d="M3 22.5C3.5 17.8 7.5 15 13 15s9.5 2.8 10 7.5z" fill={light} />
    <Path d="M10 15.2 13 19l3-3.8z" fill={main} />
  </>
);

/**
 * The third strip is amber whatever the tone, so an amber tone would blur it with the first.
 */
const swatches: Motif = ([main, light]) => (
  <>
    <Rect x={3} y={4} width={9.5} height={18} rx={2} fill={main} />
    <Path d="M13.5 9.8l4.6-4.6a1.5 1.5 0 0 1 2.1 0l2.6 2.6a1.5 1.5 0 0 1 0 2.1l-9.3 9.3z" fill={light} />
    <Path d="M17 17.5h4.5A1.5 1.5 0 0 1 23 19v1.5a1.5 1.5 0 0 1-1.5 1.5h-9z" fill={inks.amber} />
    <Circle cx={7.7} cy={17.8} r={1.7} fill="white" />
  </>
);

/**
 * Ignores the tone it is given. The opacity of 0.85 lets the colours mix where the circles
 * overlap.
 */
const drops: Motif = () => (
  <>
    <Circle cx={9} cy={16.5} r={6.5} fill={inks.coral} />
    <Circle cx={17} cy={16.5} r={6.5} fill={inks.blue} fillOpacity={0.85} />
    <Circle cx={13} cy={9.5} r={6.5} fill={inks.amber} fillOpacity={0.85} />
  </>
);

/**
 * Each diamond starts 3.2 above its centre: for (8, 8) the corners are (8, 4.8), (11.2, 8), (8,
 * 11.2) and (4.8, 8).
 */
const print: Motif = ([main, light]) => (
  <>
    <Rect x={3} y={3} width={20} height={20} rx={3} fill={light} />
    {[8, 18].map((x) =>
      [8, 18].map((y) => (
        <Path key={`${x} ${y}`} d={`M${x} ${y - 3.2}l3.2 3.2-3.2 3.2-3.2-3.2z`} fill={main} />
      )),
    )}
    <Circle cx={13} cy={13} r={2} fill={main} />
  </>
);

const clipboard: Motif = ([main, light]) => (
  <>
    <Rect x={4.5} y={4.5} width={17} height={18.5} rx={2} fill={main} />
    <Rect x={9} y={2.5} width={8} height={4.5} rx={1.5} fill={light} />
    <Path d="M9 14.5l3 3 5.5-6" fill="none" {...white} strokeWidth={2} />
  </>
);

/**
 * The bars stand on y 22.5, so start and height must change together: 12 + 10.5, 7.5 + 15 and 3.5
 * + 19.
 */
const chart: Motif = ([main, light]) => (
  <>
    <Rect x={3.5} y={12} width={5} height={10.5} rx={1.5} fill={light} />
    <Rect x={10.5} y={7.5} width={5} height={15} rx={1.5} fill={main} />
    <Rect x={17.5} y={3.5} width={5} height={19} rx={1.5} fill={light} />
  </>
);

/** Small marks in the lower right corner: what happens to the thing shown. */
const marks = {
  into: 'M19.5 17v4.5M17.4 19.7l2.1 2.1 2.1-2.1',
  out: 'M19.5 22v-4.5M17.4 19.3l2.1-2.1 2.1 2.1',
  swap: 'M17 18.5h4.5l-1.3-1.3M22 20.5h-4.5l1.3 1.3',
  back: 'M18.5 17.2 17 18.7l1.5 1.5M17.2 18.7h3a1.5 1.5 0 0 1 0 3h-1.5',
  money: 'M18 17.3l1.5 1.9 1.5-1.9M17.9 20h3.2M19.5 19.2v2.8',
  mend: 'M17.5 21.5l3-3M19.8 17.3a1.7 1.7 0 0 0 2 2',
  plus: 'M19.5 17.3v4.4M17.3 19.5h4.4',
  time: 'M19.5 17.2v2.4l1.6 1',
  join: 'M17.2 17.8l1.6 1.7-1.6 1.7M21.8 17.8l-1.6 1.7 1.6 1.7',
  part: 'M18.4 17.8l-1.6 1.7 1.6 1.7M20.6 17.8l1.6 1.7-1.6 1.7',
};

/**
 * The third place may be left out; a mark that is missing from the table above fails the type
 * check.
 */
type Work = readonly [Motif, Tone, (keyof typeof marks)?];

/**
 * Names that begin with sample are violet and those that begin with raw are hemp. Names need not
 * have a picture of their own: ordersTeal and spotOrders look the same.
 */
const works = {
  orders: [sheet, blue],
  ordersTeal: [sheet, teal],
  ordersAmber: [sheet, amber],
  ordersGreen: [sheet, green],
  sampleOrders: [sheet, violet],
  preorders: [sheet, blue, 'time'],
  spotOrders: [sheet, teal],
  offers: [tag, blue],
  batchOffers: [tag, violet, 'plus'],
  strikeOffs: [swatches, violet],
  statistics: [chart, violet],
  customers: [person, blue],
  suppliers: [person, amber],

  products: [bolt, blue],
  productVariants: [swatches, blue],
  color: [drops, blue],
  pattern: [print, violet],
  productCategories: [tag, green],

  batchCloths: [roll, blue],
  intermediaryBatchCloths: [roll, teal],
  rawBatchCloths: [roll, hemp],
  sampleBatchCloths: [roll, violet],
  merge: [roll, green, 'join'],
  divide: [roll, amber, 'part'],
  sampleCut: [roll, violet, 'part'],
  rawCloths: [bolt, hemp],
  rawClothsProductVariants: [swatches, hemp],
  rawClothReceptionsPurchase: [bolt, hemp, 'into'],
  rawClothShipments: [truck, hemp],
  purchaseRefunds: [bolt, hemp, 'back'],

  productions: [factory, teal],
  selfProductions: [factory, green],
  repairProductions: [factory, amber, 'mend'],
  produceManage: [clipboard, teal],
  sampleProductions: [factory, violet],
  factories: [factory, blue],
  factoryExitOrders: [factory, coral, 'out'],
  rawClothsTransfers: [factory, hemp, 'swap'],
  productionReport: [chart, green],
  procedures: [chart, teal],

  incomingStorage: [store, green, 'into'],
  receptions: [box, green, 'into'],
  refund: [box, coral, 'back'],
  shipments: [truck, blue],
  sampleShipments: [truck, violet],
  transferShipments: [store, amber, 'swap'],
  warehouseShipments: [store, blue, 'out'],
  warehouseFinancialShipments: [store, blue, 'money'],
  sampleWarehouseShipments: [store, violet, 'out'],
  sampleWarehouseFinancialShipments: [store, violet, 'money'],
  warehouse: [store, blue],
  packages: [box, amber],
  stockCheck: [clipboard, amber],
  stockReport: [chart, blue],
  rawStockReport: [chart, hemp],
  sampleStockReport: [chart, violet],
  categoryStock: [chart, amber],
  openingStock: [store, teal, 'plus'],
  qualityControl: [clipboard, green],

  accounts: [card, blue],
  receivables: [coin, green],
  receivableItems: [sheet, green, 'money'],
  payables: [coin, coral],
  payableItems: [sheet, coral, 'money'],
  processingPayables: [factory, coral, 'money'],
  purchasePayables: [bolt, coral, 'money'],
  deposits: [card, amber, 'into'],
  receipts: [coin, green, 'into'],
  payments: [coin, coral, 'out'],
  reimbursements: [card, coral, 'back'],
  documents: [sheet, amber],
} satisfies Record<string, Work>;

/**
 * Taken from the table's keys, which satisfies keeps exact; a Record annotation would widen them
 * to string.
 */
export type WorkPictureName = keyof typeof works;

type Props = { name: WorkPictureName; size?: number };

/** The coloured picture of a menu entry. */
export function WorkPicture({ name, size = 26 }: Props) {
  // The annotation lets the third place be read from entries with just two, where mark is
  // undefined and the badge is skipped.
  const [motif, tone, mark]: Work = works[name];
  // The badge reaches 5.6 plus half its rim, 0.7, from (19.5, 19.5), so it ends at 25.8, just
  // inside the 26. It hides that corner of the motif.
  return (
    <Svg width={size} height={size} viewBox="0 0 26 26" aria-hidden>
      {motif(tone)}
      {mark && (
        <>
          <Circle cx={19.5} cy={19.5} r={5.6} fill={inks.ink} stroke="white" strokeWidth={1.4} />
          <Path d={marks[mark]} fill="none" {...white} strokeWidth={1.2} />
        </>
      )}
    </Svg>
  );
}
