/*
 * Shows the figures of several stocks as one line of text and lets the user edit them together in
 * one window, a row for each stock. Figures are kept by the id of the stock, so the order of
 * `stocks` decides only the order of rows and text.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFigure } from '@/Components/Inputs/figures';
import { type ModalInput, ModalInputField } from '@/Components/Inputs/ModalInputField';
import { Colors } from '@/Theme/Themes';
import { unitFor } from '@/Utilities/figure';
import { AmountRows } from '../productLine/fields/AmountRows';
import type { Figures, StockChoice } from './stockLines';

type Props = {
  label?: string;
  placeholder?: string;
  value?: Figures;
  onChange: (value: Figures) => void;
  stocks: readonly StockChoice[];
  /** Left out, that of each stock. */
  unit?: string;
};

/** One number for each of the chosen stocks. */
export function PerStockField({ value = {}, onChange, stocks, unit, ...row }: Props) {
  // The rows are drawn inside the window and need this handle to save it when the last one is
  // done.
  const dialog = useRef<ModalInput<Figures>>(null);
  useFigure(row.label, value);
  const unitOf = ({ data }: StockChoice) => unit ?? unitFor(data, 'quantity');
  // An empty figure becomes a dash, while a typed "0" is a text and is shown with its unit.
  const textOf = (stock: StockChoice) => {
    const typed = value[stock.value];
    return typed ? `${typed} ${unitOf(stock)}` : '—';
  };
  // Only the stocks chosen now count: a figure left from one that was removed doesn't bring up a
  // row of dashes.
  const isTyped = stocks.some((stock) => value[stock.value]);
  return (
    <ModalInputField<Figures>
      {...row}
      ref={dialog}
      value={value}
      onChange={onChange}
      formatValue={() => (isTyped ? stocks.map(textOf).join(', ') : undefined)}
      disable={!stocks.length}
      // Beside the label there is no room for the numbers of many stocks.
      filedStyle={stocks.length > 2 ? 'vertical' : 'horizontal'}
      width={350}
      needKeyboardAware
      extraKeyboardScrollHeight={100}
      inner={({ value: typed = {}, setValue }) => (
        <View style={styles.content}>
          <AmountRows
            label={row.label}
            rows={stocks.map((stock) => ({
              name: stock.label,
              text: typed[stock.value],
              unit: unitOf(stock),
              // The window's own value is copied with one figure replaced, or else typing in one
              // row would drop the others.
              change: (text) => setValue({ ...typed, [stock.value]: text }),
            }))}
            onDone={() => dialog.current?.save()}
          />
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({ content: { paddingVertical: 12, backgroundColor: Colors.snow } });
