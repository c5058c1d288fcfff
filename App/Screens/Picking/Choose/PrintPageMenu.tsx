import { useState } from 'react';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { BatchPrintBatchClothModal } from '@/Scanning/Printing/BatchPrintBatchClothModal';

/** Prints the labels of all rolls that a list shows; for the end of its header. */
export function PrintPageMenu({ rolls = [] }: { rolls?: readonly { id: string }[] }) {
  const [printing, setPrinting] = useState(false);
  const close = () => setPrinting(false);
  return (
    <>
      <PopoverMenu data={[{ label: '打印本页布匹', onPress: () => setPrinting(true) }]} />
      <BatchPrintBatchClothModal batchCloths={rolls} visible={printing} onSubmit={close} onClose={close} />
    </>
  );
}
