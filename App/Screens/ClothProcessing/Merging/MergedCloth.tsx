/*
 * Shows the roll that came out of a merge and offers to print its label. Until the query has a
 * roll, `MissingRecord` stands in place of the card, and since only the card opens the print
 * dialog, that cannot be opened without one. The footer button leaves by the key of the parent
 * route, so the whole flow is closed and not just this screen.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { Button } from '@/Components/Button';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { withData } from '@/Data/withData';
import { PrintBatchClothModal } from '@/Scanning/Printing/PrintBatchClothModal';
import { findCloth } from '@/Screens/BatchCloths/queries';
import { leave } from '@/Store/navigation';
import store from '@/Store/store';
import styles from '@/Theme/MergeCustomersStyles';
import { getParentRouteKey } from '@/Utilities/routes';
import { NewClothCard } from '../NewClothCard';

/** The roll that two have become, which needs a label. */
export const MergedCloth = withData([findCloth], function MergedCloth({ findCloth: query }) {
  // A flag is enough here, as there is a single roll. Submitting and closing both reset it.
  const [printVisible, setPrintVisible] = useState(false);
  const close = () => setPrintVisible(false);
  const { batchCloth } = query;
  return (
    <View style={styles.container}>
      <NavBar title="新布匹信息" />
      <ScrollView contentContainerStyle={styles.list}>
        {batchCloth ? (
          <NewClothCard roll={batchCloth} print="打印标签纸" onPrint={() => setPrintVisible(true)} />
        ) : (
          <MissingRecord query={query} />
        )}
      </ScrollView>
      <ScreenFooter>
        <Button title="完成合匹" onPress={() => leave(getParentRouteKey(store.getState().nav))} />
      </ScreenFooter>
      <PrintBatchClothModal batchCloth={batchCloth} visible={printVisible} onSubmit={close} onClose={close} />
    </View>
  );
});
