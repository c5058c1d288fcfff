import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { barTitle } from '@/Theme/screenParts';
import { Colors, Metrics } from '@/Theme/Themes';
import { HeaderSide, type Side } from './HeaderSide';

type Props = {
  title: string;
  leftElement?: Side;
  leftClick?: () => void;
  leftIconColor?: string;
  rightElement?: Side;
  rightClick?: () => void;
  rightIconColor?: string;
  titleStyle?: StyleProp<TextStyle>;
  headerStyle?: StyleProp<ViewStyle>;
};

/** The header of a screen that hides the navigator's. */
export function NavBar({
  title,
  leftElement = 'ios-arrow-back-outline',
  leftClick,
  leftIconColor,
  rightElement,
  rightClick,
  rightIconColor,
  titleStyle,
  headerStyle,
}: Props) {
  return (
    <View style={[styles.bar, headerStyle]}>
      <View style={styles.left}>
        <HeaderSide left element={leftElement} color={leftIconColor} onPress={leftClick} />
      </View>
      <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, titleStyle]}>
        {title}
      </Text>
      <View style={styles.right}>
        <HeaderSide element={rightElement} color={rightIconColor} onPress={rightClick} />
      </View>
    </View>
  );
}

const statusBar = isIos ? ifIphoneX(45, 20) : 0;

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    height: 45 + statusBar,
    paddingTop: statusBar,
    paddingHorizontal: 1.5 * Metrics.marginVertical,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: '#DDD',
    zIndex: 999,
  },
  left: { flex: 1, alignItems: 'flex-start' },
  right: { flex: 1, alignItems: 'flex-end' },
  title: barTitle,
});
