import { StyleSheet, View } from 'react-native';
import type { Screen } from '@/Store/nav';
import { leave, paramsOf } from '@/Store/navigation';
import { Shades } from '@/Theme/Themes';
import { useForm } from '../useForm';
import { useSubmit } from '../useSubmit';
import { cartEntriesOf } from './cartEntries';
import { LineHeader } from './LineHeader';
import { linesOf, quantityRefusal, valuesOf } from './lines';
import { ProductItemForm } from './ProductItemForm';
import type { LineValues, ProductLine, UnitOption } from './ProductLine';

/** A line as it is there already, and who takes the new one: as it was entered, or an entry for each of its variants. */
export type LineToMake = {
  values?: object;
  data?: object;
  formType?: 'Shipment';
  shipmentType?: string;
  variantCategory?: string | null;
  batchCategory?: string;
  /** From which the goods leave. */
  warehouseId?: string;
  priceUnit?: string;
  /** The currency of the document for which the line is made. */
  currency?: UnitOption;
  isBought?: boolean;
  hidesPrice?: boolean;
  hiddenAddBtn?: boolean;
  onSubmit?: (entered: any, form: any) => unknown;
  callback?: (entry: any) => unknown;
};

/** Enters one product line for the screen that asked for it. */
export function CreateProduct({ navigation, route }: Screen) {
  const { formType, hidesPrice, onSubmit, callback, data, values } = paramsOf<'CreateProduct'>(route);
  const form = useForm<LineValues>(values ?? (data && valuesOf(data as ProductLine)));

  const { submit } = useSubmit({
    form,
    check: (values: LineValues) => {
      if (!values.tax_rate) return { at: 'tax_rate', message: '请填写税点' };
      return linesOf(values)
        .map((line) => quantityRefusal(line, formType))
        .find(Boolean);
    },
    send: (values) => {
      // The user may have gone on when the answer comes.
      if (onSubmit) return onSubmit(values, { ...navigation, goBack: () => leave(route.key) });
      for (const entry of cartEntriesOf(values)) callback?.(entry);
    },
    leave: !onSubmit && route.key,
  });

  return (
    <View style={styles.page}>
      <LineHeader route={route} onSubmit={submit} />
      <ProductItemForm form={form} formType="Item" hidesPrice={hidesPrice} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Shades.page } });
