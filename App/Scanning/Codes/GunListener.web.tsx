import { useEffect } from 'react';
import { useNewest } from '@/Components/useNewest';
import { type GunProps, gun } from './gun';
import { joinKeys } from './joinKeys';

type Field = HTMLInputElement | HTMLTextAreaElement;

const isField = (target: EventTarget | null): target is Field =>
  target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;

/** As if the user had typed it, so that whoever draws the field hears of it. */
function write(field: Field, text: string) {
  Object.getOwnPropertyDescriptor(Object.getPrototypeOf(field), 'value')?.set?.call(field, text);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Hears a code gun among all keys that are pressed on the page, whatever has the focus. */
export function GunListener({ onRead, onListening, letters = gun.letters, silence = gun.silence }: GunProps) {
  const ended = useNewest((text: string) => {
    if (text.length >= letters) onRead(text);
  });

  useEffect(() => {
    let heard = '';
    let fieldBefore = '';
    const keys = joinKeys({
      silence,
      ended(text) {
        heard = '';
        ended(text);
      },
    });

    function hear(event: KeyboardEvent) {
      const { key, target, timeStamp } = event;
      const isEnter = key === 'Enter';
      if (event.repeat || event.ctrlKey || event.altKey || event.metaKey) return;
      if (!isEnter) {
        if (key.length > 1) return;
        heard = keys.add(key, timeStamp);
        if (heard.length === 1 && isField(target)) fieldBefore = target.value;
      }
      if (heard.length < letters) return;
      // The gun's keys are not meant for the focused field, nor its enter key for the focused button.
      event.preventDefault();
      event.stopPropagation();
      if (isEnter) keys.end();
      else if (heard.length === letters && letters > 1 && isField(target)) write(target, fieldBefore);
    }

    window.addEventListener('keydown', hear, true);
    onListening?.(true);
    return () => {
      window.removeEventListener('keydown', hear, true);
      onListening?.(false);
    };
  }, []);
  return null;
}
