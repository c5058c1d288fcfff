import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { FieldStyles } from '@/Components/Inputs/FieldStyles';
import { TextButton } from '@/Components/TextButton';
import { props, withData } from '@/Data/withData';
import { fetchStockPosition } from '@/Screens/Warehouse/queries';
import { navigate } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { codeKinds } from './codeKinds';
import { ScanInputField } from './ScanInputField';

/** What people call the position of a code, or that there is none. */
const PositionName = withData(
  [fetchStockPosition, props<{ code: string }>()],
  function PositionName({ stockPosition: query, code }) {
    const { stockPosition } = query;
    const isUnknown = stockPosition === null;
    return (
      <Text style={[FieldStyles.filedValue, isUnknown && { color: Colors.fire }]}>
        {isUnknown ? `找不到仓位 ${code}` : (stockPosition?.stockFullName ?? code)}
      </Text>
    );
  },
);

/** The code in what was read from a position's label, or typed. */
export const positionCode = (text: string | undefined) => codeKinds.position.idIn(text ?? '') ?? text?.trim();

type Props = Pick<
  ComponentProps<typeof ScanInputField>,
  'label' | 'placeholder' | 'required' | 'value' | 'onChange'
> & {
  /** Leads to the warehouses, to choose one by hand. */
  byHand: string;
};

/** A stock position: its label is read, its code typed, or it is chosen by hand. */
export function PositionField({ byHand, ...input }: Props) {
  const choose = () =>
    navigate('SelectStockPosition', {
      selectPosition: (chosen: { stock_position: string }) => input.onChange?.(chosen.stock_position),
    });
  return (
    <ScanInputField
      {...input}
      formatValue={(code) => <PositionName code={code} />}
      extraLabel={<TextButton title={byHand} onPress={choose} fontSize={14} />}
    />
  );
}
