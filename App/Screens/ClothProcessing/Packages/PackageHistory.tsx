/*
 * Lists the packages page by page and opens those that are still whole in the detail page, with
 * editing allowed. Each row decides from its own record whether it can be touched, so a package
 * that gets unpacked there is greyed out once its record changes.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { Touchable } from '@/Components/Touchable';
import type { PackageHistoryQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { fetchPackageHistory } from '@/Screens/BatchCloths/queries';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Colors, Fonts, Metrics, NewColors, Shades } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';

/**
 * Derived from the query, so a row can use only those fields that the query asks for.
 */
type Package = PackageHistoryQuery['packages']['nodes'][number];

function PackageRow({ pack, onPress }: { pack: Package; onPress: () => void }) {
  // What is unpacked or partly gone can't be changed any more.
  const isOpen = pack.status === 'packed' && pack.batchClothsAllInStore;
  // One colour serves number and time; the arrow takes the primary colour only in a row that
  // opens.
  const color = isOpen ? NewColors.content : Shades.chevron;
  return (
    <Touchable disabled={!isOpen} onPress={onPress} style={styles.row}>
      <Text style={[styles.number, { color }]}>包号：{pack.number ?? '-'}</Text>
      <Text style={[styles.time, { color }]}>{formatTime(pack.packedAt)}</Text>
      <Icon name="forward" size={14} color={isOpen ? Colors.primary : color} />
    </Touchable>
  );
}

/** The packages made so far. */
export const PackageHistory = withData(
  [fetchPackageHistory],
  function PackageHistory({ packages, navigation }) {
    // Editing can be granted without another check, because rows that mustn't be changed are
    // disabled and don't get here.
    const open = (id: string) => navigation.navigate('PackageDetail', { id, canEdit: true });
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="历史打包记录" />
        <PaginatedList
          {...pagedRows(packages, 'packages')}
          renderItem={(pack) => <PackageRow pack={pack} onPress={() => open(pack.id)} />}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  row: {
    height: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  number: { flex: 1, fontSize: Fonts.size.medium },
  time: { fontSize: Fonts.size.small },
});
