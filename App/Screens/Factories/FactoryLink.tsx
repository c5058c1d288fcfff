import { Text } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { navigate } from '@/Store/navigation';
import { Fonts, Texts } from '@/Theme/Themes';

type Props = { factory?: { id: string; name: string } | null; opens?: boolean };

const style = { ...Texts.link, fontSize: Fonts.size.regular, lineHeight: 21 };

/** The name of a factory among the facts of a record, which leads to it. */
export const FactoryLink = ({ factory, opens = true }: Props) => (
  <Touchable
    disabled={!factory || !opens}
    onPress={() => factory && navigate('FactoryDetail', { id: factory.id })}
    style={{ flex: 1 }}
  >
    <Text style={[style, !opens && Texts.body]}>{factory?.name}</Text>
  </Touchable>
);
