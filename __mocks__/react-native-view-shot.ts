/**
 * Numbers the captures, so that no two share an address.
 */
let taken = 0;

export const captureRef = async () => `file:///cache/shot-${++taken}.jpg`;
export const releaseCapture = () => {};
