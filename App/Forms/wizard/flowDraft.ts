import type { MoreOrLessMark, QuantityUnit } from '@/Data/generated/graphql';
import type { Line } from '@/Store/Drafts/draftRules';
import orderDraft from '@/Store/Drafts/orderDraft';
import { type DraftName, draftAction } from '@/Store/Drafts/unanswered';
import store, { type RootState } from '@/Store/store';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { type CustomField, type Entry, getOptionalValues } from '../customFields/values';
import { variantOf } from '../productLine/lineTotals';
import { customTextOf, type ProductLine } from '../productLine/ProductLine';

/** The type of a record, as far as the company adds fields of its own to it. */
export type RecordType = { id?: string; name?: string; optionalColumns?: readonly CustomField[] };

export type Lines<L> = Readonly<Record<string, L>>;

/** What flows note down beside their values: each knows what its own notes hold. */
type Noted =
  | 'deletedOptions'
  | 'terms'
  | 'currency'
  | 'category'
  | 'variantCategory'
  | 'orderTypeId'
  | 'listedAs'
  | 'offerId'
  | 'offeredTo'
  | 'ordered'
  | 'hidesPrice'
  | 'isComplete'
  | 'done'
  | 'unanswered';

/** With the company's own fields of the chosen type. */
type Source = { readonly optionalColumns?: readonly CustomField[] } & { readonly [name in Noted]?: any };

type Own = {
  source?: Source | null;
  dynamicPayload?: Readonly<Record<string, Entry>> | null;
};

/** What the steps of a create flow have taken down so far. */
export type Taken<V, L = ProductLine> = Own & {
  values: V;
  /** By their ids. */
  products: Lines<L>;
  /** In the order in which they were added, where they tell it. */
  lines: readonly L[];
};

export type FlowDraft<V extends object = any, L extends Line = any> = ReturnType<typeof flowDraft<V, L>>;

/**
 * The draft of a create flow, with the types of what it holds: `flowDraft<TransferValue, GoodsLine>('orderDraft')`.
 * Every change takes effect at once, and survives a restart.
 */
export function flowDraft<V extends object, L extends Line = ProductLine>(name: DraftName) {
  const change = (action: string, fields?: object) => void store.dispatch(draftAction(name, action, fields));
  const key = Object.keys(store.getState()[name]).find((field) => /^(?!dynamic).*Value$/.test(field))!;
  const stored = (state: RootState) => (state[name] as Record<string, any>)[key] as V | null;

  let last: unknown;
  let taken: Taken<V, L>;
  /** Gives the same as long as the draft is the same. */
  const read = (state: RootState): Taken<V, L> => {
    const draft = state[name];
    if (draft === last) return taken;
    const products = draft.products as Lines<L>;
    const lines = Object.values(products).sort((one, other) => (one.addedAt ?? 0) - (other.addedAt ?? 0));
    last = draft;
    taken = {
      values: stored(state) ?? ({} as V),
      products,
      lines,
      source: draft.source,
      dynamicPayload: draft.dynamicPayload,
    };
    return taken;
  };

  const saveValues = (payload: Partial<V>) => draftAction(name, 'ValuesDraft', { payload });
  const ownFieldsAction = (payload: Readonly<Record<string, object>>) =>
    draftAction(name, 'DynamicDraftSuccess', { payload });
  return {
    name,
    read,
    now: () => read(store.getState()),
    save: (payload: L) => change('SaveProduct', { payload }),
    remove: (id: string) => change('RemoveProductItem', { id }),
    /** The given lines take the place of all that the draft has. */
    saveLines: (payload: Lines<L>) => change('SaveProducts', { payload }),
    saveValues: (values: V) => void store.dispatch(saveValues(values)),
    saveSource: (field: keyof Source, source: unknown) =>
      change('DraftSourceSuccess', { name: field, source }),
    /** Saves what the company's own fields hold, each with its definition. */
    saveOwnFields: (fields: Readonly<Record<string, object>>) => void store.dispatch(ownFieldsAction(fields)),
    ownFieldsAction,
    clearOwnFields: () => change('ClearDynamicDraft'),
    clear: () => change('ClearDraft'),
    /** For `useDraftForm`: the form of the first step, which follows the draft and, unless it only edits, writes it. */
    form: (isEdit?: boolean) => ({ read: stored, save: isEdit ? undefined : saveValues }),
  };
}

/** Keeps what the company has added to a type of record: the step `dynamic` asks for it. */
export function saveType(draft: DraftName, type: RecordType) {
  const option = { value: type.id, label: type.name, data: type };
  const flow = draft === 'orderDraft' ? 'others' : draft.replace(/FormDraft$/, '');
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest(option, null, 'optionalColumns', flow));
}

/** The company's own fields of the chosen type of record, as its form shows them. */
export const ownFields = ({ source, dynamicPayload }: Own): Entry[] =>
  [...(source?.optionalColumns ?? [])].reverse().flatMap(({ id, name }) => {
    const entry = dynamicPayload?.[name];
    return entry?.id === id ? entry : [];
  });

/** What a request says of the company's own fields. */
export const ownValues = (draft: Own) =>
  getOptionalValues(
    draft.source?.optionalColumns ?? [],
    Object.fromEntries(
      ownFields(draft).flatMap((entry) => ('value' in entry ? [[entry.name, entry.value]] : [])),
    ),
  );

/** What a request says of a line of any kind. `customAttrs` are the company's own fields of a line. */
export const lineInput = (line: ProductLine, customAttrs: readonly { id: string }[]) => ({
  productVariantId: variantOf(line)!.value,
  aliasName: line.aliasName,
  quantity: floatNumberToFixedInSubmit(line.yard_count, 2) ?? 0,
  quantityUnit: line.unit?.value as QuantityUnit | undefined,
  // Who may not see it leaves it to others: that isn't a price of 0.
  price: floatNumberToFixedInSubmit(line.price, 4),
  taxRate: floatNumberToFixedInSubmit(line.tax_rate, 2),
  moreOrLess: floatNumberToFixedInSubmit(line.moreOrLessWithMark?.value, 2),
  moreOrLessMark: line.moreOrLessWithMark?.mark?.value as MoreOrLessMark | undefined,
  customValues: customAttrs.map(({ id }) => ({ customAttrId: id, value: customTextOf(line, id) ?? '' })),
});
