import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { TextInputFieldProps } from '@/Components/Inputs/TextInputField';
import { floatNumberToFixed, OutOfCount } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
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
  /** What was typed into it last. The next key may come before the screen has taken that over, or taken codes out. */
  const last = useRef<string>(undefined);
  /** The figure without what is being heard. */
  const before = useRef('');
  const pressedSoFar = useRef('');
  const time = useRef<number>(undefined);
  const tooMuch = useRef<ReturnType<typeof setTimeout>>(undefined);

  const isWhole = useNewest(codes.isWhole);
  const wasCode = useRef(false);
  const ended = useNewest((text: string, rest: string) => {
    wasCode.current = isWhole(text);
    if (wasCode.current) codes.read(text);
    if (!rest) setBurst(undefined);
  });
  /** What was too long for a figure has turned out to be no code, either. */
  const refuse = useNewest(() => {
    if (floatNumberToFixed(value) <= OutOfCount) return;
    onChange(before.current);
    Toast.fail('输入的值不能超过 1 亿');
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
        clearTimeout(tooMuch.current);
        wasCode.current = false;
        const known = [last.current, value].find(
          (each) => each !== undefined && text.length > each.length && text.startsWith(each),
        );
        last.current = text;
        if (known === undefined) {
          keys.end();
          return false;
        }
        // The field was emptied or filled anew: this is another text.
        if (!known.endsWith(pressedSoFar.current)) keys.end();
        const added = text.slice(known.length);
        const { heard, lead } = keys.add(added, time.current ?? Date.now());
        const pressed = lead + heard;
        pressedSoFar.current = pressed;
        if (pressed === added) before.current = value;
        const typed = before.current + pressed;
        const isQuick = heard.length >= gun.letters;
        const isFigure = pressed.length < longestFigure && floatNumberToFixed(typed) <= OutOfCount;
        if (!isQuick && isFigure && text === typed) return false;
        setBurst(text);
        if (isWhole(heard)) onChange(before.current + lead);
        else if (isWhole(pressed)) onChange(before.current);
        else if (isQuick || text === typed) {
          // Kept out of the figure, a letter would be missing when a slow gun goes on.
          onChange(typed);
          tooMuch.current = setTimeout(refuse, gun.longestPause);
        }
        return true;
      },
      // A gun goes on where it is.
      submitBehavior: 'submit',
      onSubmitEditing({ timeStamp }) {
        if (!keys.enter(timeStamp) && !wasCode.current) Keyboard.dismiss();
      },
    },
  };
}
