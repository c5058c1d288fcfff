import { requireOptionalNativeModule } from 'expo';
import { shareAsync } from 'expo-sharing';

/** The app's own native part, `modules/chat`. On an iPhone only the system's list leads to other apps. */
type Chat = { send: (picture: string, app: string, page: string) => Promise<boolean> };

const pages = {
  wechat: ['com.tencent.mm', 'com.tencent.mm.ui.tools.ShareImgUI'],
  wechat_moment: ['com.tencent.mm', 'com.tencent.mm.ui.tools.ShareToTimeLineUI'],
  qq: ['com.tencent.mobileqq', 'com.tencent.mobileqq.activity.JumpActivity'],
} as const;

export type ChatTarget = keyof typeof pages;

/** Opens a chat app with a picture to send. Where that fails, the system offers all apps that take pictures. */
export async function sendToChat(target: ChatTarget, picture: string, title: string): Promise<void> {
  const [app, page] = pages[target];
  if (await requireOptionalNativeModule<Chat>('Chat')?.send(picture, app, page)) return;
  await shareAsync(picture, { mimeType: 'image/jpeg', UTI: 'public.jpeg', dialogTitle: title });
}
