/** Adds a processing parameter to the address of a picture in the company's store. Pictures on the phone take none. */
export function qiniuSuffix(address: string | null | undefined, parameter: string, join = '&') {
  if (!address?.startsWith('http')) return address ?? '';
  return `${address}${address.includes('?') ? join : '?'}${parameter}`;
}

/** Asks for a copy scaled down to a width. */
export const scaledTo = (width: number) => `imageView2/2/w/${Math.trunc(width)}`;
