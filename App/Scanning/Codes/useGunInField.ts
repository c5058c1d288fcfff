import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { TextInputFieldProps } from '@/Components/Inputs/TextInputField';
import { useNewest } from '@/Components/useNewest';
import { gun } from './gun';
import { joinKeys } from './joinKeys';
import type { Codes } from './useCodes';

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
  const pressedAt = useRef<number>(undefined);

  const ended = useNewest((text: string, rest: string) => {
    if (text.length >= gun.letters && codes.isWhole(text)) codes.read(text);
    if (!rest) setBurst(undefined);
  });
  const isWhole = useNewest(codes.isWhole);
  const [keys] = useState(() => joinKeys({ isWhole, shared: () => true, ended }));
  useEffect(() => keys.end, []);

  return {
    value: burst ?? value,
    onChange,
    keys: {
      // Comes before the text does.
      onChange({ timeStamp }) {
        pressedAt.current = timeStamp;
      },
      areOthers(text) {
        const known = [last.current, value].find(
          (each) => each !== undefined && text.length > each.length && text.startsWith(each),
        );
        if (known === undefined) {
          keys.end();
          return false;
        }
        const added = text.slice(known.length);
        const heard = keys.add(added, pressedAt.current ?? Date.now());
        if (heard === added) before.current = value;
        const typed = before.current + heard;
        if (heard.length < gun.letters && text === typed) return false;
        last.current = text;
        setBurst(text);
        onChange(isWhole(heard) ? before.current : typed);
        return true;
      },
      // A gun goes on where it is.
      submitBehavior: 'submit',
      onSubmitEditing({ timeStamp }) {
        if (!keys.enter(timeStamp)) Keyboard.dismiss();
      },
    },
  };
}
