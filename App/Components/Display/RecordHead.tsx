/*
 * Lays out one touchable row: the texts take the free width, and the pictures, the words "更多信息"
 * and an arrow follow at the right. The title goes through the card's `RecordTitle` with `whole`,
 * so it isn't cut after three lines as on a card.
 */
import { StyleSheet, Text } from 'react-native';
import { Colors, Texts } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { ImageGallery } from '../Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '../Touchable';
import { Badges, type ToneBadges } from './Badges';
import { RecordTitle } from './RecordCard';
import { withUnits } from './withUnits';

/**
 * A note's text is also its key, so no two notes of a record may be the same.
 */
type Props = {
  title: string;
  /** What one looks for most, a line each. */
  notes?: readonly (string | false | null | undefined)[];
  badges?: ToneBadges;
  /**
   * With none, no gallery is drawn and the texts get its room.
   */
  images?: readonly { url: string }[];
  /** Tells the rest, as an `InfoWindow` does. */
  onPress: () => void;
};

/** Which record it is, in sight on all of its pages. */
export const RecordHead = ({ title, notes = [], badges = [], images = [], onPress }: Props) => (
  <TouchableArea onPress={onPress} style={styles.head}>
    <AreaTexts style={styles.texts}>
      <RecordTitle whole>{title}</RecordTitle>
      {notes.map(
        (note) =>
          !!note && (
            <Text key={note} style={styles.note}>
              {withUnits(note)}
            </Text>
          ),
      )}
      <Badges badges={badges} />
    </AreaTexts>
    {images.length > 0 && <ImageGallery images={images.map(({ url }) => url)} photoWidth={62} />}
    <Text style={styles.more}>更多信息</Text>
    <Icon name="ios-arrow-forward" size={16} color={Colors.primary} />
  </TouchableArea>
);

/**
 * The margin of `more` adds to the gap: 4 + 6 puts it 10 from what stands before it.
 */
const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 12,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
  },
  texts: { flex: 1, gap: 6 },
  note: Texts.quiet,
  more: { ...Texts.link, marginLeft: 6 },
});
