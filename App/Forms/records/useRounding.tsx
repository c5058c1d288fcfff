/*
 * Offers the kinds of rounding in a menu and hands the chosen one to the screen's `act`, which
 * asks before it sends. The only state here is whether the menu is open; the question, the sending
 * and the report belong to `act`.
 */
import { useState } from 'react';
import { MenuModal } from '@/Components/Sheets/MenuModal';
import { fetchInternDeductionTypes } from '@/Data/enumQueries';
import type { InternDeductionType } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { enumOptions } from '../recordOptions';
import type { useActions } from './useActions';

type Rounded = {
  /** What the document is called, such as "出仓单". */
  document: string;
  /**
   * Comes from the screen's own `useActions`, so that rounding shares its submission with the
   * other steps of the document.
   */
  act: ReturnType<typeof useActions>['act'];
  send: (deductionType: InternDeductionType) => Promise<unknown>;
};

/** Lets the user round what a document comes to: `askHow` opens `menu`, which the screen draws. */
export function useRounding({ document, act, send }: Rounded) {
  const { internDeductionTypes } = useData([fetchInternDeductionTypes], {});
  const [isOpen, setOpen] = useState(false);
  const round = (label: string, deductionType: string) => {
    // The menu makes way for the question; who declines it has sent nothing and opens the menu
    // anew.
    setOpen(false);
    void act({
      question: { title: '请确认', message: `确认对${document}进行${label}操作吗？`, confirm: '确定' },
      send: () => send(deductionType as InternDeductionType),
      success: `${label}操作成功`,
    });
  };
  return {
    askHow: () => setOpen(true),
    menu: (
      <MenuModal
        visible={isOpen}
        title="金额调整"
        closeModal={() => setOpen(false)}
        modalButtons={enumOptions(internDeductionTypes)?.map(({ value, label }) => ({
          name: label,
          onClick: () => round(label, value),
        }))}
      />
    ),
  };
}
