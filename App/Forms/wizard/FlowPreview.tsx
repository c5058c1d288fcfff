import { type PropsWithChildren, type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { LinePreview } from '../productLine/LinePreview';
import type { PreviewedLine } from '../productLine/ProductLine';
import type { Taken } from './flowDraft';
import { OwnFieldRows } from './OwnFieldRows';

/** What stands at the top of a preview, before the lines. */
export type PreviewHead = {
  /** By what the user knows the record, such as its customer. */
  title?: string;
  /** Left out, the time of the moment. */
  subtitle?: string;
  images?: readonly string[];
  /** Those without a value read "暂无"; `false` leaves a row out. */
  rows: readonly (readonly [name: string, value?: string | number | null] | false | null | undefined)[];
  /** Stands below the rows. */
  more?: ReactNode;
};

/** What a line says of itself, beside the name of its goods. */
export type PreviewCard = Partial<
  Pick<
    Parameters<typeof LinePreview>[0],
    'name' | 'details' | 'figures' | 'currencyUnit' | 'totals' | 'price'
  >
>;

/** The ways from the preview back to the steps before it. */
export type PreviewWays<L> = {
  editBase: () => void;
  /** Opens the form of a line; without one, that of a new line. */
  openLine: (line?: L) => void;
  remove: (line: L) => void;
};

type Props<L> = PreviewWays<L> & {
  taken: Pick<Taken<unknown, L>, 'lines' | 'source' | 'dynamicPayload'>;
  head: PreviewHead;
  card: (line: L) => PreviewCard;
};

/** What a preview scrolls in. */
export const PreviewScroll = ({ children }: PropsWithChildren) => (
  <ScrollView contentContainerStyle={styles.body}>{children}</ScrollView>
);

/** All that a create flow has taken down, where a record needs no preview of its own. */
export function FlowPreview<L extends PreviewedLine>({ taken, head, card, ...ways }: Props<L>) {
  const [now] = useState(() => formatDate(new Date(), 'YYYY-MM-DD HH:mm'));
  const { title, subtitle = now, images = [], rows, more } = head;
  const shown = rows.flatMap((row) => (row ? [[row[0], row[1] || '暂无'] as const] : []));
  return (
    <>
      <Card>
        <View style={styles.head}>
          <View style={styles.texts}>
            {!!title && (
              <Text role="heading" style={styles.title}>
                {title}
              </Text>
            )}
            <Text style={styles.subtitle}>{subtitle}</Text>
          </View>
          {images.length > 0 && <ImageGallery images={images} border />}
        </View>
        <View style={styles.links}>
          <TextButton title="修改基础信息" onPress={ways.editBase} />
          <View style={styles.divider} />
          <TextButton title="继续添加产品" onPress={() => ways.openLine()} />
        </View>
        <InfoRows rows={shown} />
        <OwnFieldRows draft={taken} />
        {more}
      </Card>
      {taken.lines.length > 0 && (
        <Card>
          {taken.lines.map((line, index) => (
            <LinePreview
              key={line.id}
              details={[]}
              figures={[]}
              {...card(line)}
              line={line}
              index={index}
              onRemove={() => ways.remove(line)}
              onPress={() => ways.openLine(line)}
            />
          ))}
        </Card>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  body: { padding: 10, paddingBottom: 40 },
  head: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 6 },
  title: Texts.heading,
  subtitle: Texts.quiet,
  links: { marginVertical: 10, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around' },
  divider: { width: Metrics.hairlineWidth, height: 20, backgroundColor: Colors.steel },
});
