/*
 * Builds the styles of draft previews and detail pages from a few fragments that are spread into
 * the sheets below. The first sheet is itself spread into the exported object, so its styles are
 * read directly from it, while product, header, cost and fieldItem stay sheets of their own. That
 * lets names such as container, label and badge return in several groups with different values.
 * The groups come after the spread, so a style called header in the first sheet would be replaced
 * by the group of that name.
 */
import { StyleSheet } from 'react-native';
import Colors from './Colors';
import Fonts from './Fonts';
import FormScreenStyles from './FormScreenStyles';
import Metrics from './Metrics';
import Shades from './Shades';
import Texts from './Texts';

/**
 * Without "as const" the values would widen to string and no longer fit the style types. Styles
 * that spread this put their own keys after it, since the later key wins: buttons adds
 * justifyContent that way.
 */
const row = { flexDirection: 'row', alignItems: 'center' } as const;
/**
 * Sets no direction, so in React Native's default column alignItems centres across and
 * justifyContent centres down. The box needs a height of its own or flex for the second to show,
 * such as the 44 of an action.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;
/**
 * Pushes the first child to the left edge and the last to the right. React Native doesn't shrink
 * children by default, so a long value needs flexShrink, as infoRightText has, to wrap instead of
 * running out of the row.
 */
const spread = { ...row, justifyContent: 'space-between' } as const;
/**
 * Draws the thinnest line the screen can show, 0.5 on a display with two pixels to the point. A
 * last row drops it with productItemLast, which must follow productItem in the style array, or the
 * line stays.
 */
const rule = { borderBottomWidth: Metrics.hairlineWidth, borderBottomColor: Colors.darkBorder } as const;
/**
 * Light text of size 11 for a coloured ground: badgeText and tagText take it unchanged, here and
 * in the header group, so an edit reaches them together.
 */
const white = { fontSize: Fonts.size.little, color: Colors.snow } as const;
/**
 * Has no width, so in a column it would stretch across its parent; tag adds alignSelf to stay as
 * wide as its text. redBadge sets its background after the spread, because before it the chip's
 * own colour would win.
 */
const chip = {
  paddingVertical: 2,
  paddingHorizontal: 6,
  borderRadius: 2,
  backgroundColor: Colors.lightPrimary,
} as const;
/**
 * The padding counts on all four sides: a block 375 wide leaves 351 for its content.
 */
const block = { padding: 12, backgroundColor: Colors.snow } as const;

