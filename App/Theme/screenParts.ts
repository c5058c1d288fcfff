/*
 * Plain style objects that screens spread into their own sheets or take whole, as
 * ProductCardStyles does with productBlock and ProductListScreenStyles with screen. They are not
 * sheets themselves, and "as const" keeps their literal types fit for StyleSheet.create. The
 * header's height and top padding are chosen as a pair when the module loads and must change
 * together: 90 less 40 and 75 less 25 both leave 50 for the row on iOS, and 55 less 10 leaves 45
 * elsewhere.
 */
import { StyleSheet } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import Colors from './Colors';
import Fonts from './Fonts';
import Metrics from './Metrics';

/** What the style sheets of screens have in common. */

const [height, paddingTop] = isIos ? ifIphoneX([90, 40], [75, 25]) : [55, 10];

/**
 * Set only at the bottom, so stacked rows show one line between them, not two. listRow and two
 * parts of the dialogs spread it, so a new colour here changes lists and dialogs alike.
 */
const hairline = {
  borderBottomWidth: StyleSheet.hairlineWidth,
  borderBottomColor: Colors.darkBorder,
} as const;

/**
 * The flex makes the ground reach down the whole screen even when the content is short, provided
 * the parent has a height to fill.
 */
export const screen = { flex: 1, backgroundColor: Colors.background } as const;

/** Takes the room that is left. */
export const fill = { flex: 1 } as const;

/** The header row of a screen that hides the navigator's, clear of the status bar. */
export const headerRow = {
  width: '100%',
  height,
  paddingTop,
  paddingHorizontal: 15,
  flexDirection: 'row',
  alignItems: 'center',
  backgroundColor: Colors.snow,
} as const;

/** A row of a list that reaches from edge to edge. */
export const listRow = {
  minHeight: 50,
  paddingHorizontal: 15,
  flexDirection: 'row',
  alignItems: 'center',
  gap: 10,
  backgroundColor: Colors.snow,
  ...hairline,
} as const;

/** What a screen is called, and a window that covers one. */
export const barTitle = { maxWidth: 250, fontSize: 15, color: Colors.black, textAlign: 'center' } as const;

/**
 * The fixed 120 less 12 of padding above and below leaves 96 for the text, and longer comments
 * scroll inside a multiline field. Android would centre the text of such a field vertically, so
 * textAlignVertical keeps the first line at the top.
 */
export const commentInput = {
  width: '100%',
  height: 120,
  padding: 12,
  fontSize: Fonts.size.small,
  color: Colors.content,
  textAlignVertical: 'top',
  backgroundColor: Colors.snow,
} as const;

/**
 * The shadow is Colors.primary written out, since #108EE9 is 16, 142, 233: a new primary colour
 * needs the same change here. FloatingCartStyles holds these values as well and doesn't read them
 * from here, so an edit in one place leaves the other as it was.
 */
export const floatingCart = {
  shoppingCartContainer: { position: 'absolute', right: 20, bottom: 70, zIndex: 10 },
  shoppingCart: {
    width: 50,
    height: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primary,
    boxShadow: '0 4px 10px rgba(16, 142, 233, 0.35)',
  },
} as const;

/** A product with its values, two to a row, its progress and its price. */
export const productBlock = {
  container: {
    marginBottom: Metrics.marginVertical,
    padding: 12,
    borderRadius: 8,
    backgroundColor: Colors.snow,
  },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  title: { flexShrink: 1, fontSize: Fonts.size.medium, fontWeight: 'bold', color: Colors.content },
  right: { marginLeft: 'auto', alignItems: 'flex-end' },
  content: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 6 },
  item: { width: '50%', flexDirection: 'row', alignItems: 'center', paddingVertical: 4, paddingRight: 8 },
  label: { marginRight: 6, fontSize: Fonts.size.small, color: Colors.label },
  countField: { flexDirection: 'row', alignItems: 'baseline', gap: 3 },
  count: { fontSize: Fonts.size.small, color: Colors.primary },
  process: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 8 },
  processText: { fontSize: Fonts.size.little, color: Colors.description },
  processBar: { flex: 1, height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: Colors.border },
  percentWrap: { minWidth: 36, alignItems: 'flex-end' },
  percent: { height: '100%', borderRadius: 3, backgroundColor: Colors.primary },
  percentText: { fontSize: Fonts.size.little, color: Colors.primary },
  price: { flexDirection: 'row', alignItems: 'baseline' },
  priceText: { fontSize: Fonts.size.medium, color: Colors.bloodOrange },
  priceUnit: { fontSize: Fonts.size.little, color: Colors.bloodOrange },
  badgePlaceholder: { width: 6 },
} as const;

/** Dialogs that screens draw themselves. */
export const dialogs = {
  modalView: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.windowTint },
  modalAlertView: { width: 270, borderRadius: 10, overflow: 'hidden', backgroundColor: Colors.snow },
  modalAlertTitleView: { minHeight: 50, alignItems: 'center', justifyContent: 'center', ...hairline },
  modalAlertTouchView: {
    width: '100%',
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    ...hairline,
  },
  modalAlertTouchViewText: { fontSize: Fonts.size.medium, color: Colors.primary },
  modalDeleteView: {
    width: 330,
    padding: 25,
    borderRadius: 10,
    alignItems: 'center',
    backgroundColor: Colors.snow,
  },
  modalDeleteTitle: { fontSize: Fonts.size.h6, fontWeight: 'bold', color: Colors.content },
  modalDeleteContent: {
    marginVertical: 16,
    fontSize: Fonts.size.small,
    lineHeight: 21,
    textAlign: 'center',
    color: Colors.description,
  },
  modalDeleteTouchView: {
    width: 250,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primary,
  },
  modalDeleteTouchViewText: { fontSize: Fonts.size.medium, color: Colors.snow },
} as const;
