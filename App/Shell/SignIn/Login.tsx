/*
 * Shows a full-screen picture with the app's name and one button that leads on to LoginForm. On
 * mounting it also clears the identity held by the event tracker.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { EventTrackerIdentity } from '@/Data/connection/tracker';
import { EntryPicture } from '@/Images/EntryPicture';
import { Logo } from '@/Images/Logo';
import { displayName } from '@/Platform/displayName';
import { replace } from '@/Store/navigation';

/** Where the app waits while nobody is signed in. */
export function Login() {
  const { bottom } = useSafeAreaInsets();
  // The empty dependency list limits this to once per mount; later renders do not clear again.
  useEffect(() => EventTrackerIdentity.ShareInstance().clearXET(), []);

  // Later siblings are drawn over earlier ones, so the order matters: picture, veil, logo, button.
  // With the veil further down, it would darken the name and the button too. The button keeps 40
  // above the safe area, so an inset of 34 puts it at 74.
  return (
    <View style={styles.page}>
      <View style={StyleSheet.absoluteFill}>
        <EntryPicture />
      </View>
      <View style={[StyleSheet.absoluteFill, styles.veil]} />
      <View style={styles.logo}>
        <Logo size={50} light />
        <Text style={styles.name}>{displayName}</Text>
      </View>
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
  logo: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  name: { fontSize: 40, lineHeight: 50, fontWeight: 'bold', letterSpacing: 4, color: 'white' },
  enter: { position: 'absolute', left: 40, right: 40 },
});
