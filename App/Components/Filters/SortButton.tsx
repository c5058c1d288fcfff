import { StyleSheet, Text } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { Shades } from '@/Theme/Themes';
import { Touchable } from '../Touchable';

type Props = {
  title: string;
  /** How the list is sorted by this field now, if it is. */
  direction?: 'ASC' | 'DESC';
  onPress: () => void;
};

const grey = Shades.smoke;
const blue = Shades.azure;

const spoken = { ASC: '，升序', DESC: '，降序' };

/** Sorts a list by a field, and the other way round when it is touched again. */
export function SortButton({ title, direction, onPress }: Props) {
  return (
    <Touchable
      label={title + (direction ? spoken[direction] : '')}
      selected={!!direction}
      onPress={onPress}
      style={styles.button}
    >
      <Text numberOfLines={1} style={[styles.title, direction && styles.active]}>
        {title}
      </Text>
      <Svg width={12} height={12} viewBox="0 0 12 12" aria-hidden>
        <Path d="M6 1 9.5 5H2.5z" fill={direction === 'ASC' ? blue : grey} />
        <Path d="M6 11 2.5 7h7z" fill={direction === 'DESC' ? blue : grey} />
      </Svg>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { height: 46, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  title: { flexShrink: 1, fontSize: 14, color: grey },
  active: { color: blue },
});
