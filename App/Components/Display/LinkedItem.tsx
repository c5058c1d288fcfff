import { StyleSheet, View } from 'react-native';
import { Fonts } from '@/Theme/Themes';
import { TextButton } from '../TextButton';
import { FieldItem } from './FieldItem';

type Props = {
  /** What the other record is to this one. */
  children: string;
  /** By what the user knows it. */
  value: string;
  onPress: () => void;
};

/** Another record that belongs to this one, and the way there. */
export const LinkedItem = ({ children, value, onPress }: Props) => (
  <FieldItem
    extra={
      <View style={styles.link}>
        <TextButton title={value} fontSize={Fonts.size.medium} onPress={onPress} />
      </View>
    }
  >
    {children}
  </FieldItem>
);

const styles = StyleSheet.create({ link: { flexDirection: 'row' } });
