/** The bytes as standard Base64 text. */
export function base64ArrayBuffer(buffer: ArrayBuffer): string {
  let characters = '';
  for (const byte of new Uint8Array(buffer)) characters += String.fromCharCode(byte);
  return btoa(characters);
}
