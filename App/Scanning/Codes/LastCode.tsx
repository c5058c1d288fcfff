import { useEffect, useState } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { isBrowser } from '@/Platform/platform';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { codeText } from './codeKinds';
import type { Codes } from './useCodes';

const looks = {
  none: ['barcode', Shades.control, Colors.label],
  removing: ['barcode', '#FFE3C2', '#8A4300'],
  waiting: ['refresh', Shades.control, Colors.content],
  done: ['tick', '#1B8A3A', Colors.snow],
  removed: ['tick', '#B85600', Colors.snow],
  failed: ['alert', '#B3261E', Colors.snow],
} as const;

/**
 * How the last code went, to be seen from an arm's length: a band of one colour. It lights up with each answer, so that
 * two good rolls one after the other are seen as two. What takes rolls out is orange, and never looks like putting them in.
 */
export function LastCode({ codes }: { codes: Pick<Codes, 'last' | 'waiting' | 'removes'> }) {
  const { last, waiting, removes } = codes;
  const state = last?.state ?? 'none';
  const isOut = removes && state === 'done';
  const [icon, ground, color] = looks[isOut ? 'removed' : removes && !last ? 'removing' : state];
  const [light] = useState(() => new Animated.Value(0));
  const isAnswered = last?.state === 'done' || last?.state === 'failed';
  useEffect(() => {
    if (!isAnswered) return;
    light.setValue(0.8);
    const fade = Animated.timing(light, { toValue: 0, duration: 350, useNativeDriver: !isBrowser });
    fade.start();
    return () => fade.stop();
  }, [last]);

  return (
    <View aria-live="polite" style={[styles.band, { backgroundColor: ground }]}>
      <Icon name={icon} size={last ? 22 : 16} color={color} />
      <Text numberOfLines={1} adjustsFontSizeToFit style={[last ? styles.code : styles.hint, { color }]}>
        {last ? (isOut ? '已移出 ' : '') + codeText(last.code) : removes ? '扫码移出布匹' : '等待扫码'}
      </Text>
      {waiting > 1 && <Text style={[styles.waiting, { color }]}>还有 {waiting} 个待处理</Text>}
      <Animated.View style={[styles.light, { opacity: light }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 14,
  },
  code: { flexShrink: 1, fontSize: 20, fontWeight: 'bold' },
  hint: Texts.text,
  waiting: { ...Texts.text, flexShrink: 0 },
  light: { ...StyleSheet.absoluteFill, backgroundColor: Colors.snow, pointerEvents: 'none' },
});
