import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { InputModal } from './InputModal';
import { TextInputField } from './TextInputField';

/** Goods that are booked by their figures, without a record of each roll. */
export type LooseStock = { quantity: string; batchCount: string; vatNum: string };

export const noLooseStock: LooseStock = { quantity: '', batchCount: '', vatNum: '' };

/** What keeps them from being booked. */
export function problemOfLooseStock({ quantity, batchCount }: LooseStock) {
  if (!(quantity || batchCount)) return '请输入数量或匹数';
  if (!(Number(quantity) >= 0)) return '数量只能填写数字';
  if (!/^\d*$/.test(batchCount)) return '匹数只能填写整数';
  return undefined;
}

type Props = {
  title: string;
  unit: string;
  /** What `vatNum` is called for goods that weren't dyed. */
  numberLabel?: string;
  value: LooseStock;
  onChange: (value: LooseStock) => void;
  onSave: (value: LooseStock) => unknown;
  onClose: () => void;
};

/** Asks how much of such goods there is, and of which dye vat. */
export function LooseStockModal({ title, unit, value, onChange, onSave, onClose, ...props }: Props) {
  const field = (name: keyof LooseStock, label: string) => ({
    label,
    placeholder: `请输入${label}`,
    value: value[name],
    onChange: (text: string) => onChange({ ...value, [name]: text }),
  });
  return (
    <InputModal
      visible
      needKeyboardAware
      width={350}
      title={title}
      onClose={onClose}
      onSave={() => void onSave(value)}
    >
      <View style={styles.fields}>
        <TextInputField {...field('quantity', '数量')} autoFocus keyboardType="numeric" unit={unit} />
        <TextInputField {...field('batchCount', '匹数')} keyboardType="numeric" unit="匹" />
        <TextInputField {...field('vatNum', props.numberLabel ?? '缸号')} />
      </View>
    </InputModal>
  );
}

const styles = StyleSheet.create({ fields: { paddingRight: 20, backgroundColor: Colors.snow } });
