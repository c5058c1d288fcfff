/*
 * Takes a position by scan, by typing or from a list, shows what lies in it and hands it to the
 * step that scans the rolls. All three ways end in the same take, which alone decides whether a
 * position is set. While it is shown, changes made elsewhere are fetched again.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { useChangedElsewhere } from '@/Data/connection/changes';
import type { StockPositionQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { codeKinds } from '@/Scanning/Codes/codeKinds';
import { ScanHint } from '@/Scanning/Codes/ScanHint';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { scanSound } from '@/Scanning/Codes/scanSound';
import { useCodes } from '@/Scanning/Codes/useCodes';
import { fetchStockPosition } from '@/Screens/Warehouse/queries';
import { navigate } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';

type Position = StockPositionQuery['stockPosition'];

/** Finds the position in which rolls are to lie. */
export const PositionScanStep = withData(
  [fetchStockPosition],
  function PositionScanStep({ stockPosition: query, navigation }) {
    const [position, setPosition] = useState<Position>(null);
    // The handlers use codes before it seems to exist. That works because they run only after a
    // code was read, when the constant has its value.
    const codes = useCodes(
      {
        position: {
          find: (code) => query.ask({ id: code }),
          // The order counts: the old position is cleared before the error is thrown, or the next
          // step could still be reached with it. The camera closes either way, while the sound of
          // success is kept for a position that was found.
          take({ stockPosition }) {
            // Where there is none, nothing may go to the one before.
            setPosition(stockPosition);
            codes.openCamera(false);
            if (!stockPosition) throw new Error(codeKinds.position.missing);
            scanSound.success({});
          },
        },
      },
      { single: true },
    );
    // The list hands its choice to codes.read as if it had been scanned, so lookup, error and
    // sound are the same.
    const choose = () =>
      navigate('SelectStockPosition', {
        selectPosition: ({ stock_position }: { stock_position: string }) => codes.read(stock_position),
      });
    // Shows what the position holds by then.
    useChangedElsewhere(async () => {
      if (!position) return;
      const { stockPosition } = await query.ask({ id: position.id });
      // Another position may have been scanned during the question. Its id then differs from the
      // one asked about, and the late answer is dropped instead of replacing it.
      setPosition((shown) => (shown?.id === position.id ? stockPosition : shown));
    });
    // The button is disabled without a position, which is what the exclamation marks rely on. The
    // camera is closed because this screen may stay mounted beneath the next.
    const lead = () => {
      codes.openCamera(false);
      navigation.navigate('incoming', { uuid: position!.id, name: position!.name });
    };

    // The card needs the rolls as well as the position; without either, the hint to scan stands in
    // its place.
    const rolls = position?.batchCloths;
    return (
      <View style={FormScreenStyles.container}>
        <ScanNavBar codes={codes} title="选择仓位" />
        <FormProgressBar alone total={2} current={1} />
        <ScanInput codes={codes} placeholder="使用码枪或手动输入仓库码">
          {!codes.cameraOpen && <TextButton title="选择仓位" onPress={choose} />}
        </ScanInput>
        <ScrollView contentContainerStyle={styles.content}>
          {position && rolls ? (
            <Card style={styles.card}>
              <Facts
                facts={[
                  ['仓位名称：', position.name],
                  ['仓位编号：', position.id],
                  ['仓位布匹匹数：', rolls.pageInfo.totalCount],
                  [
                    '仓位布匹数量：',
                    [rolls.totalBalanceLength, rolls.totalBalanceWeight, rolls.totalBalancePiece].join('，'),
                  ],
                ]}
              />
            </Card>
          ) : (
            <ScanHint>请扫描要放入布匹的仓位</ScanHint>
          )}
        </ScrollView>
        <ScreenFooter>
          <Button title="下一步" disabled={!position} onPress={lead} />
        </ScreenFooter>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  content: { padding: 10 },
  card: { paddingHorizontal: 15 },
});
