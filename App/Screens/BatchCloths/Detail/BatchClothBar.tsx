/*
 * Puts the caller's main action, where there is one, beside a button that opens the print dialog.
 * The dialog gets the setter of `printing`, and through it the button can turn busy.
 */
import { useState } from 'react';
import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { FullBatchClothFragment } from '@/Data/generated/graphql';
import { PrintBatchClothModal } from '@/Scanning/Printing/PrintBatchClothModal';
import type { MainAction } from './useBatchClothActions';

type Props = { cloth: FullBatchClothFragment; main: MainAction | undefined };

/** What is done most with a roll, in reach of the thumb. */
export function BatchClothBar({ cloth, main }: Props) {
  // Kept apart from `printVisible`, because submitting hides the dialog at once, and the button
  // must still be able to show a print that goes on.
  const [printing, setPrinting] = useState(false);
  const [printVisible, setPrintVisible] = useState(false);
  const close = () => setPrintVisible(false);
  return (
    <>
      <ScreenFooter>
        {main && <Button look="ghost" {...main} />}
        <Button
          title="补打不干胶"
          busyTitle="补打中…"
          busy={printing}
          onPress={() => setPrintVisible(true)}
        />
      </ScreenFooter>
      <PrintBatchClothModal
        batchCloth={cloth}
        visible={printVisible}
        onSubmit={close}
        onClose={close}
        printState={setPrinting}
      />
    </>
  );
}