/** For previews of drafts and detail pages. */
const DraftDetailStyles = {
  ...StyleSheet.create({
    container: FormScreenStyles.container,
    list: { flex: 1 },
    tabContent: { flex: 1, padding: Metrics.marginHorizontal },
    linkTo: row,
    safety: { paddingBottom: 60 },
    done: { color: Colors.negative },
    middleInfo: { ...block, marginVertical: Metrics.marginVertical },
    modalHeader: { ...spread, height: 50, paddingHorizontal: 15, ...rule },
    headerTitle: Texts.name,
    nav: { ...spread, ...block },
    title: Texts.name,
    customer: Texts.name,
    applyer: Texts.label,
    products: { marginTop: Metrics.marginVertical },

    infoTitleText: Texts.name,
    infoTextView: { ...spread, paddingVertical: 5 },
    infoLeftText: Texts.label,
    infoRightText: { ...Texts.text, flexShrink: 1, textAlign: 'right' },
    red: { color: Colors.fire },
    infoContentTextView: { flexDirection: 'row', paddingVertical: 5 },
    infoContentLeftText: { ...Texts.label, width: 80 },
    infoContentRightText: { ...Texts.text, flex: 1 },

    actions: { height: 44, flexDirection: 'row', backgroundColor: Colors.snow },
    action: { width: '25%', height: 44, ...centred },
    actionText: Texts.link,
    badge: chip,
    badgeText: white,
    commentInput: {
      width: '100%',
      height: 120,
      padding: 12,
      fontSize: Fonts.size.small,
      color: Colors.content,
      textAlignVertical: 'top',
      backgroundColor: Colors.snow,
    },
    tabBar: { backgroundColor: Colors.snow },
    button: { height: 44, borderRadius: Metrics.buttonRadius, ...centred, backgroundColor: Colors.primary },
    tabButtonView: { flex: 1, ...centred },
    tabButtonViewImage: { width: 24, height: 24 },
    tabButtonViewText: { marginTop: 2, fontSize: 12, color: Colors.description },
    storageButton: { ...row, height: 44, paddingHorizontal: 12 },
    storageLine: { width: Metrics.hairlineWidth, height: 20, backgroundColor: Colors.steel },
    addressText: { ...Texts.text, lineHeight: 20 },
    tag: { ...chip, alignSelf: 'flex-start' },
    tagText: white,
    modalView: {
      flex: 1,
      ...centred,
      backgroundColor: Colors.windowTint,
    },
    modalAlertView: { width: 270, borderRadius: 10, overflow: 'hidden', backgroundColor: Colors.snow },
    modalAlertTitleView: { minHeight: 50, ...centred, ...rule },
    modalAlertTouchView: {
      width: '100%',
      height: 44,
      ...centred,
      ...rule,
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
      ...centred,
      backgroundColor: Colors.primary,
    },
    modalDeleteTouchViewText: { fontSize: Fonts.size.medium, color: Colors.snow },

    emptyListView: { flex: 1, alignItems: 'center', paddingTop: 40 },
    emptyListImage: { width: 240, height: 120 },
    emptyListText: { marginTop: 10, fontSize: Fonts.size.h6, color: Shades.night },
    emptyListDescription: { marginTop: 10, fontSize: Fonts.size.small, color: Shades.explanation },
  }),

  product: StyleSheet.create({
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
    headerView: { ...spread, marginBottom: 6 },
    titleItem: { ...row, width: '100%', paddingVertical: 4 },
  }),

  header: StyleSheet.create({
    container: { backgroundColor: Colors.snow },
    section: { ...block, ...rule },
    order: { ...Texts.name, flexShrink: 1 },
    content: { flex: 1 },
    header: spread,
    top: { ...spread, marginBottom: 6 },
    info: { ...row, flexWrap: 'wrap', gap: 8 },
    customer: Texts.name,
    contentText: { ...Texts.text, flexShrink: 1 },
    contentLabel: Texts.label,
    applyer: { ...row, marginTop: 6 },
    applyerText: Texts.label,
    icon: { marginRight: 6 },
    redBadge: { ...chip, backgroundColor: Colors.redDot },
    badge: chip,
    badgeText: white,
    products: { marginTop: 8 },
    productItem: { ...row, paddingVertical: 8, ...rule },
    productItemLast: { borderBottomWidth: 0 },
    productItemContent: { flex: 1, marginLeft: 10 },
    productItemText: Texts.text,
    imagePlaceholder: { width: 54, height: 54, borderRadius: 4, backgroundColor: Colors.background },
    imagesWrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    link: Texts.link,
    linkDivision: {
      width: Metrics.hairlineWidth,
      height: 14,
      marginHorizontal: 10,
      backgroundColor: Colors.steel,
    },
    linkWrap: row,
    buttons: { ...row, justifyContent: 'flex-end', gap: 10, marginTop: 10 },
  }),

  cost: StyleSheet.create({
    container: {
      marginTop: 10,
      padding: 10,
      borderRadius: 4,
      backgroundColor: Colors.sectionBackground,
    },
    label: Texts.label,
    highlight: { fontSize: Fonts.size.medium, color: Colors.bloodOrange },
    hiddenLabel: { opacity: 0 },
  }),

  /** A label and its value. */
  fieldItem: StyleSheet.create({
    container: { flexDirection: 'row', alignItems: 'flex-start', marginBottom: 1.4 * Metrics.marginVertical },
    last: { marginBottom: 0 },
    // Six characters take one line on the smallest phone, too.
    label: { width: '38%', paddingRight: 4 },
    labelText: { fontSize: Fonts.size.medium, lineHeight: 22, color: Colors.label },
    extra: { width: '62%' },
    extraText: { fontSize: Fonts.size.medium, lineHeight: 22, color: 'rgba(0, 0, 0, 0.65)' },
  }),
};

/**
 * Some values only work together. In fieldItem the 38% of the label and the 62% of the extra fill
 * the row exactly, and the label's right padding lies within its share. Four actions of 25% fill
 * their bar, and two product items of 50% fill a line. The delete dialog is 330 wide with 25 of
 * padding, which leaves 280 for its button of 250. percent sets no width, so the screen must add
 * the share that is done. hiddenLabel is transparent but keeps its room, which holds the
 * alignment.
 */
export default DraftDetailStyles;
