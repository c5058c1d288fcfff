import { useState } from 'react';
import { SlidingSheet } from '@/Components/Sheets/SlidingSheet';
import { RollStepper, type RollsToStep } from './RollStepper';

type Props = { given?: RollsToStep; onClose: () => void };

/** The rolls of a line, one at a time, over the screen on which one of them was touched. */
export function YardNavigatorSheet({ given, onClose }: Props) {
  // It stays there while the sheet leaves.
  const [last, setLast] = useState(given);
  if (given && given !== last) setLast(given);
  return (
    <SlidingSheet visible={!!given} onPressBeside={onClose} onBack={onClose}>
      {last && <RollStepper given={last} onClose={onClose} />}
    </SlidingSheet>
  );
}
