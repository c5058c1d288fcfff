/*
 * Draws the top of a roll's page: pictures, name and code of its product variant, the badges for
 * its state, a list of figures, and the quantity with a button for more. Everything is read from
 * the one `cloth` passed in, so a refetched roll redraws the whole head. The button opens the
 * sheet of further facts through a ref, and that sheet is rendered here with the same roll.
 */
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { FieldItem } from '@/Components/Display/FieldItem';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import type { Sheet } from '@/Components/Sheets/BottomSheetModal';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import type { FullBatchClothFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { BatchClothMoreModal } from './BatchClothMoreModal';

/**
 * While `isAuditing` is set, the variant's name loses both its press and its link colour, so it
 * does not look like something that can be opened.
 */
type Props = { cloth: FullBatchClothFragment; isAuditing: boolean };

/**
 * Border and text take the same colour, set inline because it differs from badge to badge;
 * `styles.tag` supplies just the width of the border.
 */
function Outlined({ text, color }: { text: string; color: string }) {
  return (
    <Badge backgroundColor="transparent" style={[styles.tag, { borderColor: color }]} textStyle={{ color }}>
      {text}
    </Badge>
  );
}

/** What the roll is of, how much there is, and where. */
export function BatchClothHead({ cloth, isAuditing }: Props) {
  // Null until the sheet has mounted, hence the optional call to `show` in the button's handler.
  const more = useRef<Sheet>(null);
  const { productVariant: variant, qcStatusLabel, packageNumber } = cloth;
  // Label and value of each row, in the order shown. A falsy value drops its row, so a measure of
  // 0 or null is hidden, whereas the raw cloth and the storage area fall back to 暂无 and stay. The
  // package number is tested by type and turned into text: 0 becomes "0", which is truthy, and
  // still gets its row. The labels serve as React keys and must stay distinct.
  const figures: [string, string | number | false | null][] = [
    ['包号', typeof packageNumber === 'number' && String(packageNumber)],
    ['坯布', variant.rawCloth?.name || '暂无'],
    ['克重', !!cloth.gramWeight && figure(cloth, 'gramWeight')],
    ['门幅', !!cloth.width && figure(cloth, 'width')],
    ['副单位', !!cloth.secondaryLabelValue && figure(cloth, 'secondaryLabelValue')],
    ['存储区域', cloth.stockFullName || '暂无'],
  ];
  // The main quantity is kept out of `figures` because it is shown whatever its value, carries the
  // button, and closes the list with `isLast`.
  return (
    <View style={styles.head}>
      <View style={styles.top}>
        <ImageGallery images={variant.availableImages.map(({ url }) => url)} border />
        <View style={styles.texts}>
          <View style={styles.line}>
            <Touchable
              disabled={isAuditing}
              onPress={() => navigate('ProductVariantDetail', { data: { productVariantId: variant.id } })}
              hitSlop={10}
              style={styles.link}
            >
              <Text style={[styles.name, !isAuditing && styles.leads]}>{variant.name || '暂无'}</Text>
            </Touchable>
            {!!qcStatusLabel && <Outlined text={typeToLabel(qcStatusLabel)} color={Colors.primary} />}
            {cloth.sample && <Outlined text="样品" color="#8BD628" />}
          </View>
          <Text style={styles.code}>{variant.variantCode || '暂无'}</Text>
          <Text style={styles.quiet}>
            {formatTime(cloth.createdAt)}
            {'   '}
            {cloth.creator?.name ?? '暂无'}
          </Text>
        </View>
      </View>
      {figures.map(
        ([name, value]) =>
          !!value && (
            <FieldItem key={name} extra={value}>
              {name}
            </FieldItem>
          ),
      )}
      <FieldItem
        isLast
        extra={
          <View style={styles.quantity}>
            <Text style={styles.figure}>{figure(cloth, 'unifieldLabelValue')}</Text>
            <TextButton title="更多" onPress={() => more.current?.show()} />
          </View>
        }
      >
        不干胶数量
      </FieldItem>
      <BatchClothMoreModal ref={more} cloth={cloth} />
    </View>
  );
}

/**
 * `leads` sets just a colour and has to follow `name` in the style array, or the text style's own
 * colour could win.
 */
const styles = StyleSheet.create({
  head: { paddingHorizontal: 15, paddingBottom: 14, backgroundColor: Colors.snow },
  top: { flexDirection: 'row', gap: 12, paddingVertical: 12 },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  link: { flexShrink: 1 },
  name: Texts.body,
  leads: { color: Colors.primary },
  code: Texts.heading,
  quiet: Texts.note,
  tag: { borderWidth: 1 },
  quantity: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  figure: { ...Texts.name, flexShrink: 1, lineHeight: 22 },
});
