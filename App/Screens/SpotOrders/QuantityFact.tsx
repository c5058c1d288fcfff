import { StyleSheet, Text } from 'react-native';
import { Fonts, Shades } from '@/Theme/Themes';

/** How much there is to pick, is picked or is left: "应配：64 米 (2匹)". */
export const QuantityFact = ({ name, children }: { name: string; children: string }) => (
  <Text style={styles.text}>
    {name}：<Text style={styles.quantity}>{children}</Text>
  </Text>
);

const styles = StyleSheet.create({
  text: { fontSize: Fonts.size.small, lineHeight: 20, color: Shades.lead },
  quantity: { color: Shades.yardFigure },
});
