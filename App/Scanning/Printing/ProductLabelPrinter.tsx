/*
 * Gives `PrintPanel` the label of one product and passes its other props through.
 */
import { productLabels } from './labels';
import { PrintPanel, type PrintPanelProps } from './PrintPanel';

type Props = PrintPanelProps & { productId: string };

export function ProductLabelPrinter({ productId, ...panel }: Props) {
  return <PrintPanel {...panel} labels={productLabels('Product', productId)} />;
}
