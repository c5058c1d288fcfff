/*
 * Asks for quantity, roll count and vat number, and books them as stock taken for one shipment
 * line. The three inputs share one state object of strings, which is checked and turned into
 * numbers on saving. Refetching the line and closing the dialog are left to the caller's
 * callbacks, handed to the submit.
 */
import { useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { InputModal } from '@/Components/Inputs/InputModal';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit, numberTyped } from '@/Utilities/numbers';
import { updateShipmentItemStock } from '../changeQueries';

type Props = {
  title?: string;
  /**
   * The id says which line is booked, and the unit is merely shown beside the quantity.
   */
  line: { id: string; quantityUnitLabel: Label };
  onRefetch: () => unknown;
  onClose: () => void;
};

/**
 * Also the source of `Name`, so a field added here becomes a valid row name. Strings keep
 * half-typed figures such as '1.' representable.
 */
const blank = { quantity: '', batchCount: '', vatNum: '' };
type Name = keyof typeof blank;

/** Takes goods for a line that the warehouse keeps without rolls, by their figures. */
export const StockDialog = withData(
  [updateShipmentItemStock, props<Props>()],
  function StockDialog({ updateShipmentItemStock, title = '手动出仓', line, onRefetch, onClose }) {
    const [values, setValues] = useState(blank);
    const { submit } = useSubmit({
      // Either figure is enough; the vat number alone is not.
      check: () => (values.quantity || values.batchCount ? undefined : '请填写数量或匹数'),
      send: () => {
        // An empty roll count is sent as 0, but an empty quantity gets no such fallback. With
        // '12.5' typed and no count, the stock holds the converted quantity and a batchCount of 0.
        const stock = {
          quantity: floatNumberToFixedInSubmit(values.quantity),
          batchCount: floatNumberToFixedInSubmit(values.batchCount) ?? 0,
          vatNum: values.vatNum,
        };
        // The mutation takes a list of stocks, and this dialog fills it with a single one.
        const input = { shipmentItemId: line.id, shipmentItemType: 'ShipmentItem', stockInfo: [stock] };
        return updateShipmentItemStock({ variables: { input } });
      },
      marks: () => Object.values(values),
      success: '手动出仓成功',
      busy: '出仓中...',
      refetch: onRefetch,
      leave: onClose,
    });

    // Called as a function and not used as a component. A component defined in here would be a new
    // type on each render, so React would remount the input and lose the focus after every
    // keystroke. The vat number is plain text trimmed as it is typed, whereas the other two go
    // through the number filter.
    const row = (name: Name, label: string, unit?: string) => (
      <View style={styles.row}>
        <Text style={styles.label}>{label}</Text>
        <TextInput
          autoFocus={name === 'quantity'}
          aria-label={label}
          placeholder={`请输入${label}`}
          placeholderTextColor="#999999"
          keyboardType={name === 'vatNum' ? 'default' : 'numeric'}
          value={values[name]}
          onChangeText={(text) =>
            setValues({ ...values, [name]: name === 'vatNum' ? text.trim() : numberTyped(text) })
          }
          underlineColorAndroid="transparent"
          style={styles.input}
        />
        <Text style={styles.unit}>{unit}</Text>
      </View>
    );
    return (
      <InputModal
        visible
        needKeyboardAware
        title={title}
        width={350}
        onClose={onClose}
        onSave={() => void submit()}
      >
        {row('quantity', '数量', typeToLabel(line.quantityUnitLabel))}
        {row('batchCount', '匹数', '匹')}
        {row('vatNum', '缸号')}
      </InputModal>
    );
  },
);

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  label: { width: 50, fontSize: Fonts.size.regular, color: Colors.content },
  input: { flex: 1, minWidth: 0, height: 52, fontSize: Fonts.size.medium, color: Colors.content },
  unit: { width: 34, textAlign: 'right', fontSize: Fonts.size.small, color: Colors.label },
});
