import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { StandIn } from '../StandIn';

type Props = { style?: StyleProp<ViewStyle> };

export function ListEmptyView({ style }: Props) {
  return <StandIn caption="找不到相关信息" text="你好像来到了一片荒漠" style={[styles.area, style]} />;
}

const styles = StyleSheet.create({ area: { height: 1000 } });
