/*
 * Shows a small card near the bottom of the screen, above whatever is open. It goes through the
 * texts once, 1.5 seconds each, and after 9 seconds changes to the progress that the store holds.
 * Touches pass through the card.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSelector } from '@/Store/store';
import { Colors, Fonts } from '@/Theme/Themes';
import { UploadPicture } from './UploadPicture';

const texts = ['正在采摘棉花', '正在准备染缸', '正在采购胚布', '正在抄码单', '数码印花中', '检测环境安全中'];

/** Entertains the user while a hot update downloads. Whatever is open stays open, and can be used. */
export function Codepush() {
  const { bottom } = useSafeAreaInsets();
  // Without a progress the share is 0, which keeps NaN out of the percentage.
  const progress = useAppSelector(({ codepush }) => codepush.progress) || 0;
  const [shown, setShown] = useState(0);

  useEffect(() => {
    // At 6 no text is left, so the timers end and the percentage stays. Each earlier step sets one
    // timer, which is cleared on unmounting.
    if (shown === texts.length) return;
    const timer = setTimeout(() => setShown(shown + 1), 1500);
    return () => clearTimeout(timer);
  }, [shown]);

  return (
    <View style={[styles.place, { bottom: 76 + bottom }]}>
      <View style={styles.card}>
        <UploadPicture size={44} />
        <Text role="status" style={styles.text}>
          {texts[shown] ?? `正在检测环境安全  ${(100 * Number(progress)).toFixed(2)}% `}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 6,
    paddingLeft: 10,
    paddingRight: 18,
    borderRadius: 28,
    backgroundColor: Colors.snow,
    boxShadow: '0 2px 12px rgba(20, 24, 32, 0.25)',
  },
  text: { fontSize: Fonts.size.small, color: Colors.content, fontVariant: ['tabular-nums'] },
});
