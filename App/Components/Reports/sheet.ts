import { createContext, type ReactElement } from 'react';

/** What a report is photographed from. */
export type Pages = {
  /** In points, with the free space at both sides. */
  width: number;
  /** Drawn one after another, and only while they are photographed. */
  pages: readonly (() => ReactElement)[];
};

/** How a page hears of its pictures: 1 for one that begins to load, -1 for one that is there or has failed. */
export const LoadingPictures = createContext<(change: 1 | -1) => void>(() => {});

/** Whether a sheet is read on the phone, where its head would fill half of it, or goes on paper. */
export const OnPaper = createContext(false);

/** Which of its pages a sheet is on. */
export const PageNumber = createContext({ at: 0, of: 1 });

/** The free space around a sheet. */
export const sheetPadding = 15;

/** The most pixels of a picture: while it is taken, each needs 4 bytes of the phone's memory. */
const MOST_PIXELS = 24e6;

/** Pixels for a point: enough for sharp letters, fewer on a page too large for that. */
export const densityOf = (width: number, height: number) =>
  Math.min(1.5, Math.sqrt(MOST_PIXELS / (width * height)));

/** How high a sheet may be to be read well as one picture. */
export const tallestSheet = (width: number) => MOST_PIXELS / width;
