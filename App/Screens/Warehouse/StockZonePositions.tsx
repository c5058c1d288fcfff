/*
 * Shows one stock zone as tabs of shelves, with a row of name, number and roll count for each
 * position. The zone's id comes from the route, from which the query takes its variable. Tapping a
 * position replaces this screen with the list of rolls narrowed to that position, while the button
 * in the bar opens the same list without a filter.
 */
import { View } from 'react-native';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { rollViews } from '@/Screens/BatchCloths/openRollView';
import { type Params, replace } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { PlaceTabs } from './PlaceTabs';
import { fetchStockZone } from './queries';

/** The shelves of a zone, and how many rolls lie in each of their positions. */
export const StockZonePositions = withData(
  [fetchStockZone],
  function StockZonePositions({ stockZone, route }) {
    /** Closes the warehouses: whoever goes back from the rolls has seen enough of them. */
    const openRolls = (params?: Params) => replace(route.key, 'BatchCloths', params);
    // Without a zone `areas` is undefined, not an empty list. The count is the total of the page
    // info, since the query asks for one roll per page.
    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title="仓位列表"
          rightElement={<TextButton title={rollViews.RawBatchCloths} onPress={() => openRolls()} />}
        />
        <PlaceTabs
          query={stockZone}
          areas={stockZone.stockZone?.shelves.map(({ id, name, positions }) => ({
            id,
            name,
            places: positions.map((position) => ({
              id: position.id,
              name: position.name,
              rows: [
                ['仓位名：', position.name],
                ['仓位编号：', position.id],
                ['布匹数量：', position.batchCloths.pageInfo.totalCount],
              ],
            })),
          }))}
          onPress={({ id, name }) => openRolls({ data: { stockPositionId: id, stockPositionName: name } })}
        />
      </View>
    );
  },
);
