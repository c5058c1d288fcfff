import { useRef } from 'react';
import { View } from 'react-native';
import { NavBar } from '@/Components/NavBar';
import { useStill } from '@/Data/connection/changes';
import { tellFailure } from '@/Data/refusals';
import { withData } from '@/Data/withData';
import { leave, paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { fetchBatchCloths } from '../../BatchCloths/listQueries';
import { useStockMoves } from '../pickingKinds';
import type { StockRoll } from './PickableClothTile';
import { ChosenLine, StockRolls } from './StockRolls';
import { stockFilters, warehouseStockFilters } from './stockFilters';
import { unitTotals } from './unitTotals';
import { useChosen } from './useChosen';

/**
 * Each touch picks a roll: by the `onItemPress` of the screen below, whose promise fails where the roll is refused, or
 * for the shipment's line that is named in the route. The list stays open for further ones.
 */
export const ChooseFromStock = withData([fetchBatchCloths], function ChooseFromStock({ batchCloths, route }) {
  const { parentType, shipmentItemId, onItemPress, noWarehouse, batchClothsOrderBy } =
    paramsOf<'PickedBatchClothDetail'>(route);
  useStill();
  const isOfShipment = parentType === 'ProductItem';
  const moves = useStockMoves('ShipmentItem');
  const chosen = useChosen<StockRoll>();
  const underWay = useRef(new Set<string>());

  async function pick({ code }: StockRoll) {
    await moves.pick({ code, lineId: shipmentItemId! });
    Toast.success('出仓成功');
  }

  const press = useNewest(async (roll: StockRoll) => {
    if (underWay.current.has(roll.id)) return;
    underWay.current.add(roll.id);
    const isNew = chosen.add(roll);
    try {
      await (isOfShipment ? pick(roll) : onItemPress?.(roll));
    } catch (error) {
      // One that is picked already keeps its mark, however often it is touched.
      if (isNew) chosen.remove(roll);
      tellFailure(error);
    }
    underWay.current.delete(roll.id);
  });

  return (
    <View style={FormScreenStyles.container}>
      <NavBar title="选择布匹" leftClick={() => leave(route.key)} />
      <StockRolls
        rolls={batchCloths}
        filters={noWarehouse ? stockFilters : warehouseStockFilters}
        sort={batchClothsOrderBy}
        chosen={chosen}
        onPress={press}
      >
        <ChosenLine>{unitTotals(chosen.chosen, isOfShipment)}</ChosenLine>
      </StockRolls>
    </View>
  );
});
