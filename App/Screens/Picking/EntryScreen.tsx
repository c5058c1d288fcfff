/*
 * Puts the scan field, the picked rolls and the window for a typed length on one screen, all fed
 * by the same `picking`. The one state held here is whether that window is open. What the props
 * don't name goes on to `PickedRolls`.
 */
import { type ComponentProps, type ReactNode, useState } from 'react';
import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { EntryFrame } from './EntryFrame';
import { type LineByLength, ManualOutStorage } from './ManualOutStorage';
import { PickedRolls } from './PickedRolls';
import type { Picking } from './usePicking';
import { useWaitingCode } from './useWaitingCode';

/**
 * `picking` is left out because the full one is asked for below, and `header` because this screen
 * takes none.
 */
type Props = Omit<Parameters<typeof PickedRolls>[0], 'picking' | 'header'> &
  Pick<ComponentProps<typeof EntryFrame>, 'card' | 'progress'> & {
    picking: Picking;
    byLength: LineByLength;
    /** Opens a list of rolls to choose from. */
    onChoose?: () => void;
    /** Belongs to the entry, and waits with it. */
    children?: ReactNode;
  };

/** Picks for one line. */
export function EntryScreen(props: Props) {
  const { picking, byLength, card, progress, onChoose, children, ...rolls } = props;
  const { codes } = picking;
  const [isManual, setManual] = useState(false);
  // Spread into `EntryFrame`, which hands what it doesn't name on to `ScanInput`, so a roll that
  // was made but not picked shows up in the scan field.
  const waiting = useWaitingCode(picking.waiting, byLength.verb);
  return (
    <EntryFrame
      codes={codes}
      // Where a new roll is to lie is known with the line.
      manual={{
        title: `手动${byLength.verb ?? '出仓'}`,
        disabled: !picking.shown,
        // Can't be pressed until `picking.shown` is there.
        onPress: () => setManual(true),
      }}
      card={card}
      progress={progress}
      {...waiting}
      whileEntering={(canChoose) => (
        <>
          {canChoose && onChoose && (
            <ScreenFooter>
              <Button look="ghost" title="选择布匹" onPress={onChoose} />
            </ScreenFooter>
          )}
          {children}
        </>
      )}
    >
      <PickedRolls picking={picking} {...rolls} />
      <ManualOutStorage {...byLength} open={isManual} onClose={() => setManual(false)} picking={picking} />
    </EntryFrame>
  );
}
