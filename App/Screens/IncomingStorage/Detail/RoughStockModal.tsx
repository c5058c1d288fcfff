/*
 * Asks for a quantity, a number of rolls and a vat, and books them as one stock entry of a line.
 * What is typed stays text until `refusalOf` has passed it, and is turned into figures only when
 * it is sent. If it is unclear whether the booking arrived, the line's stock entries are read
 * again and searched for a new one with the same figures. This keeps a lost answer from leading to
 * a second booking.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { InputModal } from '@/Components/Inputs/InputModal';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { surely } from '@/Data/surely';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { updateReceptionItemStock } from '../changeQueries';
import { fetchRoughStock } from '../queries';

type Props = { item: ReceptionItemFragment; onClose: () => void; onRefetch: () => unknown };

/**
 * Serves as the first state, as the state after a refusal and as the type of the form, so a new
 * field starts here.
 */
const empty = { quantity: '', batchCount: '', vatNum: '' };

/**
 * The first reason found is returned, and undefined lets the form through. One of the two figures
 * is enough, and an empty one passes the later checks because `Number('')` is 0 and `\d*` matches
 * nothing. The negated `>=` also catches NaN: "6o" is refused just like "-1". "2.5" rolls fail on
 * the point. The vat is not checked.
 */
function refusalOf({ quantity, batchCount }: typeof empty) {
  if (!(quantity || batchCount)) return '请输入数量或匹数';
  if (!(Number(quantity) >= 0)) return '数量只能填写数字';
  if (!/^\d*$/.test(batchCount)) return '匹数只能填写整数';
  return undefined;
}

/** Puts what came of a line into stock as a quantity and a number of rolls, without the rolls. */
export const RoughStockModal = withData(
  [updateReceptionItemStock, fetchRoughStock, props<Props>()],
  function RoughStockModal({ item, onClose, onRefetch, updateReceptionItemStock, roughStock }) {
    // The modal is drawn with a constant `visible`, so it is open for as long as it is mounted,
    // and `onClose` must make the parent remove it.
    const [typed, setTyped] = useState(empty);
    const field = (name: keyof typeof empty) => ({
      value: typed[name],
      onChange: (text: string) => setTyped((before) => ({ ...before, [name]: text })),
    });
    const { submit } = useSubmit({
      check: refusalOf,
      send: ({ quantity, batchCount, vatNum }) => {
        const stock = {
          quantity: floatNumberToFixedInSubmit(quantity),
          batchCount: floatNumberToFixedInSubmit(batchCount),
          vatNum,
        };
        // Equal figures alone prove nothing, as the same 60.5 m may have been booked before. Only
        // an entry whose id is not among these counts as the one just sent.
        const known = item.warehouseStockHistories.map(({ id }) => id);
        const input = { receptionItemId: item.id, stockInfo: [stock] };
        return surely(updateReceptionItemStock, { input }, async () => {
          const { receptionItem } = await roughStock.ask({ id: item.id });
          // The comparison is strict, and an empty field is looked for as 0: "60.5" without a
          // number of rolls matches a new entry of 60.5 and 0. The vat plays no part in it.
          // Without a match the result is undefined, which claims no success.
          const isBooked = receptionItem?.warehouseStockHistories.some(
            (entry) =>
              !known.includes(entry.id) &&
              entry.quantity === (stock.quantity ?? 0) &&
              entry.batchCount === (stock.batchCount ?? 0),
          );
          return isBooked ? { updateReceptionItemStock: { success: true } } : undefined;
        });
      },
      busy: '提交中...',
      success: '手动入仓成功',
      refetch: onRefetch,
      // Emptying the fields means that the same figures have to be typed again before they can be
      // sent once more.
      refused: () => {
        setTyped(empty);
        return false;
      },
      leave: onClose,
    });
    return (
      <InputModal
        visible
        needKeyboardAware
        width={350}
        title="手动粗码入仓"
        onClose={onClose}
        onSave={() => void submit(typed)}
      >
        <View style={styles.fields}>
          <TextInputField
            autoFocus
            label="数量"
            placeholder="请输入数量"
            keyboardType="numeric"
            unit={typeToLabel(item.quantityUnitLabel)}
            {...field('quantity')}
          />
          <TextInputField
            label="匹数"
            placeholder="请输入匹数"
            keyboardType="numeric"
            unit="匹"
            {...field('batchCount')}
          />
          <TextInputField label="缸号" placeholder="请输入缸号" {...field('vatNum')} />
        </View>
      </InputModal>
    );
  },
);

const styles = StyleSheet.create({ fields: { paddingRight: 20, backgroundColor: Colors.snow } });
