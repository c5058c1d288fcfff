import { StyleSheet, Text } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { navigate } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';

type Props = {
  factory?: { id: string; name: string } | null;
  isLink?: boolean;
  /** Among `Facts`. */
  small?: boolean;
};

/** The name of a factory among what is known of a record, which leads to it. */
export const FactoryLink = ({ factory, isLink = true, small = false }: Props) => (
  <Touchable
    disabled={!factory || !isLink}
    onPress={() => factory && navigate('FactoryDetail', { id: factory.id })}
    style={{ flex: 1 }}
  >
    <Text style={[small ? Texts.paragraph : styles.text, isLink && styles.link]}>{factory?.name}</Text>
  </Touchable>
);

const styles = StyleSheet.create({
  text: { ...Texts.body, lineHeight: 21 },
  link: { color: Colors.primary },
});
