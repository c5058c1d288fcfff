import { StyleSheet, Text, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { Touchable } from '@/Components/Touchable';
import { Colors } from '@/Theme/Themes';
import { SearchBox, searchHint } from './SearchBox';
import { TopBar } from './TopBar';

type Props = {
  onScan: () => void;
  onSearch: () => void;
  onMore: () => void;
  /** Whether something new waits behind "more". */
  news: boolean;
};

export function WorkHeader({ onScan, onSearch, onMore, news }: Props) {
  return (
    <TopBar>
      <IconButton name="scan" size={26} color={Colors.coal} onPress={onScan} />
      <Touchable role="search" label="搜索" onPress={onSearch} style={styles.search}>
        <SearchBox>
          <Text style={styles.hint}>{searchHint}</Text>
        </SearchBox>
      </Touchable>
      <View>
        <IconButton name="more" size={26} color={Colors.coal} onPress={onMore} />
        {news && <View role="img" aria-label="有新消息" style={styles.dot} />}
      </View>
    </TopBar>
  );
}

const styles = StyleSheet.create({
  search: { flex: 1, flexDirection: 'row' },
  hint: { fontSize: 14, color: Colors.label },
  dot: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 5,
    height: 5,
    borderRadius: 2.5,
    backgroundColor: Colors.redDot,
  },
});
