import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { Badges } from '@/Components/Display/Badges';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import type { DivideBatchClothMutation } from '@/Data/generated/graphql';
import { Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';

/** A roll as the answer to a division holds it; that of a look-up has all of it, too. */
export type DividedRoll = DivideBatchClothMutation['divideBatchCloth']['batchCloths'][number];

type Props = { roll: DividedRoll; onPress?: () => void };

/** Which roll is worked on, how much of it there is, and whether somebody counts on that. */
export function RollSummary({ roll, onPress }: Props) {
  return (
    <View style={styles.summary}>
      <ImageGallery images={roll.productVariant.availableImages.map(({ url }) => url)} border />
      <Touchable disabled={!onPress} onPress={onPress} style={styles.texts}>
        <View style={styles.line}>
          <Text style={styles.text}>编号：{roll.code}</Text>
          <Badge>成品</Badge>
          <Badges badges={[roll.allocStatus !== 'pickable' && [roll.status, 'orange']]} />
        </View>
        <Text style={styles.text}>长度：{figure(roll, 'unifieldLabelValue')}</Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  summary: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { ...Texts.body, lineHeight: 21 },
});
