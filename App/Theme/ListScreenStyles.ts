import { StyleSheet } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import Colors from './Colors';

const [height, paddingTop] = isIos ? ifIphoneX([90, 40], [75, 25]) : [55, 10];

/** For list screens. */
const ListScreenStyles = StyleSheet.create({
  container: { flex: 1, backgroundColor: Colors.background },
  /** The row of a screen that hides the navigator's header, clear of the status bar. */
  header: {
    width: '100%',
    height,
    paddingTop,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.snow,
  },
  /** Reaches from edge to edge. */
  row: {
    minHeight: 50,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    backgroundColor: Colors.snow,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
});

export default ListScreenStyles;
