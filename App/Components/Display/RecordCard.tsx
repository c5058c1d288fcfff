import {
  Children,
  isValidElement,
  type PropsWithChildren,
  type ReactElement,
  type ReactNode,
  useState,
} from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { ColorSet, Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { CheckMark } from '../CheckMark';
import { Icon } from '../Icon';
import { ImageGallery } from '../Pictures/ImageGallery';
import { AreaTexts, Touchable, TouchableArea } from '../Touchable';
import { Badges, type ToneBadges } from './Badges';
import { withUnits } from './withUnits';

type Missing = false | null | undefined | '' | 0;

type Row = readonly [label: string, value: string | number | ReactElement | null | undefined];
/**
 * Two short facts side by side, as long as each fits into its half: the second ones of all cards begin below each other.
 * One that is missing leaves its room to the other.
 */
type Pair = readonly [Row | Missing, Row | Missing];

const isRow = (row: Row | Pair): row is Row => typeof row[0] === 'string' && !Array.isArray(row[1]);

const factsIn = (row: Row | Pair | Missing): readonly Row[] =>
  !row ? [] : isRow(row) ? [row] : row.flatMap((fact) => (fact ? [fact] : []));

/** The records of a list that are being selected, as `useBatch` gives it. */
export type Selection<Row> = {
  batchOperate?: boolean;
  checkedValues?: readonly { id: string }[];
  onChangeChecked?: (row: Row) => void;
};

type Unfolds = {
  /** How many there are. */
  count: number;
  draw: () => ReactNode;
  /** Says what they are, products unless it is told, and has them above what folds them again. */
  products?: boolean | string;
  /** Invites to see them, in place of "展开". */
  title?: string;
};

type Props<Record extends { id: string | null }> = Selection<Record> & {
  record: Record;
  title?: string | ReactElement | null;
  badges?: ToneBadges;
  /**
   * A row that is missing is left out, and one that repeats the title, as where a number stands in for a customer's name.
   * One without a value stays, and says so by its emptiness.
   */
  rows?: readonly (Row | Pair | Missing)[];
  /** Where the names of the rows are longer or shorter than most. */
  labelWidth?: Width;
  images?: readonly { url: string }[];
  /** Under the rows. */
  children?: ReactNode;
  /** The lines of the record, or more about it, shown on demand. */
  unfolds?: Unfolds;
  /** Who made it and when, in small letters. */
  foot?: string;
  /** Opens the record. While records are being selected, a touch selects this one, or takes it out. */
  onPress?: () => void;
};

/**
 * A record among others.
 *
 *   <RecordCard
 *     record={shipment}
 *     title={shipment.customerName}
 *     badges={[[typeToLabel(shipment.statusLabel), 'blue'], shipment.urgent && ['紧急', 'red']]}
 *     rows={[
 *       ['出仓单号', shipment.number],
 *       [['匹数', shipment.batchCount], showPrice && ['金额', shipment.amount]],
 *     ]}
 *     onPress={() => navigate('OutStorageDetail', { id: shipment.id })}
 *     {...batch}
 *   />
 */
export function RecordCard<Record extends { id: string | null }>(props: Props<Record>) {
  const { record, title, badges = [], rows = [], images = [], unfolds, foot } = props;
  const { labelWidth = 98, batchOperate = false, checkedValues = [], onChangeChecked, onPress } = props;
  // Once they were unfolded, what has been loaded for them is kept.
  const [folds, setFolds] = useState<'never' | 'unfolded' | 'folded'>('never');
  const unfolded = folds === 'unfolded';
  const checked = checkedValues.some(({ id }) => id === record.id);
  const room = useWindowDimensions().width - 50 - (batchOperate ? 34 : 0);
  const facts = rows
    .map((row) => factsIn(row).filter(([, value]) => !title || value !== title))
    .filter(({ length }) => length);
  // A title with its badges is as high as a picture, and so are two rows: what follows has the whole width.
  const beside = images.length ? 2 - (title ? 1 : 0) - (badges.some(Boolean) ? 1 : 0) : 0;
  /** Beside a menu, where a title next to a picture would be cut. */
  const [isNarrow, setNarrow] = useState(false);
  const more = Children.toArray(props.children);
  const hasLines = !!unfolds && unfolds.count > 0;

  const touch = batchOperate ? () => onChangeChecked?.(record) : onPress;
  return (
    <TouchableArea
      role={batchOperate ? 'checkbox' : 'button'}
      checked={batchOperate ? checked : undefined}
      onPress={touch}
      style={styles.card}
    >
      {batchOperate && <CheckMark checked={checked} size={24} />}
      <View style={[styles.body, !hasLines && styles.last]}>
        <View onLayout={({ nativeEvent }) => setNarrow(nativeEvent.layout.width < 220)}>
          <AreaTexts
            style={[
              !title && !badges.length && styles.untitled,
              // A name that leads somewhere would take the user away from what he selects.
              batchOperate && styles.unlinked,
            ]}
          >
            <View style={images.length > 0 && !isNarrow && styles.besidePicture}>
              <View style={styles.title}>
                {typeof title === 'string' ? <RecordTitle>{title}</RecordTitle> : title}
                <Badges badges={badges} />
              </View>
              {drawFacts(facts.slice(0, beside), labelWidth, room - pictureRoom)}
            </View>
            {drawFacts(facts.slice(beside), labelWidth, room)}
          </AreaTexts>
          {images.length > 0 && (
            <View style={isNarrow ? styles.below : styles.picture}>
              <ImageGallery images={images.map(({ url }) => url)} photoWidth={pictureWidth} />
            </View>
          )}
        </View>
        {more.length > 0 && <View style={!startsWithRow(more) && styles.more}>{more}</View>}
        {!!foot && <Text style={styles.foot}>{foot}</Text>}
        {hasLines && unfolds.products && folds !== 'never' && (
          <View style={[styles.lines, !unfolded && styles.folded]}>{unfolds.draw()}</View>
        )}
        {hasLines && (
          <Touchable
            expanded={unfolded}
            onPress={() => setFolds(unfolded ? 'folded' : 'unfolded')}
            style={styles.toggle}
          >
            <Text style={styles.toggleText}>{toggleText(unfolds, unfolded)}</Text>
            <Icon name={unfolded ? 'up' : 'down'} size={14} color={Shades.toggle} />
          </Touchable>
        )}
        {hasLines && !unfolds.products && unfolded && unfolds.draw()}
      </View>
    </TouchableArea>
  );
}

const pictureWidth = 62;
const pictureRoom = pictureWidth + 10;

const drawFacts = (facts: readonly (readonly Row[])[], labelWidth: Width, room: number) =>
  facts.flatMap((pair) => {
    const [first, second] = pair;
    // Two that stood below each other would line up with no other row.
    if (!first || !second || !fitTogether(pair, labelWidth, room))
      return pair.map((fact) => drawFact(fact, labelWidth));
    return (
      <View key={first[0]} style={styles.pair}>
        <View style={styles.half}>{drawFact(first, labelWidth)}</View>
        <View style={styles.rest}>{drawFact(second, 'narrow')}</View>
      </View>
    );
  });

const drawFact = ([label, value]: Row, width?: Width) => (
  <LabelledRow key={label} label={label} width={width}>
    {value}
  </LabelledRow>
);

/** About as wide as a text is drawn: a Chinese character is as wide as it is high. */
function widthOf(value: Row[1]) {
  if (isValidElement(value)) return 60;
  const text = String(value ?? '');
  const signs = text.replace(/[^ ,.:-]/g, '').length;
  const letters = text.replace(/[^ -~]/g, '').length - signs;
  return signs * 4.2 + letters * 8.4 + (text.length - letters - signs) * 15;
}

function fitTogether([first, second]: readonly Row[], labelWidth: Width, room: number) {
  if (!first || !second) return true;
  const label = labelWidth === 'narrow' ? widthOf(first[0]) + 8 : Math.max(labelWidth, widthOf(first[0]));
  const half = room / 2;
  return label + widthOf(first[1]) <= half - 5 && widthOf(second[0]) + 8 + widthOf(second[1]) <= half;
}

/** One more row keeps the distance that the others have. */
const startsWithRow = ([first]: readonly ReactNode[]) => isValidElement(first) && first.type === LabelledRow;

function toggleText({ count, products, title = '展开' }: Unfolds, unfolded: boolean) {
  if (products) return unfolded ? '收起' : `展开全部${count}个${products === true ? '产品' : products}`;
  return `${unfolded ? '收起' : title} ( ${count} )`;
}

/** `whole`: however long it is, as on the record's own page. */
export function RecordTitle({ whole, children }: { whole?: boolean; children?: string | null }) {
  return (
    <Text numberOfLines={whole ? undefined : 3} style={styles.name}>
      {children}
    </Text>
  );
}

/** A value that stands out, or leads somewhere. */
export const ColouredValue = ({
  color = Colors.primary,
  children,
}: PropsWithChildren<{ color?: string }>) => (
  <Text style={[styles.value, styles.fitting, { color }]}>{withUnits(children)}</Text>
);

/** "narrow": as wide as the label itself. */
type Width = number | 'narrow';

/** A value of a record on its card, beside what it is called. */
export function LabelledRow({ label, width, children }: PropsWithChildren<{ label: string; width?: Width }>) {
  return (
    <View style={styles.row}>
      <Text
        style={[
          styles.label,
          width === 'narrow' ? styles.narrow : width !== undefined && { minWidth: width },
        ]}
      >
        {label}
      </Text>
      {isValidElement(children) ? (
        children
      ) : (
        <Text style={[styles.value, width === 'narrow' && styles.fitting]}>{withUnits(children)}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 10,
    marginHorizontal: 10,
    paddingHorizontal: 15,
    borderRadius: 8,
    backgroundColor: Colors.snow,
  },
  body: { flex: 1, paddingTop: 15 },
  last: { paddingBottom: 15 },
  // With the distance that the next row keeps, it begins just below the picture.
  besidePicture: { minHeight: pictureWidth - 4, marginRight: pictureRoom },
  picture: { position: 'absolute', top: 0, right: 0 },
  below: { marginTop: 10, alignItems: 'flex-start' },
  // The first row keeps the distance of a title.
  untitled: { marginTop: -8 },
  unlinked: { pointerEvents: 'box-only' },
  title: { gap: 6 },
  name: { flexShrink: 1, fontSize: 20, fontWeight: 'bold', color: ColorSet.title },
  // The name of a long value stands beside its first line.
  row: { flexDirection: 'row', marginTop: 8 },
  label: {
    minWidth: 98,
    flexShrink: 0,
    paddingRight: 4,
    fontSize: Fonts.size.regular,
    lineHeight: 21,
    color: Shades.smoke,
  },
  narrow: { minWidth: 0, paddingRight: 8 },
  value: { flex: 1, fontSize: Fonts.size.regular, lineHeight: 21, color: ColorSet.title },
  fitting: { flexGrow: 0, flexShrink: 1, flexBasis: 'auto' },
  pair: { flexDirection: 'row', flexWrap: 'wrap' },
  half: { minWidth: '50%', maxWidth: '100%' },
  rest: { maxWidth: '100%' },
  more: { marginTop: 10 },
  foot: { ...Texts.note, marginTop: 10 },
  folded: { display: 'none' },
  lines: { marginTop: 12 },
  toggle: { height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  toggleText: { fontSize: Fonts.size.small, color: Shades.toggle },
});
