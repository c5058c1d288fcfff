/*
 * Draws the rows that a roll's detail page lists beneath its head: one kind for flaws, one for
 * pieces cut off as samples, one for the log of what happened to it. The rows hold no state and
 * fetch nothing; each gets one element of the matching list in the cloth fragment and lays it out
 * with the styles they share. Only a log entry can react to a press, by opening the shipment it
 * concerns.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import type { FullBatchClothFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate, formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';

/**
 * Element type of one of the fragment's lists, so the rows follow the generated query type when
 * its fields change.
 */
type Of<K extends 'defects' | 'dividedTo' | 'activities'> = FullBatchClothFragment[K][number];

/**
 * A label in a column 60 wide, so that values stacked in one row begin at the same edge; a long
 * value shrinks and wraps beside it.
 */
function Fact({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View style={styles.fact}>
      <Text style={[styles.name, styles.beforeValue]}>{name}</Text>
      <Text style={styles.value}>{children}</Text>
    </View>
  );
}

/**
 * The unit comes from the caller, who must pass the one the positions are measured in. A single
 * `location` wins, even 0, as `??` passes over null and undefined only. Without it the range is
 * shown: start 3 and finish 5 read "3 - 5", and a missing end leaves its side blank.
 */
export function DefectRow({ defect, unit }: { defect: Of<'defects'>; unit: Label }) {
  const { name, location, start, finish, images } = defect;
  return (
    <View style={[styles.row, styles.beside]}>
      <View style={styles.facts}>
        <Fact name="瑕疵名称">{name}</Fact>
        <Fact name="瑕疵位置">
          {location ?? `${start ?? ''} - ${finish ?? ''}`} {typeToLabel(unit)}
        </Fact>
      </View>
      {images.length > 0 && <ImageGallery images={images.map(({ url }) => url)} photoWidth={45} />}
    </View>
  );
}

export function SampleCutRow({ cut }: { cut: Of<'dividedTo'> }) {
  return (
    <View style={styles.row}>
      <View style={styles.code}>
        <Icon name="barcode" size={18} color={Colors.primary} />
        <Text style={styles.value}>编号 {cut.code}</Text>
      </View>
      <Fact name="剪样数量">{figure(cut, 'unifieldLabelValue')}</Fact>
      <Fact name="剪样人">{cut.divider?.name}</Fact>
      <Fact name="剪样时间">{formatDate(cut.createdAt)}</Fact>
    </View>
  );
}

/** `mayFollow`: the reader may go on to the shipment that the entry tells of. */
export function ActivityRow({ activity, mayFollow }: { activity: Of<'activities'>; mayFollow: boolean }) {
  const { owner, text, createdAt, routable, routableType } = activity;
  const isShipment = routableType === 'Shipment' || routableType === 'BaseShipment';
  // A deleted shipment, or one without an id, leaves a plain row that cannot be pressed. The check
  // also narrows `routable`, so that its id can be read in the press handler below.
  const leads = mayFollow && isShipment && routable?.id && !routable.deleted;
  const content = (
    <>
      <Icon name="clock" size={18} color={Colors.primary} />
      <View style={styles.facts}>
        <Text style={styles.value}>{[owner?.name, text].filter(Boolean).join(' ')}</Text>
        <Text style={styles.name}>{formatTime(createdAt)}</Text>
      </View>
    </>
  );
  if (!leads) return <View style={[styles.row, styles.beside]}>{content}</View>;
  return (
    <Touchable
      onPress={() => navigate('OutStorageDetail', { data: { id: routable.id } })}
      style={[styles.row, styles.beside]}
    >
      {content}
      <Icon name="forward" size={14} color={Colors.rightArrow} />
    </Touchable>
  );
}

/**
 * `beside` must come after `row` in a style array: its gap of 10 then replaces the 6 meant for
 * stacked lines.
 */
const styles = StyleSheet.create({
  row: {
    marginTop: 10,
    marginHorizontal: 10,
    padding: 12,
    gap: 6,
    borderRadius: 8,
    backgroundColor: Colors.snow,
  },
  beside: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  facts: { flex: 1, gap: 4 },
  fact: { flexDirection: 'row', gap: 12 },
  code: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingBottom: 8,
    marginBottom: 2,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  name: { ...Texts.label, lineHeight: 20 },
  beforeValue: { width: 60 },
  value: { ...Texts.paragraph, flexShrink: 1 },
});
