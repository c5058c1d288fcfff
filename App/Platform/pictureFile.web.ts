/**
 * Wraps the bytes in an object URL, which holds them until `delete` revokes it.
 */
export async function createPictureFile(bytes: Uint8Array<ArrayBuffer>) {
  const path = URL.createObjectURL(new Blob([bytes]));
  return { path, delete: () => URL.revokeObjectURL(path) };
}
