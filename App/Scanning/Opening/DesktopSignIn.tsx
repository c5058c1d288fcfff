/*
 * Asks the user to confirm a login on the desktop and sends the scanned token only when the
 * confirming button is pressed. The sheet is visible as long as `qrToken` holds a text, so the
 * parent opens it by passing a token and takes it away in `onClose`. A failure leaves the sheet
 * open behind an alert, so the user can try again or cancel; a success leads to the root screen
 * once its alert is confirmed.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Icon } from '@/Components/Icon';
import { FullScreenModal } from '@/Components/Sheets/FullScreenModal';
import { ModalHeader } from '@/Components/Sheets/ModalHeader';
import { TextButton } from '@/Components/TextButton';
import { signInQR } from '@/Data/signInQueries';
import { props, withData } from '@/Data/withData';
import { reset } from '@/Store/navigation';
import { Colors, Fonts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { getErrorMessage } from '@/Utilities/errors';

type Given = {
  /** What the login page on the desktop shows. */
  qrToken?: string;
  onClose: () => void;
};

/** Nobody is signed in on the desktop before the user has agreed to it here. */
export const DesktopSignIn = withData(
  [signInQR, props<Given>()],
  function DesktopSignIn({ signInQR, qrToken, onClose }) {
    const refuse = (message: string) =>
      dialog.alert({ title: '扫码登录失败', message, buttons: [{ text: '确定' }] });

    const signIn = async () => {
      try {
        // The token is there by now: the button can be reached only while the sheet is visible,
        // and that takes a token.
        const { status, message } = (await signInQR({ variables: { input: { qrToken: qrToken! } } }))
          .signInQR;
        // A refusal by the server comes as an ordinary answer with another status, while the
        // `catch` below handles a request that fails. Both end in the same alert.
        if (status !== 200) return refuse(message ?? '');
        dialog.alert({ title: '扫码登录成功', buttons: [{ text: '确定', onPress: () => reset('Root') }] });
      } catch (error) {
        refuse(getErrorMessage(error));
      }
    };

    return (
      <FullScreenModal visible={!!qrToken} onLeave={onClose}>
        <ModalHeader title="登录" onLeave={onClose} left={<TextButton title="关闭" onPress={onClose} />} />
        <View style={styles.question}>
          <Icon name="desktop" size={150} color={Colors.steel} />
          <Text style={styles.text}>梭澜 PC 版登录确认</Text>
        </View>
        <View style={styles.answers}>
          <Button title="确认登录" onPress={signIn} />
          <TextButton title="取消登录" onPress={onClose} />
        </View>
      </FullScreenModal>
    );
  },
);

const styles = StyleSheet.create({
  question: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
  text: { fontSize: Fonts.size.h6, color: Colors.content },
  answers: { paddingHorizontal: 40, paddingBottom: 60, gap: 20 },
});
