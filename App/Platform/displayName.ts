/** What the app calls itself, in its icon's label and in every text. */
export const displayName = '梭澜';
