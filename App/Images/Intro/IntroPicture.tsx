/*
 * Looks up a page by its index and lays out its title, text and picture in a box measured by the
 * window's width. Texts, proportions and pictures sit together in `pages`, so a page is changed or
 * added there.
 */
import type { ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FollowPicture } from './FollowPicture';
import { ScanPicture } from './ScanPicture';
import { ShelvesPicture } from './ShelvesPicture';
import { SwatchesPicture } from './SwatchesPicture';

type Page = {
  title: string;
  text: string;
  /** The page's size as parts of the window's width. */
  width: number;
  height: number;
  Picture: ComponentType;
};

/**
 * The order is that of the page index. Heights are parts of the width too: the first page is 204 ×
 * 484 in a window 400 wide.
 */
const pages: Page[] = [
  { title: '扫码即知', text: '每匹布的来历与去向', width: 0.51, height: 1.21, Picture: ScanPicture },
  {
    title: '仓库在手',
    text: '入仓、盘点、配货，一目了然',
    width: 0.91,
    height: 1.57,
    Picture: ShelvesPicture,
  },
  { title: '生产跟进', text: '工序走到哪，随时看得见', width: 0.63, height: 1.11, Picture: FollowPicture },
  { title: '从线到布', text: '更好用的纺织 SaaS APP', width: 0.63, height: 1.04, Picture: SwatchesPicture },
];

type Props = {
  /** From 0. */
  page: number;
  windowWidth: number;
};

/** One page of the first-launch intro: what the app does, in words and as a picture. */
export function IntroPicture({ page, windowWidth }: Props) {
  // The `!` checks nothing when it runs: an index outside 0 to 3 throws here.
  const { title, text, width, height, Picture } = pages[page]!;
  return (
    <View style={{ width: width * windowWidth, height: height * windowWidth }}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.text}>{text}</Text>
      <View style={styles.picture}>
        <Picture />
      </View>
    </View>
  );
}

/**
 * `flex: 1` gives the picture the height that the texts leave.
 */
const styles = StyleSheet.create({
  title: { fontSize: 28, fontWeight: 'bold', color: '#12161F', textAlign: 'center' },
  text: { marginTop: 8, fontSize: 15, color: '#62676D', textAlign: 'center' },
  picture: { flex: 1, marginTop: 20 },
});
