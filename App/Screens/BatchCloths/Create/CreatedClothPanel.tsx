/*
 * Shows the rolls made so far as a header, a grid that folds away and a line of totals, and lets
 * those without a label be printed together. The list, the unit and whether the grid is open
 * belong to the caller; only the state of the print dialog is kept here. Rolls go to that dialog
 * by `batchClothId` and come back to the caller by `id`. The dialog for new rolls uses the same
 * label texts and total, so both places agree.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import { BatchPrintBatchClothModal } from '@/Scanning/Printing/BatchPrintBatchClothModal';
import { Colors, Shades } from '@/Theme/Themes';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { lengthUnitSwitch } from '@/Utilities/optionConstants';
import { CreateBatchClothStyles as styles } from './CreateBatchClothStyles';
import { CreatedClothChip } from './CreatedClothChip';
import { PagedClothGrid } from './PagedClothGrid';
import type { Unit } from './ValueWithUnitField';

/** A roll that was made since the screen was opened, by its code. */
export type CreatedCloth = {
  /**
   * The roll's code, by which `onLabel` and `onPrinted` name it to the caller.
   */
  id: string;
  length: number;
  /** What the label is printed by. */
  batchClothId: string;
  /**
   * Begins as 'printing' and turns to 'sent' or 'missing' with the result of the print; the button
   * for printing again counts only 'missing'.
   */
  label: 'printing' | 'sent' | 'missing';
};

export const labelTexts = { printing: '打印中', sent: '已打印', missing: '未打印' };

/**
 * The sum is rounded because added fractions drift: 0.1 + 0.2 gives 0.30000000000000004. An empty
 * list starts, and ends, at 0.
 */
export const totalOf = (cloths: readonly CreatedCloth[]) =>
  floatNumberToFixed(cloths.reduce((sum, { length }) => sum + length, 0));

type Props = {
  /**
   * Oldest first. The grid gets a reversed copy, so the caller's array keeps its order.
   */
  cloths: readonly CreatedCloth[];
  unit?: Unit;
  visible: boolean;
  onTurn: () => void;
  onOpen: (cloth: CreatedCloth) => void;
  /** The missing labels of these have come. */
  onPrinted: (ids: readonly string[]) => void;
};

/** The rolls made so far, the newest first, with those whose label is still missing. */
export function CreatedClothPanel({ cloths, unit, visible, onTurn, onOpen, onPrinted }: Props) {
  const [asking, setAsking] = useState(false);
  // The rolls whose labels were missing when the panel was opened: more may follow while it prints.
  const [missing, setMissing] = useState<readonly CreatedCloth[]>([]);
  // Worked out anew on each render, so the count on the button falls as labels come.
  const unprinted = cloths.filter(({ label }) => label === 'missing');
  return (
    <View>
      <View style={styles.panelHeader}>
        <Text style={styles.panelTitle}>布匹列表</Text>
        {unprinted.length > 0 && (
          <TextButton
            title={`补打 ${unprinted.length} 匹`}
            color={Colors.fire}
            onPress={() => {
              // Fixed by the press: with 3 missing now and a fourth later, the dialog keeps its 3,
              // and `onPrinted` looks up their ids in this same list.
              setMissing(unprinted);
              setAsking(true);
            }}
          />
        )}
        <Touchable expanded={visible} onPress={onTurn} hitSlop={14}>
          <Text style={styles.count}>{visible ? '点击收起' : '点击展开'}</Text>
        </Touchable>
      </View>
      {visible && (
        <View style={styles.cloths}>
          <PagedClothGrid
            result={cloths.toReversed()}
            numColumns={4}
            renderItem={(cloth) => (
              <CreatedClothChip
                data={{ ...cloth, status: labelTexts[cloth.label] }}
                statusBackgroundColor={cloth.label === 'missing' ? Colors.fire : Shades.tag}
                unit={unit && lengthUnitSwitch[unit.value]}
                clickBatchCloth={() => onOpen(cloth)}
              />
            )}
          />
        </View>
      )}
      <View style={styles.counts}>
        <Text style={styles.count}>
          新增匹数 <Text style={styles.figure}>{cloths.length}</Text>
        </Text>
        <Text style={styles.count}>
          新增数量（{unit?.label}） <Text style={styles.figure}>{totalOf(cloths)}</Text>
        </Text>
      </View>
      <BatchPrintBatchClothModal
        visible={asking}
        batchCloths={missing.map(({ batchClothId }) => ({ id: batchClothId }))}
        onSubmit={() => setAsking(false)}
        onClose={() => setAsking(false)}
        onPrinted={(ids) =>
          onPrinted(missing.filter(({ batchClothId }) => ids.includes(batchClothId)).map(({ id }) => id))
        }
      />
    </View>
  );
}
