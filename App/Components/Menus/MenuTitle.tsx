import {
  Animated,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { Icon } from '../Icon';
import { useGlide } from '../useGlide';

/** How the row that opens a menu looks. */
export type MenuTitleProps = {
  /** Of the text. */
  tintColor?: string;
  menuLabelStyle?: StyleProp<TextStyle>;
  sectionStyle?: StyleProp<ViewStyle>;
  bgColor?: string;
};

/** A title with an arrow that turns over while its menu is open. */
export function MenuTitle(props: MenuTitleProps & { title?: string; open: boolean }) {
  const { title, open, tintColor = 'white', bgColor = 'grey' } = props;
  const rotate = useGlide(open, 300).interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });

  return (
    <View style={[styles.row, { backgroundColor: bgColor }, props.sectionStyle]}>
      <Text numberOfLines={1} style={[styles.text, { color: tintColor }, props.menuLabelStyle]}>
        {title}
      </Text>
      <Animated.View style={{ transform: [{ rotate }] }}>
        <Icon name="down" size={10} color={tintColor} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  text: { flexShrink: 1, fontSize: 13, lineHeight: 22 },
});
