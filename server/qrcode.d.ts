/**
 * Declares just the part of the library that `drawLabel` uses.
 */
declare module 'qrcode' {
  export function create(text: string): { modules: { size: number; data: Uint8Array } };
}
