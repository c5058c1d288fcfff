/*
 * Shows the signed-in staff member's picture, name and work details, and lets a touch replace the
 * picture. The image picker hands its choice to `changeAvatar`, which puts it in local state
 * first, so it shows before the upload has ended. On success the shared staff query is fetched
 * again; on failure the local choice is dropped and the picture known to the server comes back.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Icon } from '@/Components/Icon';
import { Avatar } from '@/Components/Pictures/Avatar';
import { Touchable } from '@/Components/Touchable';
import type { fetchCurrentStaff } from '@/Data/currentStaffQueries';
import { roleText } from '@/Data/permits';
import { Upload } from '@/Data/Upload';
import { type Data, useData } from '@/Data/withData';
import { updateEmployee } from '@/Screens/Staff/queries';
import { Colors, Texts } from '@/Theme/Themes';
import { getErrorMessage } from '@/Utilities/errors';
import { typeToLabel } from '@/Utilities/labels';
import { showImagePicker } from '@/Utilities/pictures';
import { Toast } from '@/Utilities/Toast';

/**
 * The whole query result is passed, not just the person in it, because `refetch` is needed after a
 * change.
 */
type Props = { staff: Data<[typeof fetchCurrentStaff]>['viewer'] };

/** Who is signed in; a touch changes the picture. */
export function Profile({ staff }: Props) {
  const { viewer } = staff;
  const { top } = useSafeAreaInsets();
  const { updateEmployee: update } = useData([updateEmployee], {});
  // Wins over `viewer.avatar` for as long as it is set. It is kept after a successful upload, so
  // the picture does not jump back while the refetch is still running.
  const [currentAvatar, setCurrentAvatar] = useState<{ uri: string }>();

  const changeAvatar = async (picture: { uri: string }) => {
    setCurrentAvatar(picture);
    const id = viewer?.id ?? '';
    try {
      const avatar = new Upload(picture.uri, `${id}.jpg`);
      await update({ variables: { input: { id, avatar } } });
      // Not awaited: the success message does not wait for the fresh data.
      void staff.refetch();
      Toast.success('头像更新成功');
    } catch (error) {
      setCurrentAvatar(undefined);
      Toast.fail(getErrorMessage(error));
    }
  };

  // Missing parts are filtered out before joining, so somebody without a department gets "role ·
  // position" and no doubled dot. The top padding grows with the safe area: an inset of 47 gives
  // 87.
  return (
    <View style={[styles.profile, { paddingTop: 40 + top }]}>
      <Touchable label="更换头像" onPress={() => showImagePicker(changeAvatar)}>
        <Avatar url={currentAvatar?.uri ?? viewer?.avatar} size={72} />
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
  );
}

const styles = StyleSheet.create({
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
  detail: Texts.quiet,
});
