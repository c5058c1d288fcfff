/*
 * Puts the user's favourites as a section of their own before the permitted sections and hands
 * them all to the scrolling grid. Scroll positions flow out through `offset`, and a tapped entry
 * comes back to `open`, which picks the route and navigates.
 */
import { useMemo } from 'react';
import { type Animated, StyleSheet, Text } from 'react-native';
import { TextButton } from '@/Components/TextButton';
import { storage } from '@/Platform/storage';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts } from '@/Theme/Themes';
import type { MenuEntry } from '@/Utilities/workTab';
import type { useWorkMenu } from './useWorkMenu';
import { WorkGridSection } from './WorkGridSection';

type Props = ReturnType<typeof useWorkMenu> & {
  fetching: boolean;
  waits: boolean;
  onPull: () => void;
  /** Follows the scroll. */
  offset: Animated.Value;
};

/** These open lists of rolls, which the user sees by dye vat or one by one. */
const rollLists = ['成品布匹', '半成品布匹', '样品布匹'];

/**
 * For the three roll lists the stored setting decides, and the entry's own route is ignored. The
 * setting is kept as text, so anything but 'true', including no value yet, leads to the list of
 * single rolls. An entry without params passes an empty object.
 */
async function open({ text, route, params }: MenuEntry) {
  if (!rollLists.includes(text)) return navigate(route, { ...params });
  const byDyeVat = (await storage.get('isDyeVat')) === 'true';
  navigate(byDyeVat ? 'BatchCloths' : 'RawBatchCloths', { ...params });
}

/** The sections that the role permits, after the user's favourites. */
export function WorkMenu({ sections, favourites, fetching, waits, onPull, offset }: Props) {
  // Memoised because WorkGridSection compares this array by identity: a new one at each render
  // would make it set its state and render once more each time.
  const data = useMemo(
    () => [
      {
        name: '常用',
        data: favourites,
        emptyItem: <Text style={styles.noFavourites}>点击右上角“编辑”添加常用功能</Text>,
        titleRightView: (
          <TextButton title="编辑" onPress={() => navigate('WorkTabSetting')} fontSize={Fonts.size.small} />
        ),
      },
      ...sections,
    ],
    [sections, favourites],
  );

  return (
    <WorkGridSection
      data={data}
      isFetching={fetching}
      waits={waits}
      onRefetch={onPull}
      onScroll={({ nativeEvent }) => offset.setValue(nativeEvent.contentOffset.y)}
      gridOnClick={open}
    />
  );
}

const styles = StyleSheet.create({
  noFavourites: {
    height: 100,
    paddingHorizontal: 12,
    lineHeight: 80,
    fontSize: 13,
    color: Colors.label,
    textAlign: 'center',
  },
});
