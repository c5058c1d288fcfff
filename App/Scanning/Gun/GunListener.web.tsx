import { useEffect } from 'react';
import { useNewest } from '@/Utilities/useNewest';
import { codeField, type GunProps, gun } from './gun';
import { joinKeys } from './joinKeys';

type Field = HTMLInputElement | HTMLTextAreaElement;

const isField = (target: EventTarget | null): target is Field =>
  target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;

/** Writes as if the user had typed, so that whoever draws the field hears of it. */
function write(field: Field, text: string) {
  Object.getOwnPropertyDescriptor(Object.getPrototypeOf(field), 'value')?.set?.call(field, text);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Hears a code gun among all keys that are pressed on the page, whatever has the focus. */
export function GunListener({ onRead, onListening, isWhole }: GunProps) {
  const read = useNewest(onRead);
  const needsNoMore = useNewest((text: string) => !!isWhole?.(text));

  useEffect(() => {
    let heard = '';
    /** The field that has the focus: people may be typing in it. */
    let field: Field | undefined;
    let fieldBefore = '';

    const keys = joinKeys({
      isWhole: isWhole && needsNoMore,
      shared: () => !!field,
      ended(text, rest, isQuick) {
        heard = rest;
        if (isQuick) read(text);
      },
    });

    function hear(event: KeyboardEvent) {
      const { key, target } = event;
      const isEnter = key === 'Enter';
      if (event.repeat || event.ctrlKey || event.altKey || event.metaKey) return;
      // Whoever corrects what stands there types by hand.
      if (key === 'Backspace') keys.end();
      if (isField(target) && target.id === codeField) return;
      // A space presses the focused button, and so does enter, but not the one that ends a code.
      if (isEnter ? !keys.enter(event.timeStamp) : key.length > 1 || (key === ' ' && !heard)) return;
      if (!isEnter) {
        const focused = isField(target) ? target : undefined;
        if (focused !== field) keys.end();
        field = focused;
        const pressed = keys.add(key, event.timeStamp);
        heard = pressed.heard;
        if (pressed.lead + heard === key) fieldBefore = field?.value ?? '';
        if (field && heard.length < gun.letters) return;
        if (field && heard.length === gun.letters) write(field, fieldBefore);
      }
      event.preventDefault();
      event.stopPropagation();
    }

    window.addEventListener('keydown', hear, true);
    onListening?.(true);
    return () => {
      window.removeEventListener('keydown', hear, true);
      // The last code may still be waited for when the one before it opens a screen.
      keys.end();
      onListening?.(false);
    };
  }, []);
  return null;
}
