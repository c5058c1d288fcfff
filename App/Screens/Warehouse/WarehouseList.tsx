/*
 * Lists the warehouses as tabs, each with its zones and the number of shelves in them. Tapping a
 * zone opens its positions and hands over the id in `data`, where the query of that screen looks
 * for it. The menu in the bar leads to the lists of rolls.
 */
import { View } from 'react-native';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { NavBar } from '@/Components/NavBar';
import { withData } from '@/Data/withData';
import { openRollView, rollViews } from '@/Screens/BatchCloths/openRollView';
import { navigate, paramsOf } from '@/Store/navigation';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { PlaceTabs } from './PlaceTabs';
import { fetchWarehousesList } from './queries';

/** The warehouses with their zones: a third view of the stock, beside the two lists of rolls. */
export const WarehouseList = withData([fetchWarehousesList], function WarehouseList({ warehouses, route }) {
  /** Rolls of raw cloth have no dye vats. */
  const views =
    paramsOf<'index'>(route).routeName === 'raw'
      ? (['RawBatchCloths'] as const)
      : (['RawBatchCloths', 'BatchCloths'] as const);
  // `areas` stays undefined until there are warehouses, and `PlaceTabs` gets the query beside it.
  return (
    <View style={ListScreenStyles.container}>
      <NavBar
        title="仓库列表"
        rightElement={
          <PopoverMenu
            data={views.map((view) => ({
              label: rollViews[view],
              // The key and the parameters of this route go along, so the view that opens is given
              // what this one was opened with.
              onPress: () => openRollView(view, route.key, route.params),
            }))}
          />
        }
      />
      <PlaceTabs
        query={warehouses}
        areas={warehouses.warehouses?.map(({ id, name, zones }) => ({
          id,
          name,
          places: zones.map((zone) => ({
            id: zone.id,
            name: zone.name,
            rows: [
              ['区域名：', zone.name],
              ['下属货架：', zone.shelves.length],
            ],
          })),
        }))}
        onPress={({ id }) => navigate('stockZone', { data: { id } })}
      />
    </View>
  );
});
