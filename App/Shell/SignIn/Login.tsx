import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { EventTrackerIdentity } from '@/Data/tracker';
import { EntryPicture } from '@/Images/EntryPicture';
import { Logo } from '@/Images/Logo';
import { displayName } from '@/Platform/displayName';
import { replace } from '@/Store/navigation';

/** Where the app waits while nobody is signed in. */
export function Login() {
  const { bottom } = useSafeAreaInsets();
  useEffect(() => EventTrackerIdentity.ShareInstance().clearXET(), []);

  return (
    <View style={styles.page}>
      <View style={StyleSheet.absoluteFill}>
        <EntryPicture />
      </View>
      <View style={[StyleSheet.absoluteFill, styles.veil]} />
      <Logo size={110} light />
      <Button
        title={`进入${displayName}`}
        style={[styles.enter, { bottom: 40 + bottom }]}
        onPress={() => replace(undefined, 'LoginForm')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  veil: { backgroundColor: 'rgba(10, 20, 45, 0.45)' },
  enter: { position: 'absolute', left: 40, right: 40 },
});
