/*
 * Turns a fixed plan of field names into cards, asking on each call which fields apply. The
 * conditions read the current form values and props. Names that pass are looked up in the given
 * fields and handed to renderField; a row with no name left is dropped, then a card with no row
 * left. The conditions repeat the showIf tests of orderBaseFormDefinition, so the two have to
 * change together.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FormItemWrapper } from '@/Forms/FormItemWrapper';
import type { Form } from '@/Forms/form';
import { Colors } from '@/Theme/Themes';
import { depositShares, type OrderValue } from '../orderValue';
import { type Body, chosenType } from './orderBody';

type Name = keyof OrderValue;

/** Cards of rows; some rows hold two fields. */
const layout: (Name | [Name, Name])[][] = [
  ['organization_id', 'organization_connector', 'connector_phone', 'receiver_address'],
  ['variantCategory', 'order_type', 'custom_init_status'],
  ['split', 'orderNumberType', 'orderNumber'],
  ['billingType', 'taxInclusive', 'currencyUnitAndExchangeRate'],
  [['order_date', 'delivery_date']],
  [['createQCTask', 'urgent']],
  [
    'depositSwitch',
    ['depositPercentage', 'depositPercentageRange'],
    ['purchasePercentage', 'purchasePercentageRange'],
    'balancePercentage',
  ],
  [
    'invoiceTitleId',
    'seller',
    'approver_ids',
    'noticer_ids',
    'strikeOff',
    'factory_attention',
    'warehouse_attention',
    'orderTags',
    'colorTag',
  ],
];

type Condition = (form: Form<OrderValue>, getProps: Body['getProps']) => boolean;

const hasCustomer: Condition = (form) => !!form.getFieldValue('organization_id');
const hasDeposit: Condition = (form, getProps) =>
  !!chosenType(form, getProps('orderTypes'))?.depositRecipe?.enabled;
const hasDepositTerms: Condition = (form, getProps) =>
  hasDeposit(form, getProps) && !!form.getFieldValue('depositSwitch');

/** When a field shows that doesn't always do. */
const shownIf: { [field in Name]?: Condition } = {
  connector_phone: hasCustomer,
  receiver_address: hasCustomer,
  orderNumberType: (form) => !form.getFieldValue('split'),
  // Only a strict false opens manual entry: while orderNumberType is undefined, the field stays
  // away.
  orderNumber: (form) => !form.getFieldValue('split') && form.getFieldValue('orderNumberType') === false,
  currencyUnitAndExchangeRate: (_, getProps) => getProps('multiCurrency'),
  depositSwitch: hasDeposit,
  ...Object.fromEntries(depositShares.map((share) => [share, hasDepositTerms])),
};

/** Lays out the base information of an order. */
export function drawOrderBase<Field extends { name: string }>(
  fields: readonly Field[],
  renderField: (field: Field) => ReactNode,
  _setState: unknown,
  _getState: unknown,
  form: Form<OrderValue>,
  getProps: Body['getProps'],
) {
  const hidden = getProps('hidden');
  const isShown = (name: Name) =>
    (shownIf[name]?.(form, getProps) ?? true) && (name === 'taxInclusive' || !hidden.includes(name));
  // The `!` holds only while the given fields include each shown name of the layout; otherwise
  // renderField would get undefined.
  const draw = (name: Name) => renderField(fields.find((field) => field.name === name)!);

  return layout.map((card) => {
    // Flattening makes 'split' into ['split'] and leaves a pair as it is. Empty rows go before the
    // drawing, so index counts drawn rows: without a customer, the four rows of the first card
    // shrink to indexes 0 and 1 at most.
    const rows = card.map((row) => [row].flat().filter(isShown)).filter((row) => row.length);
    // An order type without an enabled deposit recipe empties the whole deposit card.
    if (!rows.length) return null;
    return (
      <View key={String(card[0])} style={styles.card}>
        {rows.map((row, index) => (
          <FormItemWrapper key={row[0]} index={index} wrapperStyle={styles.row}>
            {row.map(draw)}
          </FormItemWrapper>
        ))}
      </View>
    );
  });
}

const styles = StyleSheet.create({
  card: { marginBottom: 10, backgroundColor: Colors.snow },
  row: { flexDirection: 'row' },
});
