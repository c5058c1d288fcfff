export const albumName = '下载文件夹';

export async function saveToAlbum(uri: string, name: string): Promise<void> {
  const link = document.createElement('a');
  link.href = uri;
  link.download = `${name}.jpg`;
  link.click();
  // The browser reads the picture a moment later, and drops some of many downloads at once.
  await new Promise((resolve) => setTimeout(resolve, 500));
}
