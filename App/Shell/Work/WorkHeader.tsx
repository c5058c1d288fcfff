/*
 * Draws the bar at the top of the Work tab: a scan button, a button that looks like a search
 * field, and a "more" button that carries a red dot while `news` is true. It holds no state, and
 * each press goes straight to a callback of the parent. The hint text is exported so that the
 * search bar behind the field can show the same words as its placeholder.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { IconButton } from '@/Components/IconButton';
import { Touchable } from '@/Components/Touchable';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { Colors, Texts } from '@/Theme/Themes';

export const searchHint = '请输入关键字进行搜索';

type Props = {
  onScan: () => void;
  onSearch: () => void;
  onMore: () => void;
  /** Whether something new waits behind "more". */
  news: boolean;
};

export function WorkHeader({ onScan, onSearch, onMore, news }: Props) {
  return (
    <View style={styles.header}>
      <IconButton name="scan" size={26} color={Colors.coal} onPress={onScan} style={styles.side} />
      <Touchable label="搜索功能" onPress={onSearch} style={styles.search}>
        <Icon name="search" size={18} color={Colors.description} />
        <Text style={styles.hint}>{searchHint}</Text>
      </Touchable>
      <View>
        <IconButton name="more" size={26} color={Colors.coal} onPress={onMore} style={styles.side} />
        {news && <View role="img" aria-label="有新消息" style={styles.dot} />}
      </View>
    </View>
  );
}

/**
 * React Native counts padding into `height`, so this is added there as well. With 35, the header
 * is 35 + 55 = 90 high and leaves 55 to its content; off iOS it is 0 + 65.
 */
const paddingTop = isIos ? ifIphoneX(60, 35) : 0;

const styles = StyleSheet.create({
  header: {
    height: paddingTop + (isIos ? 55 : 65),
    paddingTop,
    paddingHorizontal: 5,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    backgroundColor: Colors.snow,
  },
  side: { width: 44, height: 44 },
  search: {
    flex: 1,
    height: 45,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 5,
    backgroundColor: Colors.background,
  },
  hint: Texts.label,
  dot: {
    position: 'absolute',
    top: 9,
    right: 9,
    width: 5,
    height: 5,
    borderRadius: 2.5,
    backgroundColor: Colors.redDot,
  },
});
