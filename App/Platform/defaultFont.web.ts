/** Browsers choose a fitting font by themselves. */
export function setDefaultFont() {}
