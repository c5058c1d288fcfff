/*
 * Shows the app's name and version, two switches, links to the legal pages and to account removal,
 * and the button to sign out. The switches differ in reach: the simple mode is a setting on the
 * server, offered to the root role only, while the draft switch is plain state of this screen.
 * That second one deletes nothing when turned; it is read when the user leaves, where `leave`
 * wraps the clearing in a function and hands it to `logout`.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { FieldRow } from '@/Components/Inputs/FieldRow';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { hasRole, isOn } from '@/Data/permits';
import { simpleMode, updateSetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { Logo } from '@/Images/Logo';
import { displayName } from '@/Platform/displayName';
import { AGREEMENT_URL, PRIVACY_URL } from '@/Platform/settings';
import { clearDrafts } from '@/Store/Drafts/clearDrafts';
import { navigate, paramsOf } from '@/Store/navigation';
import shoppingCart from '@/Store/shoppingCart';
import { useAppDispatch } from '@/Store/store';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';

/**
 * Returns a handler instead of navigating at once, so that `links` can be built when the module
 * loads.
 */
const openPage = (pageTitle: string, url: string) => () => navigate('WebView', { pageTitle, url });

const links = [
  ['用户协议', openPage(`${displayName}用户协议`, AGREEMENT_URL)],
  ['隐私政策', openPage(`${displayName}隐私政策`, PRIVACY_URL)],
  ['注销账号', () => navigate('DestroyAccount')],
] as const;

/** About the app, and the way out of it. `logout` signs the user out, and runs what it is given in between. */
export const AppSettings = withData(
  [simpleMode, updateSetting, fetchCurrentStaffWithRole],
  function AppSettings({ simpleMode, updateSetting, currentStaffWithRole: staff, route }) {
    const { appVersion = '', logout } = paramsOf<'AppSettings'>(route);
    const [clearMode, setClearMode] = useState(false);
    const dispatch = useAppDispatch();

    // `allSettled` doesn't reject when one refetch fails, so a setting that was saved isn't
    // reported as a failed submit just because reading it back went wrong.
    const reload = () => Promise.allSettled([simpleMode.refetch(), staff.refetch()]);
    const { submit: turnSimpleMode } = useSubmit<boolean, void>({
      // Turning the mode off passes at once, as `!flag` is already true; only turning it on waits
      // for the user's answer.
      check: (flag) =>
        !flag ||
        dialog.confirm({
          title: '确认',
          message: `此功能开启后可能会影响系统数据传输速率，请确保在${displayName}工作人员的指引下开启本设置。 （ 私自操作可能会发生数据丢失等问题 ）？`,
        }),
      send: async (flag) => {
        await updateSetting({ variables: { input: { code: 'simple_mode', flag } } });
        // The switch shows what the query says, not what was tapped, so it moves only after this
        // has brought the new value.
        await reload();
      },
      busy: '保存中...',
      doubt: false,
    });

    // Turning off sets `false` without a question, because `on &&` stops there. Turning on leaves
    // the switch off until the dialog is answered, and a refusal sets `false` again.
    const turnClearMode = async (on: boolean) => {
      const message = '此选项打开后退出登录, 会同时清除本地草稿，请确认是否清除？';
      setClearMode(on && (await dialog.confirm({ title: '确认', message })));
    };

    const leave = () => {
      // Handed over uncalled: run before the sign-out has gone through, it would cost the user
      // their drafts even when they cancel or the server refuses. With the switch off it does
      // nothing, so it can be passed on in either case.
      const clear = () => {
        if (!clearMode) return;
        dispatch(clearDrafts({ onlyNewRecords: true }));
        dispatch(shoppingCart.removeAllOfferItems());
      };
      // Without a `logout` in the parameters, just the clearing is done.
      return logout ? logout(clear) : clear();
    };

    return (
      <View style={FormScreenStyles.container}>
        <ScrollView>
          <View style={styles.about}>
            <Logo size={72} />
            <Text style={styles.name}>关于{displayName}</Text>
            <Text style={styles.version}>版本信息 V {appVersion}</Text>
          </View>
          <View style={styles.group}>
            {hasRole(staff.viewer, 'root') && (
              <ToggleField label="安全模式" checked={isOn(simpleMode)} onChange={turnSimpleMode} />
            )}
            <ToggleField label="清除草稿" checked={clearMode} onChange={turnClearMode} />
          </View>
          <View style={styles.group}>
            {links.map(([label, open]) => (
              <FieldRow key={label} label={label} onPress={open} style={styles.link} />
            ))}
          </View>
        </ScrollView>
        <ScreenFooter>
          <Button title="安全退出账户" onPress={leave} />
        </ScreenFooter>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  about: { paddingVertical: 32, alignItems: 'center' },
  name: { marginTop: 12, fontSize: Fonts.size.input, fontWeight: 'bold', color: Colors.content },
  version: { ...Texts.quiet, marginTop: 6 },
  group: { marginBottom: 10, backgroundColor: Colors.snow },
  link: { paddingRight: 20 },
});
