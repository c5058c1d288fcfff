import { clothsLabels } from './labels';
import { PrintPanel, type PrintPanelProps } from './PrintPanel';
import type { Printed } from './print';

type Roll = { id: string };

type Props = Omit<PrintPanelProps, 'onPrinted'> & {
  batchCloths: readonly Roll[];
  /** Hears which rolls have all their labels now. */
  onPrinted?: (ids: readonly string[]) => void;
};

/** Each roll has as many labels as the others. A device may also answer for all of them at once. */
function withLabels(rolls: readonly Roll[], printed: Printed) {
  const each = printed.length / rolls.length;
  const labelsOf = (at: number) => (each < 1 ? printed : printed.slice(at * each, (at + 1) * each));
  return rolls.filter((_, at) => labelsOf(at).every(Boolean)).map(({ id }) => id);
}

/** Prints the labels of several rolls. */
export function BatchPrintBatchClothModal({ batchCloths, onPrinted, ...panel }: Props) {
  return (
    <PrintPanel
      {...panel}
      labels={clothsLabels(batchCloths)}
      onPrinted={(printed) => onPrinted?.(withLabels(batchCloths, printed))}
    />
  );
}
