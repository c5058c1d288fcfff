/*
 * Signs the user in by SMS code, or by fingerprint when an earlier session can be renewed.
 * `requestCode` has the code sent and starts the countdown that blocks another request; `submit`
 * exchanges number and code for tokens. Both ways in meet in `enter`, which stores the session,
 * opens Root and reports failures, and whose result decides whether `traceOpening` runs.
 */
import { type ComponentRef, useRef, useState } from 'react';
import { Keyboard, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { Icon } from '@/Components/Icon';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { signIn } from '@/Data/session';
import { checkRefreshToken, refreshToken, sendSmsCode, signInUser } from '@/Data/signInQueries';
import { withData } from '@/Data/withData';
import { displayName } from '@/Platform/displayName';
import { reset } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { getErrorMessage } from '@/Utilities/errors';
import { mobileTyped, plainDigits } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { traceOpening } from '../traceOpening';
import { AgreementCheck } from './AgreementCheck';
import { areaCodeOf } from './areaCode';
import { useCountdown } from './useCountdown';
import { useFingerprint } from './useFingerprint';

/** Signs in by a code that comes as an SMS. */
export const LoginForm = withData(
  [sendSmsCode, signInUser, checkRefreshToken, refreshToken],
  function LoginForm({ sendSmsCode, signInUser, checkRefreshToken, refreshToken, navigation }) {
    const { top, bottom } = useSafeAreaInsets();
    // Cut to 12 characters on input: the longest form that `areaCodeOf` knows is 11 digits and one
    // closing * or #.
    const [mobile, setMobile] = useState('');
    const [verifyCode, setVerifyCode] = useState('');
    const [agreed, setAgreed] = useState(false);
    // Above 0 the code button shows the seconds and is disabled; at 0 a code can be requested
    // again.
    const [seconds, countDown] = useCountdown();
    const codeInput = useRef<ComponentRef<typeof TextInput>>(null);
    // Worked out anew on each keystroke, so it can change on the way: 6612345 fits the form for
    // +853, and one more digit, 66123456, makes it +852. While nothing fits it is undefined; the
    // field then shows +86, but `requestCode` refuses.
    const areaCode = areaCodeOf(mobile);

    const requestCode = async () => {
      if (!areaCode) return Toast.fail('请确认手机号输入无误');
      try {
        const { sendSmsCode: reply } = await sendSmsCode({ variables: { input: { mobile } } });
        // The call can succeed and still carry a refusal, so the status is checked as well; a
        // missing reply is treated as a failure too.
        if (reply?.status !== 200) return Toast.fail(getErrorMessage(reply));
        Toast.success('短信发送成功！');
        codeInput.current?.focus();
        // Started only once the code is on its way, so after a failure the user can try again
        // without waiting.
        countDown(60);
      } catch (error) {
        Toast.fail(getErrorMessage(error));
      }
    };

    // What both mutations have in common. `user` is optional, and `enter` passes a `userId` on
    // only if it came along.
    type Granted = { jwtToken: string; refreshToken: string; user?: { id: string } };

    /** Tells whether the user is signed in now. */
    const enter = async (ask: () => Promise<Granted>) => {
      try {
        // `ask` is a function so that the request starts inside this `try`, and its rejection ends
        // in the same toast as one from `signIn`.
        const { jwtToken: token, refreshToken, user } = await ask();
        // Awaited before `reset`, so that Root does not open until `signIn` has finished.
        await signIn({ token, refreshToken, ...(user && { userId: user.id }) });
        Toast.success('登录成功');
        reset('Root');
        return true;
      } catch (error) {
        Toast.fail(getErrorMessage(error));
        return false;
      }
    };

    const submit = async () => {
      Keyboard.dismiss();
      // Checked here rather than by disabling the button, so the user is told what is still to be
      // accepted.
      if (!agreed) return Toast.fail(`请先阅读并同意《${displayName}用户协议》和《隐私政策》`);
      const input = { mobile, verifyCode };
      if (!(await enter(async () => (await signInUser({ variables: { input } })).signInUser))) return;
      // Started only after a successful sign-in and not awaited: a failure here gives a message
      // but leaves the user signed in.
      traceOpening().catch((error) => {
        const refused = error.PERMISSION_DENIED === 1;
        Toast.fail(refused ? `请开启定位，以便您更好体验${displayName}` : getErrorMessage(error));
      });
    };

    // Called at most once, after the server has found the held token valid, the owner has been
    // recognised and the form is still mounted. `useFingerprint` keeps the callback of the first
    // render, so this one must not read state such as `mobile` or `verifyCode`: it would see their
    // initial values.
    useFingerprint(checkRefreshToken, async (held) => {
      const input = { refreshToken: held };
      if (!(await enter(async () => (await refreshToken({ variables: { input } })).refreshToken))) return;
      // Unlike in `submit`, a failure stays silent here.
      traceOpening().catch(() => undefined);
    });

    // The content grows to at least the height of the page and the foot takes what is left, which
    // keeps the agreement at the bottom on tall screens and scrollable on short ones.
    return (
      <KeyboardScrollView
        style={styles.page}
        contentContainerStyle={[styles.content, { paddingTop: 60 + top, paddingBottom: 20 + bottom }]}
      >
        <Text role="heading" style={styles.title}>
          欢迎回来
        </Text>
        <Text style={styles.subtitle}>
          更好用的<Text style={styles.highlight}> 纺织 SaaS APP.</Text>
        </Text>
        <View style={styles.rule} />

        <Text style={styles.label}>请输入您的手机号</Text>
        <View style={styles.field}>
          <Icon name="phone" size={20} color={Colors.label} />
          <Text style={styles.areaCode}>{areaCode ?? '+86'}</Text>
          <TextInput
            aria-label="手机号"
            style={styles.input}
            value={mobile}
            onChangeText={(text) => setMobile(mobileTyped(text).slice(0, 12))}
            keyboardType="phone-pad"
            autoComplete="tel"
            autoFocus
          />
        </View>

        <Text style={styles.label}>输入六位短信验证码</Text>
        <View style={styles.codeRow}>
          <TextInput
            ref={codeInput}
            aria-label="短信验证码"
            style={[styles.field, styles.code]}
            value={verifyCode}
            onChangeText={(text) => setVerifyCode(plainDigits(text))}
            keyboardType="number-pad"
            autoComplete="one-time-code"
            textContentType="oneTimeCode"
            maxLength={6}
          />
          <Button
            title={seconds ? `${seconds} s` : '获取验证码'}
            busyTitle="发送中"
            look="ghost"
            disabled={seconds > 0}
            onPress={requestCode}
            style={styles.codeButton}
          />
        </View>

        <Button title="安全登录" disabled={!mobile || !verifyCode} onPress={submit} style={styles.submit} />

        <View style={styles.foot}>
          <View style={styles.promise}>
            <Icon name="lock" size={14} color={Colors.label} />
            <Text style={styles.small}>您的数据很重要，所有信息将被加密传输。</Text>
          </View>
          <AgreementCheck checked={agreed} onChange={setAgreed} navigation={navigation} />
        </View>
      </KeyboardScrollView>
    );
  },
);

/**
 * The foot's margin of -20 takes back half of the content's padding of 40, leaving 20 on each side
 * for the long agreement line.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.snow },
  content: { flexGrow: 1, paddingHorizontal: 40 },
  title: { fontSize: 28, fontWeight: 'bold', color: Colors.content },
  subtitle: { marginTop: 8, fontSize: 16, color: Colors.charcoal },
  highlight: { color: Colors.primary },
  rule: { width: 32, height: 3, marginTop: 14, borderRadius: 2, backgroundColor: Colors.primary },
  label: { ...Texts.label, marginTop: 32 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 48,
    gap: 8,
    borderBottomWidth: 1,
    borderBottomColor: Colors.darkBorder,
  },
  areaCode: { fontSize: 16, color: Colors.charcoal },
  input: { flex: 1, minWidth: 0, height: 48, fontSize: 18, color: Colors.content },
  codeRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  code: { width: 120, fontSize: 18, letterSpacing: 4, color: Colors.content },
  codeButton: { width: 100, minHeight: 34, height: 34, paddingHorizontal: 0 },
  submit: { marginTop: 40 },
  foot: { flex: 1, justifyContent: 'flex-end', minHeight: 120, marginHorizontal: -20 },
  promise: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  small: Texts.note,
});
