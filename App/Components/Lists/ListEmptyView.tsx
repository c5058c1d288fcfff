/*
 * Fills an empty list with a caption and a text, each with its own default; the caller's `style`
 * comes last and can override the height.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { StandIn } from '../StandIn';

export type Emptiness = {
  caption: string;
  /** What the user can do about it. */
  text: string;
};

type Props = Partial<Emptiness> & { style?: StyleProp<ViewStyle> };

export function ListEmptyView({ caption = '找不到相关信息', text = '你好像来到了一片荒漠', style }: Props) {
  return <StandIn caption={caption} text={text} style={[styles.area, style]} />;
}

const styles = StyleSheet.create({ area: { height: 1000 } });
