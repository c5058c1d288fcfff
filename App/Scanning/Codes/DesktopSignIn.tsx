/*
 * Asks the user to confirm a sign-in on the desktop, for the token in `qrToken`. Confirming sends
 * the token with the signInQR mutation; status 200 leads to a success dialog whose button resets
 * the navigation to 'Root', and anything else ends in a failure dialog. Closing and cancelling
 * both just call onClose, without a request.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Icon } from '@/Components/Icon';
import { Modal } from '@/Components/Modal';
import { Touchable } from '@/Components/Touchable';
import { signInQR } from '@/Data/signInQueries';
import { props, withData } from '@/Data/withData';
import { reset } from '@/Store/navigation';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { getErrorMessage } from '@/Utilities/errors';

type Given = {
  /** What the login page on the desktop shows. */
  qrToken?: string;
  /**
   * Has to take `qrToken` away, since the token alone decides whether the modal is visible.
   */
  onClose: () => void;
};

/** Nobody is signed in on the desktop before the user has agreed to it here. */
export const DesktopSignIn = withData(
  [signInQR, props<Given>()],
  function DesktopSignIn({ signInQR, qrToken, onClose }) {
    // Leaves the modal open, so the user can confirm once more or cancel.
    const refuse = (message: string) =>
      dialog.alert({ title: '扫码登录失败', message, buttons: [{ text: '确定' }] });

    async function signIn() {
      try {
        // The `!` relies on the modal being visible only while there is a token.
        const { status, message } = (await signInQR({ variables: { input: { qrToken: qrToken! } } }))
          .signInQR;
        // A refusal can arrive as a normal answer with another status, which throws nothing and so
        // has to be checked apart from the catch. A missing message becomes an empty text.
        if (status !== 200) return refuse(message ?? '');
        // The reset hangs on the button, so the user stays on this page until the dialog has been
        // confirmed.
        dialog.alert({ title: '扫码登录成功', buttons: [{ text: '确定', onPress: () => reset('Root') }] });
      } catch (error) {
        // Reached when the request itself throws, so there is no status to go by and the text
        // comes from the error.
        refuse(getErrorMessage(error));
      }
    }

    return (
      <Modal visible={!!qrToken} transparent={false} animationType="slide" onClose={onClose}>
        <View style={styles.page}>
          <View style={styles.header}>
            <View style={styles.side}>
              <Touchable onPress={onClose} hitSlop={12}>
                <Text style={styles.link}>关闭</Text>
              </Touchable>
            </View>
            <Text role="heading" style={styles.title}>
              登录
            </Text>
            <View style={styles.side} />
          </View>
          <View style={styles.question}>
            <Icon name="desktop" size={150} color={Colors.steel} />
            <Text style={styles.text}>梭澜 PC 版登录确认</Text>
          </View>
          <View style={styles.answers}>
            <Button title="确认登录" onPress={signIn} />
            <Touchable onPress={onClose} hitSlop={12} style={styles.cancel}>
              <Text style={styles.link}>取消登录</Text>
            </Touchable>
          </View>
        </View>
      </Modal>
    );
  },
);

/**
 * Both `side` boxes in the header take an equal share of the width, the right one empty, which
 * keeps the title in the middle.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.snow },
  header: {
    height: Metrics.navBarHeight,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.steel,
  },
  side: { flex: 1, alignItems: 'flex-start' },
  title: { fontSize: Fonts.size.medium, color: Colors.black },
  link: { fontSize: Fonts.size.regular, color: Colors.primary },
  question: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
  text: { fontSize: Fonts.size.h6, color: Colors.content },
  answers: { paddingHorizontal: 40, paddingBottom: 60, gap: 20 },
  cancel: { alignSelf: 'center' },
});
