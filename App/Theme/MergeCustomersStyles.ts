/*
 * Styles for a list of cards, each with a tick box at its side. The box fills rightWrap, which is
 * 45 wide and keeps 10 clear of the card, so in a row 345 wide the card gets 290.
 */
import { StyleSheet } from 'react-native';
import Colors from './Colors';
import Fonts from './Fonts';
import FormScreenStyles from './FormScreenStyles';
import Metrics from './Metrics';

/** For screens that choose one among a few records: each on a card, with a box to tick beside it. */
const MergeCustomersStyles = StyleSheet.create({
  container: FormScreenStyles.container,
  list: { padding: 15, gap: 10 },
  field: { width: '100%' },
  label: { fontSize: Fonts.size.medium, color: Colors.label },
  value: { fontSize: Fonts.size.medium, color: Colors.black },
  left: { flex: 1 },
  right: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: Colors.snow,
  },
  rightWrap: { width: 45, marginLeft: 10 },
  rightActive: { backgroundColor: Colors.primary },
  statusWrap: {
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 2,
    backgroundColor: Colors.lightPrimary,
  },
  status: { fontSize: Fonts.size.small, color: Colors.snow },
  note: {
    padding: 15,
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.border,
  },
  noteText: {
    fontSize: Fonts.size.medium,
    lineHeight: Fonts.size.medium * 1.5,
    color: Colors.description,
  },
});

/**
 * rightActive changes only the background and must come after right in the style array. The note's
 * lines are 16 * 1.5 = 24 high, so they follow the font size.
 */
export default MergeCustomersStyles;
