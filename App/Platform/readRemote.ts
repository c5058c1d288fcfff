/** A page that says why there is no such picture is none itself. */
export async function download(uri: string) {
  const response = await fetch(uri);
  if (!response.ok) throw new Error('图片无法读取，请重新选择');
  return response;
}
