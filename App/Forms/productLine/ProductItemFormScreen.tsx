/*
 * Connects the product form with the draft of a create flow. `useLineStep` is given the functions
 * that turn form values into lines and back, check them and put them into words; it returns the
 * form, the count and the two ways to submit. Whether prices are hidden is settled first, as the
 * form, the check and the text of a line depend on it.
 */
import { isPermitted } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import { LineStep } from './LineStep';
import { lineDraft } from './lineDrafts';
import { linesOf, lineText, refusalOf, valuesOf } from './lines';
import { ProductItemForm } from './ProductItemForm';
import type { LineValues, ProductLine } from './ProductLine';
import { hidesShipmentPrices, shipmentPricePermits } from './shipmentPrices';
import { type LineScreen, useLineStep } from './useLineStep';

/** The step of a create flow that adds lines to its draft, or changes one. */
export const ProductItemFormScreen = withData(
  [...shipmentPricePermits, props<LineScreen>()],
  function ProductItemFormScreen(screen) {
    const { orderItemPermission, route } = screen;
    const { formType, onSubmit } = paramsOf<'product'>(route);
    // Shipments follow a rule of their own and orders need `view_price`; for other form types
    // prices are shown.
    const hidesPrice =
      formType === 'Shipment'
        ? hidesShipmentPrices(screen)
        : formType === 'Order' && !isPermitted(orderItemPermission, 'view_price');
    // A slow answer mustn't let a line pass without its price.
    const needsNoPrice = hidesPrice && !!orderItemPermission.permission;
    const step = useLineStep<LineValues, ProductLine>({
      screen,
      draft: lineDraft(formType),
      // The form values have no `whether_return`, so it is handed on from the first of the earlier
      // lines, if there is one.
      linesOf: (values, [before]) => linesOf(values, before?.whether_return),
      valuesOf,
      refusalOf: (line) => refusalOf(line, formType, needsNoPrice),
      // A hidden price is taken out of a copy, so that the text can't reveal it while the line
      // itself keeps it.
      textOf: (line) => lineText(hidesPrice ? { ...line, price: undefined } : line),
      onSubmit,
    });
    return (
      <LineStep screen={screen} count={step.count} onSubmit={step.submit}>
        <ProductItemForm
          form={step.form}
          formType={formType}
          hidesPrice={hidesPrice}
          onCreateNextProduct={step.submitAndContinue}
        />
      </LineStep>
    );
  },
);
