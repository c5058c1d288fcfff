import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Press } from '@/Store/press';
import { Colors, Fonts, Metrics, Shades, Texts } from '@/Theme/Themes';
import { Button } from '../Button';
import { ImageGallery } from '../Pictures/ImageGallery';
import { TextButton } from '../TextButton';
import { AreaTexts, Touchable, TouchableArea } from '../Touchable';
import { useOffers } from '../useOffers';
import { Badges, type ToneBadges } from './Badges';
import { CardStyles } from './Card';
import { PercentageBar } from './PercentageBar';
import { withUnits } from './withUnits';

/** Stands for what somebody still has to fill in. */
export const stillMissing = <Text style={{ color: Shades.pending }}>未填写</Text>;

type Actions = { readonly [title: string]: Press };

type Props = {
  name: string;
  title?: string | null;
  badges: ToneBadges;
  images: readonly { url: string }[];
  /** What is known of it by its name; what is missing is left out. */
  values: { readonly [name: string]: ReactNode };
  /** The company's own fields, shown on demand. */
  customValues?: readonly { customAttr: { id: string; name: string }; value?: string | null }[];
  /** What is rarely done stands as a text; what is done all day is a button. */
  small?: Actions;
  large?: Actions;
  /** What a touch beside the buttons does. */
  onPress?: Press;
  /** Shows the rolls that are on it, for who may not do with them what a touch does. */
  look?: Press;
  /** What a touch on the name does, where that is something else. */
  onName?: Press;
} & (
  | {
      /** How much of what is wanted is there. */
      percentage: number | undefined;
      /** What brings the rest, such as "扫码配货": it is in colour as long as it is done next. */
      main: string;
      /** What is done next although all is there. */
      then?: string;
    }
  | { percentage?: undefined; main?: undefined; then?: undefined }
);

/** Rolls are never as long as what is wanted. From here on something else is done next than to bring more. */
export const isEnough = (percentage: number | undefined) => Number(percentage) >= 95;

/** A line of a document on its way through the warehouse: what is wanted, how far it is, and what can be done about it. */
export function GoodsLineCard({ name, title, badges, images, values, percentage, ...line }: Props) {
  const { main } = line;
  const next = line.then ?? (isEnough(percentage) ? undefined : main);
  const offers = useOffers();
  const [small, large] = [line.small, line.large].map((actions = {}) =>
    Object.fromEntries(Object.entries(actions).filter(([, act]) => offers(act))),
  ) as [Actions, Actions];
  const touch = line.onPress ?? line.large?.[main ?? ''];
  const onlyLooks = !!line.look && !(touch && offers(touch));
  const buttons = onlyLooks ? { 查看布匹: line.look!, ...large } : large;
  const [unfolded, setUnfolded] = useState(false);
  const customValues = line.customValues?.filter(({ value }) => value) ?? [];
  const links: Actions = {
    ...(customValues.length > 0 && {
      [unfolded ? '收起属性' : '展开属性']: () => setUnfolded(!unfolded),
    }),
    ...small,
  };

  return (
    <TouchableArea onPress={onlyLooks ? line.look : line.onPress} style={[CardStyles.card, styles.card]}>
      <View style={styles.top}>
        <View style={styles.texts}>
          {line.onName && (
            <Touchable role="link" onPress={line.onName} hitSlop={8}>
              <Text style={[styles.name, styles.link]}>{name}</Text>
            </Touchable>
          )}
          <AreaTexts style={styles.names}>
            {!line.onName && <Text style={styles.name}>{name}</Text>}
            {!!title && <Text style={styles.value}>{title}</Text>}
            <Badges badges={badges} />
          </AreaTexts>
        </View>
        <ImageGallery images={images.map(({ url }) => url)} photoWidth={62} border />
      </View>
      <View style={styles.values}>
        {Object.entries(values)
          .filter(([, value]) => value)
          .map(([label, value]) => (
            <Text key={label} style={styles.value}>
              <Text style={styles.label}>{label} </Text>
              {withUnits(value)}
            </Text>
          ))}
      </View>
      {percentage !== undefined && (
        <View style={styles.progress}>
          <PercentageBar percentage={percentage} />
        </View>
      )}
      {unfolded &&
        customValues.map(({ customAttr, value }) => (
          <Text key={customAttr.id} style={[styles.value, styles.attribute]}>
            <Text style={styles.label}>{customAttr.name}：</Text>
            {value}
          </Text>
        ))}
      {Object.keys(links).length > 0 && (
        <View style={styles.small}>
          {Object.entries(links).map(([action, act]) => (
            <TextButton key={action} title={action} onPress={act} fontSize={Fonts.size.small} />
          ))}
        </View>
      )}
      {Object.keys(buttons).length > 0 && (
        <View style={styles.large}>
          {Object.entries(buttons).map(([action, act]) => (
            <Button
              key={action}
              title={action}
              look={action === next ? 'primary' : 'ghost'}
              onPress={act}
              style={styles.button}
            />
          ))}
        </View>
      )}
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 6 },
  names: { alignItems: 'flex-start', gap: 6 },
  name: Texts.name,
  link: { color: Colors.primary },
  values: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 8, marginTop: 10 },
  value: Texts.text,
  label: { color: Colors.label },
  progress: { height: 20, flexDirection: 'row', marginTop: 10 },
  attribute: { marginTop: 8 },
  small: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 20, marginTop: 10 },
  large: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    marginTop: 12,
    paddingTop: 12,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  button: { flexGrow: 1, flexBasis: '45%', paddingHorizontal: 8 },
});
