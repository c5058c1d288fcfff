/*
 * Draws a dark pane with a camera icon and a text that says why there is no picture and what to do
 * instead. The caller picks the state, the wording of the alternative and any children; nothing is
 * remembered here.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Button } from '@/Components/Button';
import { Icon } from '@/Components/Icon';
import { displayName } from '@/Platform/displayName';
import { isBrowser } from '@/Platform/platform';
import { openSettingsPage } from '@/Platform/settingsPage';
import { Colors, Fonts } from '@/Theme/Themes';

type Props = {
  /**
   * 'refused' asks for the permission and, outside browsers, adds the button to the settings page.
   * 'missing' offers just the alternative, since no permission would help.
   */
  state: 'refused' | 'missing';
  /** What the user can do without a camera, such as "手动输入". */
  instead: string;
  /**
   * Drawn between the text and the settings button, such as a field for typed codes.
   */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** Stands in the place of what the camera would see. */
export const NoCamera = ({ state, instead, children, style }: Props) => (
  <View style={[styles.pane, style]}>
    <Icon name="ios-camera" size={48} color={Colors.steel} />
    <Text style={styles.text}>
      {state === 'missing'
        ? `没有可用的相机\n请${instead}`
        : `${displayName}未获得相机权限\n请允许后重试，或${instead}`}
    </Text>
    {children}
    {state === 'refused' && !isBrowser && <Button title="去设置" onPress={openSettingsPage} />}
  </View>
);

const styles = StyleSheet.create({
  pane: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    overflow: 'hidden',
    backgroundColor: Colors.content,
  },
  text: {
    maxWidth: 300,
    fontSize: Fonts.size.regular,
    lineHeight: 24,
    color: Colors.snow,
    textAlign: 'center',
  },
});
