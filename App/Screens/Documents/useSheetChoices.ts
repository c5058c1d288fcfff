import { useMemo } from 'react';
import printSetting, { type PrintSetting, type Shown } from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';

/**
 * What documents may show, in the order of their switches: the key under which this phone keeps a choice, and its words.
 * Documents that offer the same one share the choice. A key that "hides" holds the opposite of its switch.
 */
const catalogue = {
  byVat: ['needShowDyeVatMode', '缸号分组'],
  rawClothSort: ['rawClothSort', '坯布排序'],
  numberSort: ['numberSort', '卷号排序'],
  rawCloth: ['needRawCloth', '显示坯布'],
  orderNumber: ['hideOrderNumber', '显示订单号', 'hides'],
  picture: ['hidePicture', '显示图片', 'hides'],
  aliasName: ['hideAliasName', '显示款号', 'hides'],
  note: ['showNote', '显示备注'],
  number: ['needNumber', '显示卷号'],
  vat: ['needShowDyeVat', '显示缸号'],
  defects: ['needShowDefects', '显示瑕疵数'],
  title: ['needProductName', '显示品名'],
  taxInclusive: ['hiddenTaxInclusive', '显示含税'],
  reason: ['showReason', '显示退货原因'],
  rawClothName: ['needRawClothName', '显示坯布'],
  image: ['needImage', '显示图片'],
  transactionReason: ['needReason', '显示事由'],
  sellers: ['needSellers', '显示销售'],
  transactionNote: ['needNote', '显示备注'],
} as const satisfies Record<string, readonly [key: Shown, label: string, hides?: 'hides']>;

export type SheetChoice = keyof typeof catalogue;

export type Chosen = Readonly<Record<SheetChoice, boolean>>;

const names = Object.keys(catalogue) as SheetChoice[];

const isOn = (kept: PrintSetting, name: SheetChoice) => {
  const [key, , hides] = catalogue[name] as readonly [Shown, string, string?];
  return !!kept[key] !== !!hides;
};

/** What the documents of this phone show, and the switches of those that a document offers. */
export function useSheetChoices(offered: readonly SheetChoice[], vatWord = '缸号') {
  const kept = useAppSelector((state) => state.printSetting.payload);
  const dispatch = useAppDispatch();
  const chosen = useMemo(
    () => Object.fromEntries(names.map((name) => [name, isOn(kept, name)])) as Chosen,
    [kept],
  );
  const switches = names
    // Within the groups of a vat its number stands beside them already.
    .filter(
      (name) => offered.includes(name) && !(name === 'vat' && chosen.byVat && offered.includes('byVat')),
    )
    .map((name) => {
      const [key, label, hides] = catalogue[name] as readonly [Shown, string, string?];
      return {
        label: label.replace('缸号', vatWord),
        checked: chosen[name],
        onChange: (on: boolean) => void dispatch(printSetting.printSettingSuccess({ [key]: on !== !!hides })),
      };
    });
  return { chosen, switches };
}
