/*
 * Gives `PrintPanel` the label of one production, which can also go to a LAN printer.
 */
import { productionLabels } from './labels';
import { PrintPanel, type PrintPanelProps } from './PrintPanel';

type Props = PrintPanelProps & { productionId: string };

export function ProductionLabelPrinter({ productionId, ...panel }: Props) {
  return <PrintPanel {...panel} labels={productionLabels(productionId)} />;
}
