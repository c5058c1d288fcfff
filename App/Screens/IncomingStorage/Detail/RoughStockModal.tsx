import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { InputModal } from '@/Components/Inputs/InputModal';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { updateReceptionItemStock } from '../changeQueries';

type Props = { item: ReceptionItemFragment; onClose: () => void; onRefetch: () => unknown };

const empty = { quantity: '', batchCount: '', vatNum: '' };

/** Puts what came of a line into stock as a quantity and a number of rolls, without the rolls. */
export const RoughStockModal = withData(
  [updateReceptionItemStock, props<Props>()],
  function RoughStockModal({ item, onClose, onRefetch, updateReceptionItemStock }) {
    const [typed, setTyped] = useState(empty);
    const field = (name: keyof typeof empty) => ({
      value: typed[name],
      onChange: (text: string) => setTyped((before) => ({ ...before, [name]: text })),
    });
    const { submit } = useSubmit({
      check: ({ quantity, batchCount }: typeof empty) => !!(quantity || batchCount) || '请输入数量或匹数',
      send: ({ quantity, batchCount, vatNum }) => {
        const stock = {
          quantity: floatNumberToFixedInSubmit(quantity),
          batchCount: floatNumberToFixedInSubmit(batchCount),
          vatNum,
        };
        return updateReceptionItemStock({
          variables: { input: { receptionItemId: item.id, stockInfo: [stock] } },
        });
      },
      busy: '提交中...',
      success: '手动入仓成功',
      refetch: onRefetch,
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
