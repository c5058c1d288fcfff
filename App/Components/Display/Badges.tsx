import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { Badge } from './Badge';

const tones = {
  blue: ['#3592FF', Shades.lightBlue],
  green: [Shades.done, '#E5F7E9'],
  orange: [Shades.pending, Shades.lightOrange],
  red: ['#ED0000', Shades.lightRed],
  grey: [Shades.slate, Shades.timeline],
} as const;

/** What it says, and how pressing that is. */
export type ToneBadge = readonly [text: string | null | undefined, tone?: keyof typeof tones];

/** Badges that are missing, or have no text, are left out. */
export type ToneBadges = readonly (ToneBadge | false | null | undefined | '' | 0)[];

/** Where a record stands, in short words; before them its coloured dot, if it has one. */
export function Badges({ badges, children }: PropsWithChildren<{ badges: ToneBadges }>) {
  const shown = badges.filter((badge): badge is ToneBadge => !!badge && !!badge[0]?.trim());
  if (!shown.length) return null;
  return (
    <View style={styles.row}>
      {children}
      {shown.map(([text, tone = 'grey'], index) => {
        const [color, backgroundColor] = tones[tone];
        return (
          <Badge
            key={`${index} ${text ?? ''}`}
            backgroundColor={backgroundColor}
            textStyle={[styles.text, { color }]}
          >
            {text}
          </Badge>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  text: { fontSize: 12 },
});
