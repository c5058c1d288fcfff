import { clothLabels, packageLabels } from './labels';
import { PrintPanel, type PrintPanelProps } from './PrintPanel';

type Styled = readonly { id: string }[] | null;

type Props = PrintPanelProps & {
  batchCloth?: { id: string; possiableLabelStyles?: Styled } | null;
  /** Printed in place of the roll. */
  package?: { id: string; labelStyles?: Styled } | null;
  /** The package was just made: its own label styles count, not those set on this phone. */
  newCreatePackage?: boolean;
};

/** Prints the label of one roll, or of one package. */
export function PrintBatchClothModal({ batchCloth, package: pack, newCreatePackage, ...panel }: Props) {
  if (pack) return <PrintPanel {...panel} labels={packageLabels(pack, newCreatePackage)} />;
  return batchCloth ? <PrintPanel {...panel} labels={clothLabels(batchCloth)} /> : null;
}
