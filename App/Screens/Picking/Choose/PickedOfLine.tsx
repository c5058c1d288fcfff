/*
 * Lists the rolls picked for a line, five in a row, in one of two modes. Normally a touch hands
 * the roll to the callback from the params or, without one, opens its detail. In batch mode the
 * tiles show what is checked, and a bar takes the place of the footer button. Submitting closes
 * the screen and passes the checked values on.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { BatchBar } from '@/Components/Lists/BatchBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { useBatch } from '@/Components/Lists/useBatch';
import { NavBar } from '@/Components/NavBar';
import { PickedBatchClothTile } from '@/Components/Rolls/PickedBatchClothTile';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { withData } from '@/Data/withData';
import { leave, navigate } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { useNewest } from '@/Utilities/useNewest';
import { fetchBatchCloths } from '../../BatchCloths/listQueries';
import type { StockRoll } from './PickableClothTile';
import { PrintPageMenu } from './PrintPageMenu';

/** The rolls that were picked for a line. Several can be handed to the screen below, which knows what to do to them. */
export const PickedOfLine = withData([fetchBatchCloths], function PickedOfLine({ batchCloths, route }) {
  // All three are optional: without multiMode, or with no rolls loaded, there is no button to
  // start batch mode and the screen just shows the rolls.
  const { onItemPress, multiMode = false, onSubmitMultiMode } = route.params ?? {};
  const rolls = batchCloths.batchCloths?.nodes;
  const batch = useBatch(rolls);

  // The callback replaces the detail screen and does not come on top of it; a caller that wants
  // both has to navigate itself.
  const open = useNewest((roll: StockRoll) =>
    onItemPress ? onItemPress(roll) : navigate('BatchClothDetail', { code: roll.code }),
  );
  const submit = () => {
    // What the screen below asks now, it asks where it can be seen.
    leave(route.key);
    // The checked values belong to the render in which the button was touched, so leaving first
    // does not lose them.
    onSubmitMultiMode?.(batch.checkedValues);
  };

  return (
    <View style={FormScreenStyles.container}>
      <NavBar
        title="已配布匹"
        leftClick={() => leave(route.key)}
        rightElement={<PrintPageMenu rolls={rolls} />}
      />
      <PaginatedList
        {...pagedRows(batchCloths, 'batchCloths')}
        numColumns={5}
        listStyle={styles.list}
        renderItem={(roll, index) => (
          <PickedBatchClothTile
            data={roll}
            index={index + 1}
            showSecondary
            multiMode={batch.batchOperate}
            checkedValues={batch.checkedValues}
            changeSelectedItem={batch.onChangeChecked}
            clickBatchCloth={open}
          />
        )}
      />
      {batch.batchOperate ? (
        <BatchBar
          title="提交"
          count={batch.checkedValues.length}
          busy={false}
          onSubmit={submit}
          onClose={batch.endBatch}
        />
      ) : (
        multiMode &&
        !!rolls?.length && (
          <ScreenFooter>
            <Button title="选择布匹" onPress={batch.startBatch('batchUpdateBatchCloths')} />
          </ScreenFooter>
        )
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  list: { paddingHorizontal: 5 },
});
