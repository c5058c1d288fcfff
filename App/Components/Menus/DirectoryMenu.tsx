import { StyleSheet, View } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { PopoverMenu } from './PopoverMenu';

type Props = { actions: Parameters<typeof PopoverMenu>[0]['data'] };

/** The uppermost row of a directory. The header of the contacts tab lies over its left part. */
export function DirectoryMenu({ actions }: Props) {
  return <View style={styles.row}>{actions.length > 0 && <PopoverMenu data={actions} />}</View>;
}

const [height, paddingTop] = isIos ? ifIphoneX([109, 65], [84, 40]) : [80, 28];

const styles = StyleSheet.create({
  row: {
    height,
    marginBottom: 8,
    paddingTop,
    paddingRight: 15,
    alignItems: 'flex-end',
  },
});
