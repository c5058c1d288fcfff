import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { Icon } from '@/Components/Icon';
import { Avatar } from '@/Components/Pictures/Avatar';
import { SettingRow } from '@/Components/SettingRow';
import { Touchable } from '@/Components/Touchable';
import { applicationVersion } from '@/Data/connection/client';
import { fetchCurrentStaff } from '@/Data/currentStaffQueries';
import { hasRole, roleText } from '@/Data/permits';
import { signOutUser } from '@/Data/signInQueries';
import { Upload } from '@/Data/Upload';
import { withData } from '@/Data/withData';
import type { IconName } from '@/Images/icons';
import { getLongitudeAndLatitude } from '@/Platform/position';
import { useLinkedDevice } from '@/Scanning/Devices/linkedDevice';
import { updateEmployee } from '@/Screens/Staff/queries';
import { hasScreen, navigate, type Params } from '@/Store/navigation';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { getErrorMessage } from '@/Utilities/errors';
import { typeToLabel } from '@/Utilities/labels';
import { showImagePicker } from '@/Utilities/pictures';
import { Toast } from '@/Utilities/Toast';
import { useRetry } from '../useRetry';
import { logout } from './logout';
import { useScrolled } from './useScrolled';

type Entry = { icon: IconName; text: string; route: string; value?: string; params?: Params };

/** The signed-in staff member's own page. */
export const Setting = withData(
  [fetchCurrentStaff, updateEmployee, signOutUser],
  function Setting({ viewer: staff, updateEmployee, signOutUser }) {
    const { viewer } = staff;
    useRetry(staff);
    const { top } = useSafeAreaInsets();
    const { printDeviceName } = useLinkedDevice();
    const [currentAvatar, setCurrentAvatar] = useState<{ uri: string }>();
    const [position, setPosition] = useState<{ longitude: number; latitude: number }>();
    const { opacity, dymicHeight, scroll, onContentLayout } = useScrolled();

    useEffect(() => {
      getLongitudeAndLatitude().then(
        ([longitude, latitude]) => setPosition({ longitude, latitude }),
        () => undefined,
      );
    }, []);

    const changeAvatar = async (picture: { uri: string }) => {
      setCurrentAvatar(picture);
      const id = viewer?.id ?? '';
      try {
        const avatar = new Upload(picture.uri, `${id}.jpg`);
        await updateEmployee({ variables: { input: { id, avatar } } });
        void staff.refetch();
        Toast.success('头像更新成功');
      } catch (error) {
        setCurrentAvatar(undefined);
        Toast.fail(getErrorMessage(error));
      }
    };

    const leads = hasRole(viewer, 'root');
    const entries: Entry[][] = [
      [
        { icon: 'printer', text: '打印设备', route: 'DevicesManager', value: printDeviceName || '未连接' },
        { icon: 'ruler', text: '打印尺寸', route: 'PrintSizeSetting' },
        { icon: 'sound', text: '语音播报', route: 'VoiceBroadcastSetting' },
      ],
      [
        { icon: 'bell', text: '推送设置', route: 'NotificationManager' },
        { icon: 'document', text: '工厂留言板', route: 'FactoryBroadcasts' },
      ],
      leads
        ? [
            { icon: 'location', text: '员工位置', route: 'StaffLocation', params: position },
            { icon: 'menu', text: '权限配置', route: 'PermissionSettings' },
            { icon: 'shield', text: '高级配置', route: 'SeniorSettings' },
          ]
        : [],
      [
        {
          icon: 'settings',
          text: '设置',
          route: 'AppSettings',
          params: {
            appVersion: applicationVersion,
            logout: (onSuccess?: () => void) => logout(signOutUser, onSuccess),
          },
        },
      ],
    ];
    // A row comes with the screen that it leads to.
    const groups = entries
      .map((group) => group.filter(({ route }) => hasScreen(route)))
      .filter((group) => group.length > 0);

    const avatar = currentAvatar?.uri ?? viewer?.avatar;
    return (
      <View style={styles.page}>
        <ScrollView {...scroll}>
          <View onLayout={onContentLayout}>
            <View style={[styles.profile, { paddingTop: 40 + top }]}>
              <Touchable label="更换头像" onPress={() => showImagePicker(changeAvatar)}>
                <Avatar url={avatar} size={72} />
                <View style={styles.pen}>
                  <Icon name="camera" size={14} color={Colors.snow} />
                </View>
              </Touchable>
              <View style={styles.who}>
                <Text role="heading" style={styles.name}>
                  {viewer?.name}
                </Text>
                <Text style={styles.detail}>
                  {[roleText(viewer?.role), viewer?.department?.name, typeToLabel(viewer?.positionLabel)]
                    .filter(Boolean)
                    .join(' · ')}
                </Text>
                <Text style={styles.detail}>{viewer?.company?.name}</Text>
              </View>
            </View>

            <View style={styles.group}>
              <SettingRow icon="phone" text="手机号" value={viewer?.mobile ?? ''} />
              <SettingRow icon="info" text="当前版本" value={applicationVersion} />
            </View>
            {groups.map((group) => (
              <View key={group[0]!.route} style={styles.group}>
                {group.map(({ icon, text, value, route, params }) => (
                  <SettingRow
                    key={route}
                    icon={icon}
                    text={text}
                    value={value}
                    onPress={() => navigate(route, params)}
                  />
                ))}
              </View>
            ))}
            <Button title="退出登录" look="ghost" onPress={() => logout(signOutUser)} style={styles.logout} />
          </View>
          <View style={{ height: dymicHeight }} />
        </ScrollView>
        <View aria-hidden style={[styles.bar, { paddingTop: top, opacity }]}>
          <Text style={styles.barTitle}>{viewer?.name}</Text>
        </View>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  profile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 15,
    paddingBottom: 28,
    backgroundColor: Colors.snow,
  },
  pen: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    padding: 5,
    borderRadius: 12,
    backgroundColor: Colors.primary,
    borderWidth: 2,
    borderColor: Colors.snow,
  },
  // As high as its texts, before they have come, too.
  who: { flex: 1, gap: 4, minHeight: 80 },
  name: { fontSize: 22, fontWeight: 'bold', color: Colors.content },
  detail: { fontSize: Fonts.size.small, color: Colors.description },
  group: { marginTop: 10, backgroundColor: Colors.snow },
  logout: { marginHorizontal: 15, marginVertical: 28 },
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
    pointerEvents: 'none',
  },
  barTitle: { lineHeight: 45, fontSize: Fonts.size.medium, textAlign: 'center', color: Colors.black },
});
