import type { ShipmentFragment, ShipmentItemFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { linesOf } from '@/Forms/productLine/lines';
import { customTextOf, type LineValues } from '@/Forms/productLine/ProductLine';
import { unitOption } from '@/Forms/recordOptions';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, floatNumberToFixedInSubmit, wholeNumber } from '@/Utilities/numbers';
import { batchCreateShipmentItem, createShipmentItem } from '../changeQueries';
import { useLineAttributes } from '../useLineAttributes';
import type { ShipmentSight } from './shipmentSight';

type Options = {
  shipment: ShipmentFragment;
  items: readonly ShipmentItemFragment[];
  sight: Pick<ShipmentSight, 'pricePermission'>;
  /** The custom fields of this type are filled in, too. */
  shipmentType?: string;
};

/** Opens the form of a product line, and adds to the shipment what was entered: a line for each colour. */
export function useAddProducts({ shipment, items, sight, shipmentType }: Options) {
  const data = useData([createShipmentItem, batchCreateShipmentItem], {});
  const attributes = useLineAttributes(shipmentType);
  const { id } = shipment;

  const { submit } = useSubmit({
    send: async (values: LineValues) => {
      const own = await attributes();
      const lines = linesOf(values).map((line) => ({
        productVariantId: line.id,
        // Who replaces the only line has voided it before.
        taxInclusive: items[0]?.taxInclusive ?? shipment.customer?.taxInclusive,
        price: line.price ? floatNumberToFixed(line.price, 4) : undefined,
        quantityUnit: line.unit?.value as ShipmentItemFragment['quantityUnit'],
        quantity: floatNumberToFixedInSubmit(line.yard_count),
        taxRate: floatNumberToFixedInSubmit(line.tax_rate),
        expectedBatchCount: wholeNumber(line.batch_count) ?? 0,
        customValues: own.map((attribute) => ({
          customAttrId: attribute.id,
          value: customTextOf(line, attribute.id) ?? '',
        })),
      }));
      if (Array.isArray(values.specification)) {
        return data.batchCreateShipmentItem({ variables: { input: { id, items: lines } } });
      }
      return data.createShipmentItem({ variables: { input: { ...lines[0]!, id } } });
    },
    // Goods that nobody has ordered have no end: picking tells how much there is.
    takes: () => [],
    marks: (values) => linesOf(values).map((line) => line.id),
    success: '添加产品成功',
    busy: '添加中...',
    refused(_, values) {
      // The form closed with its button: whoever was refused finds all that was typed in a new one.
      open(values);
      return false;
    },
  });

  const open = (values?: LineValues) =>
    navigate('CreateProduct', {
      values,
      hiddenAddBtn: true,
      variantCategory: shipment.variantCategory,
      warehouseId: shipment.warehouse?.id,
      shipmentType,
      formType: 'Shipment',
      priceUnit: typeToLabel(shipment.currencyUnitLabel),
      currency: shipment.currencyUnitLabel && unitOption(shipment.currencyUnitLabel),
      hidesPrice: !sight.pricePermission,
      onSubmit(entered: LineValues, form: { goBack: () => void }) {
        form.goBack();
        void submit(entered);
      },
    });
  return sends('createShipmentItem', () => open());
}
