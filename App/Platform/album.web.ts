export const albumName = '下载文件夹';

export async function saveToAlbum(uri: string, name: string): Promise<void> {
  const { type } = await (await fetch(uri)).blob();
  const link = document.createElement('a');
  link.href = uri;
  link.download = `${name}.${type === 'image/png' ? 'png' : 'jpg'}`;
  link.click();
  // The browser reads the picture a moment later, and drops some of many downloads at once.
  await new Promise((resolve) => setTimeout(resolve, 500));
}
