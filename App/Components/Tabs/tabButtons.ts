import { useReducer } from 'react';

export type TabButton = {
  title: string;
  id: string;
  isSelected?: boolean;
  onClick: (id: string) => void;
};

function select(buttons: readonly TabButton[], chosen: TabButton) {
  for (const button of buttons) button.isSelected = button === chosen;
}

/**
 * Presses a button and selects it. The selection is kept in the screen's own buttons: it lasts as long as these do, and
 * the screen can set it.
 */
export function useTabButtons(buttons: readonly TabButton[]) {
  const [, redraw] = useReducer((times: number) => times + 1, 0);
  return (button: TabButton) => {
    button.onClick(button.id);
    select(buttons, button);
    redraw();
  };
}
