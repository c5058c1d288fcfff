/*
 * Lets the user pick a label style for productions and prints the one whose id is in the route,
 * from a button in the footer. `withData` supplies the styles, and `PrintStyleScreen` hands its
 * panel props on to the printer.
 */
import { fetchLabelStyles } from '@/Data/labelStyleQueries';
import { withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import { PrintStyleScreen } from './PrintStyleScreen';
import { ProductionLabelPrinter } from './ProductionLabelPrinter';

export const PrintProductionLabel = withData(
  [fetchLabelStyles('Production')],
  function PrintProductionLabel({ labelStyles, route }) {
    // `setting` must be the field that `productionLabels` reads, or the style ticked here wouldn't
    // be the one printed.
    return (
      <PrintStyleScreen
        labelStyles={labelStyles}
        setting="printProductionSize"
        buttonTitle="打印生产计划"
        printer={(panel) => (
          <ProductionLabelPrinter
            {...panel}
            productionId={paramsOf<'PrintProductionLabel'>(route).productionId}
          />
        )}
      />
    );
  },
);
