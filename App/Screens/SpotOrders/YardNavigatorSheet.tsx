import { useState } from 'react';
import { SlidingSheet } from '@/Components/Sheets/SlidingSheet';
import { RollStepper, type RollsToStep, type StepperProps } from './RollStepper';

type Props = StepperProps & { given?: RollsToStep };

/** The rolls of a line, one at a time, over the screen on which one of them was touched. */
export function YardNavigatorSheet({ given, onStep, onClose }: Props) {
  // The last roll stays there while the sheet leaves.
  const [last, setLast] = useState(given);
  if (given && given !== last) setLast(given);
  return (
    <SlidingSheet visible={!!given} onPressBeside={onClose} onBack={onClose}>
      {last && <RollStepper {...last} onStep={onStep} onClose={onClose} />}
    </SlidingSheet>
  );
}
