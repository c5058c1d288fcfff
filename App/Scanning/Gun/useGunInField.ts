import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { TextInputFieldProps } from '@/Components/Inputs/TextInputField';
import { useNewest } from '@/Utilities/useNewest';
import type { Codes } from '../Codes/useCodes';
import { gun } from './gun';
import { joinKeys } from './joinKeys';

/** So many letters, however slowly they come, are no quantity. */
const longestFigure = 9;

/**
 * For a figure that is typed over a screen that scans, where a code gun types as well: its codes are read, and the figure
 * stays as it was.
 *
 *   <TextInputField {...useGunInField(codes, quantity, setQuantity)} label="数量" keyboardType="numeric" />
 */
export function useGunInField(
  codes: Pick<Codes, 'isWhole' | 'read'>,
  value: string,
  onChange: (text: string) => void,
): Pick<TextInputFieldProps, 'value' | 'onChange' | 'keys'> {
  /** What the field shows while a gun types: written to meanwhile, it could lose keys. */
  const [burst, setBurst] = useState<string>();
  /** What it showed last with codes in it. The next key may come before they are out. */
  const last = useRef<string>(undefined);
  /** The figure without what is being heard. */
  const before = useRef('');
  /** A busy terminal lets a gun pause between any two letters: what it had typed by then. */
  const lead = useRef('');
  const heard = useRef('');
  const time = useRef<number>(undefined);
  const pressedAt = useRef(Number.NEGATIVE_INFINITY);

  const isWhole = useNewest(codes.isWhole);
  const ended = useNewest((piece: string, rest: string) => {
    const code = [piece, lead.current + piece].find(isWhole);
    if (code) codes.read(code);
    if (!rest) setBurst(undefined);
  });
  const [keys] = useState(() => joinKeys({ isWhole, shared: () => true, ended }));
  useEffect(() => keys.end, []);

  return {
    value: burst ?? value,
    onChange,
    keys: {
      // Comes before the text does.
      onChange({ timeStamp }) {
        time.current = timeStamp;
      },
      areOthers(text) {
        const known = [last.current, value].find(
          (each) => each !== undefined && text.length > each.length && text.startsWith(each),
        );
        if (known === undefined) {
          keys.end();
          heard.current = '';
          return false;
        }
        const added = text.slice(known.length);
        const now = time.current ?? Date.now();
        const piece = keys.add(added, now);
        if (piece === added) {
          // A hand needs longer to reach for the gun.
          const isPause = now - pressedAt.current < gun.longPause && !isWhole(heard.current);
          lead.current = isPause && known.endsWith(heard.current) ? heard.current : '';
          if (!lead.current) before.current = value;
        }
        pressedAt.current = now;
        heard.current = lead.current + piece;
        const typed = before.current + heard.current;
        const isQuick = piece.length >= gun.letters;
        if (!isQuick && heard.current.length < longestFigure && text === typed) return false;
        last.current = text;
        setBurst(text);
        if (isWhole(piece)) onChange(before.current + lead.current);
        else if (isWhole(heard.current)) onChange(before.current);
        // Kept out of the figure, a letter would be missing when a slow gun goes on.
        else if (isQuick || text === typed) onChange(typed);
        return true;
      },
      // A gun goes on where it is.
      submitBehavior: 'submit',
      onSubmitEditing({ timeStamp }) {
        if (!keys.enter(timeStamp) && !isWhole(heard.current)) Keyboard.dismiss();
      },
    },
  };
}
