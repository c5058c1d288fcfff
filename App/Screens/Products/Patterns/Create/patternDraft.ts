/*
 * Describes the draft of a new pattern, reads it from the store for the steps and the preview, and
 * maps it to the input that creates the pattern. The readers cast what the store holds, so the
 * types are right only as long as the steps save values of these shapes.
 */
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type { Choice } from '@/Forms/defineForm';
import { valuesIn } from '@/Forms/recordOptions';
import { type RootState, useAppSelector } from '@/Store/store';
import { wholeNumber } from '@/Utilities/numbers';
import { type Colourway, colourwayInput } from '../colourway';

/** What the first step of a new pattern takes down. */
export type PatternBase = {
  nameType: { label: string; value: boolean };
  name?: string;
  /**
   * Held as typed text; patternInput turns it into a number.
   */
  storeMachineId?: string;
  storeDetail?: string;
  drafterId?: Choice;
  designerId?: Choice;
  tags?: readonly Choice[];
  note?: string;
  /** Each becomes a colourway. */
  images?: readonly PictureEntry[];
};

/**
 * The id is also the key in the draft's products, so saving under the same id replaces a
 * colourway.
 */
export type DraftColourway = Colourway & { id: string };

export const readBase = (state: RootState) => state.factoryPatternFormDraft.orderValue as PatternBase | null;

export const useDraftColourways = () =>
  useAppSelector((state) => state.factoryPatternFormDraft.products) as Readonly<
    Record<string, DraftColourway>
  >;

export function patternInput(base: Partial<PatternBase>, colourways: readonly Colourway[]) {
  // Texts use || so that a cleared field goes out as null and not as an empty text. No colourways
  // give null too, not an empty list.
  return {
    name: typedName(base),
    storeMachineId: wholeNumber(base.storeMachineId),
    storeDetail: base.storeDetail || null,
    drafterId: base.drafterId?.value ?? null,
    designerId: base.designerId?.value ?? null,
    tags: valuesIn(base.tags),
    note: base.note || null,
    factoryPatterns: colourways.length ? colourways.map(colourwayInput) : null,
  };
}

/** None where the server is to number the pattern. */
export const typedName = ({ nameType, name }: Partial<PatternBase>) =>
  nameType?.value === false && name ? name : undefined;
