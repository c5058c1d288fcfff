/*
 * Offers a row of chat apps in a window and runs one share at a time. A touch first awaits the
 * caller's `shareContent`, then passes the finished file to `sendToChat`, and the window closes
 * whether that worked or not. The caller owns `visible`, so the window goes away only when
 * `onClose` changes it. A token in `run` ties each share to the opening of the window it began in.
 */
import { type ComponentProps, type ReactElement, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { ChatPicture } from '@/Images/ChatPicture';
import { type ChatTarget, sendToChat } from '@/Platform/chat';
import { crashReports } from '@/Platform/crashReports';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { Modal } from '../Modal';
import { Touchable } from '../Touchable';

export type ShareContent = {
  type: 'imageUrl';
  title: string;
  description: string;
  /** Where the server keeps the picture, and a small copy of it. */
  imageUrl: string;
  thumbImage: string;
  /** The picture on this phone. */
  file: string;
};

type Target = { id: ChatTarget; icon: ReactElement; text: string };

const targets: Target[] = [
  { id: 'wechat', icon: <ChatPicture target="wechat" size={38} />, text: '好友' },
  { id: 'wechat_moment', icon: <ChatPicture target="wechat_moment" size={35} />, text: '朋友圈' },
  { id: 'qq', icon: <ChatPicture target="qq" size={35} />, text: 'QQ' },
];

type Props = {
  visible?: boolean;
  /**
   * Each `id` has to differ, as it is also the React key of its button.
   */
  data?: readonly Target[];
  /** Makes what is sent; nothing when that fails. */
  shareContent?: () => Promise<ShareContent | undefined>;
  onClose?: () => void;
  animation?: ComponentProps<typeof Modal>['animationType'];
};

/** The chat apps that a report can be sent to. It is made as it is when one is touched. */
export function ShareModal(props: Props) {
  const { visible = false, data = targets, shareContent, onClose, animation = 'none' } = props;
  const [loading, setLoading] = useState(false);
  // A ref changes at once, so a second quick touch is stopped even before `loading` has disabled
  // the buttons. Say share A is left and B begun: `run` then holds B's object, and A, on waking,
  // finds it is not its own and ends without sending.
  const run = useRef<object>(undefined);

  // Clearing `run` is what calls off a share still being made. `loading` is reset by hand because
  // this state outlives a hidden window.
  const close = () => {
    run.current = undefined;
    setLoading(false);
    onClose?.();
  };

  const clickGrid = async ({ id }: Target) => {
    if (!shareContent || run.current) return;
    const own = {};
    run.current = own;
    setLoading(true);
    try {
      const content = await shareContent();
      // Whoever has left the window wants nothing sent.
      if (run.current !== own) return;
      // Without content nothing is sent, but the window still closes below. Only the file and the
      // title are used here.
      if (content) await sendToChat(id, content.file, content.title);
    } catch (error) {
      crashReports.report(error);
      Toast.fail(getErrorMessage(error));
    }
    // If the window was closed during sending, `onClose` has already run, and a newer share must
    // not be ended by this one.
    if (run.current === own) close();
  };

  return (
    <Modal visible={visible} animationType={animation} onClose={close}>
      <View style={styles.screen}>
        <Pressable role="button" aria-label="关闭" onPress={close} style={StyleSheet.absoluteFill} />
        <View style={styles.card}>
          <View style={styles.header}>
            <Text accessibilityRole="header" style={styles.title}>
              {loading ? '准备分享中…' : '分享到：'}
            </Text>
            {loading && <ActivityIndicator size="small" color={Colors.primary} />}
          </View>
          <View style={styles.grid}>
            {data.map((target) => (
              <Touchable
                key={target.id}
                disabled={loading}
                onPress={() => clickGrid(target)}
                style={[styles.target, loading && styles.off]}
              >
                <View style={styles.icon}>{target.icon}</View>
                <Text style={styles.text}>{target.text}</Text>
              </Touchable>
            ))}
          </View>
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Shades.dimmed },
  card: { width: '60%', minWidth: 240, paddingBottom: 16, borderRadius: 8, backgroundColor: Colors.snow },
  header: { height: 48, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: Texts.body,
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  target: { width: '30%', alignItems: 'center', gap: 6 },
  off: { opacity: 0.4 },
  icon: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: Shades.box,
  },
  text: { fontSize: 13, color: Colors.content },
});
