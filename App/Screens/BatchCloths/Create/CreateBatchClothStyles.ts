/*
 * Holds the layout and colours that the panel of made rolls and the dialog for a new roll have in
 * common, so that both draw their counts and figures alike. Colours and text styles come from the
 * theme, so a change there reaches the screen through these entries.
 */
import { StyleSheet } from 'react-native';
import { Colors, Shades, Texts } from '@/Theme/Themes';

/**
 * `cloths` has a fixed height to give the paged grid a bounded area for its rows and page buttons.
 * In `input` the theme's text style is spread first, so that the keys after it win and the theme's
 * own object stays as it is.
 */
export const CreateBatchClothStyles = StyleSheet.create({
  container: { flex: 1, backgroundColor: Colors.background },
  form: { paddingVertical: 10 },

  /** Over the form while the rolls below it are looked at. */
  dimmed: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    backgroundColor: Shades.dimmed,
  },
  panelHeader: {
    minHeight: 44,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: Colors.snow,
    borderTopWidth: 1,
    borderTopColor: Shades.control,
  },
  panelTitle: Texts.title,
  cloths: { height: 200, paddingHorizontal: 6, backgroundColor: Colors.background },
  counts: {
    minHeight: 40,
    paddingHorizontal: 14,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 14,
    backgroundColor: Colors.snow,
  },
  count: Texts.quiet,
  figure: Texts.title,

  /** In the dialog: what is there already, and what is typed. */
  made: { paddingHorizontal: 20, paddingVertical: 8, gap: 2 },
  inputRow: {
    minHeight: 48,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    backgroundColor: Colors.snow,
  },
  input: { ...Texts.body, flex: 1, minWidth: 0, padding: 0, height: 44, textAlign: 'right' },
  divider: { height: 1, backgroundColor: Shades.control },
  buttons: { flexDirection: 'row', gap: 8, padding: 8, backgroundColor: Colors.snow },
  button: { flex: 1, minHeight: 56, paddingHorizontal: 2 },
});
