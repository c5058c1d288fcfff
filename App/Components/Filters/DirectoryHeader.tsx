import { StyleSheet, View } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { IconButton } from '../IconButton';
import { PopoverMenu } from '../Menus/PopoverMenu';
import { FilterHeaderWithSections } from './FilterHeaderWithSections';

type Props = Parameters<typeof FilterHeaderWithSections>[0] & {
  actions?: Parameters<typeof PopoverMenu>[0]['data'];
  /** The button that makes a new entry. */
  create: { label: string; onPress: () => void };
};

/** The menu and the filters of a directory. The header of the contacts tab lies over the left of the menu's row. */
export const DirectoryHeader = ({ actions = [], create, ...filters }: Props) => (
  <>
    <View style={styles.menu}>{actions.length > 0 && <PopoverMenu data={actions} />}</View>
    <FilterHeaderWithSections
      {...filters}
      leftIcon={false}
      topPaddingHorizontal={15}
      bottomPaddingLeft={15}
      rightElement={<IconButton name="plus" size={28} {...create} />}
    />
  </>
);

const [height, paddingTop] = isIos ? ifIphoneX([109, 65], [84, 40]) : [80, 28];

const styles = StyleSheet.create({
  menu: { height, marginBottom: 8, paddingTop, paddingRight: 15, alignItems: 'flex-end' },
});
