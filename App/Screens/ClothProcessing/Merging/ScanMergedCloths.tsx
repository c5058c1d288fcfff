/*
 * Collects two different rolls by scan or by hand and passes them on to the choice of which one to
 * keep. `useCodes` looks up each code and hands the roll to `take`, which decides whether it joins
 * the list. The button for the next step opens once the list is full.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { TileGrid } from '@/Components/Rolls/RollTile';
import { ScannedClothRow } from '@/Components/Rolls/ScannedClothRow';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { FullBatchClothFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { ScanHint } from '@/Scanning/Codes/ScanHint';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { useCodes } from '@/Scanning/Codes/useCodes';
import { findCloth } from '@/Screens/BatchCloths/queries';
import styles from '@/Theme/MergeCustomersStyles';

/** So many rolls become one. */
const wanted = 2;

/** Reads the two rolls that are to be joined. */
export const ScanMergedCloths = withData([findCloth], function ScanMergedCloths({ findCloth, navigation }) {
  const [cloths, setCloths] = useState<readonly FullBatchClothFragment[]>([]);
  const codes = useCodes({
    cloth: {
      find: async (code) => (await findCloth.ask({ code })).batchCloth,
      take(cloth) {
        // A roll read twice must not fill both places. With one roll in the list, reading it again
        // replaces it with the fresh data. With two, a repeat is ignored, and a third roll is
        // refused until one is removed.
        const others = cloths.filter(({ id }) => id !== cloth.id);
        if (others.length === wanted) throw new Error('每次只能合两匹布，请先移除一匹');
        if (cloths.length < wanted) setCloths([...others, cloth]);
      },
    },
  });

  // The camera is closed first, as this screen stays open beneath the next one. `merged` empties
  // the list once the rolls are joined, so whoever comes back does not find them here again.
  const lead = () => {
    codes.openCamera(false);
    navigation.navigate('check', { cloth: cloths, merged: () => setCloths([]) });
  };

  return (
    <View style={styles.container}>
      <ScanNavBar codes={codes} title={codes.waiting ? '正在读取布匹信息...' : '选择布匹'} />
      <ScanInput codes={codes} placeholder="手动输入布匹编号" />
      <ScrollView contentContainerStyle={own.list}>
        {cloths.length === 0 && <ScanHint>请扫描要合并的两匹布</ScanHint>}
        <TileGrid perRow={4}>
          {cloths.map((cloth) => (
            <ScannedClothRow
              key={cloth.id}
              data={cloth}
              onDelete={(code) => setCloths((all) => all.filter((each) => each.code !== code))}
            />
          ))}
        </TileGrid>
      </ScrollView>
      <ScreenFooter>
        <Button title="下一步" disabled={cloths.length < wanted} onPress={lead} />
      </ScreenFooter>
    </View>
  );
});

const own = StyleSheet.create({
  list: { padding: 8 },
});
