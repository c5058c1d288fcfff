/*
 * Lays a search bar over the top of the screen, sliding in when mounted and out when closed. Each
 * change of the text goes straight to onSearch, so there is no button to confirm it. Closing runs
 * the slide first and calls onModalHide after it, which is when the parent takes the modal away.
 */
import { useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet } from 'react-native';
import { Modal } from '@/Components/Modal';
import { useScreenInsets } from '@/Components/ScreenInsets';
import { SearchBar } from '@/Components/SearchBar';
import { isBrowser } from '@/Platform/platform';
import { Colors } from '@/Theme/Themes';

type Props = { textInputText: string; onSearch: (text: string) => void; onModalHide: () => void };

/** The height of the header that the search covers. */
const height = 80;

/** A keyword to search the to-dos for, slid down over their header. They follow each letter. */
export function TodoSearchModal({ textInputText, onSearch, onModalHide }: Props) {
  const { top } = useScreenInsets();
  // The initializer function makes one animated value for the life of the modal; a new one at each
  // render would lose the position.
  const [place] = useState(() => new Animated.Value(-height));
  // Just the transform is animated, which the native driver can do; the browser has no such
  // driver.
  const slide = (toValue: number) =>
    Animated.timing(place, { toValue, duration: 150, useNativeDriver: !isBrowser });
  useEffect(() => slide(0).start(), []);
  // The sheet is as high as the header plus the top inset. With an inset of 44 that is 124, so it
  // has to move to -124 to be wholly out of sight.
  const close = () => slide(-height - top).start(onModalHide);

  return (
    <Modal visible animationType="none" onClose={close}>
      <Pressable role="button" aria-label="关闭搜索" onPress={close} style={StyleSheet.absoluteFill} />
      <Animated.View
        style={[styles.sheet, { height: height + top, paddingTop: top, transform: [{ translateY: place }] }]}
      >
        <SearchBar autoFocus value={textInputText} onChange={onSearch} placeholder="请输入关键字" />
      </Animated.View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  sheet: {
    justifyContent: 'center',
    backgroundColor: Colors.snow,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.12)',
  },
});
