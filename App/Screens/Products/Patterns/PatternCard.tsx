/*
 * Draws one pattern as a touchable row: pictures at the left, then the name, the number of
 * colourways and the tags, with an arrow at the end. It keeps no state and reads everything from
 * the one list node it is given. A touch hands on the id alone, so the detail screen works from
 * that and not from this node.
 */
import { StyleSheet, Text } from 'react-native';
import { Icon } from '@/Components/Icon';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import type { PatternsQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';

/**
 * One node of the list query: a field has to be selected there before it can be drawn here.
 */
type Props = { data: PatternsQuery['patterns']['nodes'][number] };

export function PatternCard({ data: pattern }: Props) {
  return (
    <TouchableArea onPress={() => navigate('PatternDetail', { patternId: pattern.id })} style={styles.card}>
      <ImageGallery border images={pattern.images.map(({ url }) => url)} photoWidth={70} />
      <AreaTexts style={styles.texts}>
        <Text style={styles.name}>{pattern.name}</Text>
        <Text style={styles.line}>
          花色数：
          <Text style={styles.count}>{pattern.factoryPatterns.length}</Text>
        </Text>
        <Text numberOfLines={2} style={styles.line}>
          {pattern.tags.map(({ name }) => name).join('、')}
        </Text>
      </AreaTexts>
      <Icon name="ios-arrow-forward" size={20} color={Colors.label} />
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: 10,
    marginHorizontal: 10,
    padding: 12,
    borderRadius: 8,
    backgroundColor: Colors.snow,
  },
  texts: { flex: 1, gap: 4 },
  name: Texts.heading,
  line: Texts.quietParagraph,
  count: { color: Colors.primary },
});
