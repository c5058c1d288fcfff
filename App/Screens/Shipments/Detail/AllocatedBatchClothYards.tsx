/*
 * Lists rolls that come with the route, five to a row, and opens the detail of the one that is
 * pressed. It makes no query of its own, which is why the list has no refresh.
 */
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import { PickedBatchClothTile } from '@/Components/Rolls/PickedBatchClothTile';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';

type Roll = NonNullable<ComponentProps<typeof PickedBatchClothTile>['data']> & { code: string };

/** The rolls that the caller hands over, such as those sent back for repair. */
export function AllocatedBatchClothYards({ navigation, route }: Screen) {
  // Without rolls in the route the list is empty. The one product goes along to the detail of
  // whichever roll is opened.
  const { batchCloths = [], product } = paramsOf<'RefundPickedBatchClothDetail'>(route);
  const open = ({ code }: Roll) => navigation.navigate('BatchClothDetail', { code, product });
  // The list counts from 0 and the tiles from 1.
  return (
    <View style={TabbedDetailStyles.container}>
      <NavBar title="已配布匹细码" />
      <PaginatedList
        data={batchCloths as Roll[]}
        numColumns={5}
        noRefresh
        renderItem={(roll, index) => (
          <PickedBatchClothTile data={roll} index={index + 1} clickBatchCloth={() => open(roll)} />
        )}
      />
    </View>
  );
}
