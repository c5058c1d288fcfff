import { clothsLabels } from './labels';
import { PrintPanel, type PrintPanelProps } from './PrintPanel';

type Props = PrintPanelProps & { batchCloths: readonly { id: string }[] };

/** Prints the labels of several rolls. */
export function BatchPrintBatchClothModal({ batchCloths, ...panel }: Props) {
  return <PrintPanel {...panel} labels={clothsLabels(batchCloths)} />;
}
