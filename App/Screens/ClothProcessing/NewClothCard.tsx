import { StyleSheet, Text } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { navigate } from '@/Store/navigation';
import { Texts } from '@/Theme/Themes';
import { type DividedRoll, RollSummary } from './RollSummary';

type Props = {
  roll: DividedRoll;
  /** On the button. */
  print: string;
  onPrint: () => void;
};

/** A roll that has come of others, and the way to its label. A touch opens its page. */
export const NewClothCard = ({ roll, print, onPrint }: Props) => (
  <Card bodyStyle={styles.card}>
    <Text style={styles.title}>新布匹</Text>
    <RollSummary roll={roll} onPress={() => navigate('BatchClothDetail', { code: roll.code })} />
    <Button title={print} icon="printer" look="ghost" onPress={onPrint} />
  </Card>
);

const styles = StyleSheet.create({
  card: { gap: 12 },
  title: Texts.title,
});
