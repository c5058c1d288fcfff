export type ChatTarget = 'wechat' | 'wechat_moment' | 'qq';

/** Browsers offer all apps at once, or none. */
export async function sendToChat(_target: ChatTarget, picture: string, title: string): Promise<void> {
  const content = await (await fetch(picture)).blob();
  const type = content.type || 'image/jpeg';
  const file = new File([content], `${title}.${type === 'image/png' ? 'png' : 'jpg'}`, { type });
  const offer = { files: [file], title };
  if (!navigator.canShare?.(offer)) throw new Error('此浏览器不能直接分享，请发送已下载的图片');
  await navigator.share(offer).catch((error: Error) => {
    // The user has thought better of it.
    if (error.name !== 'AbortError') throw error;
  });
}
