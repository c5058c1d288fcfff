/*
 * Draws one package as a row that works as a checkbox, with its number, its quantities and the
 * products packed in it. The parent owns the choice: it passes the selected flag in and receives
 * the whole package when the row is touched. A separate button inside the row opens the package's
 * detail with canEdit false, without calling the parent.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CheckMark } from '@/Components/CheckMark';
import { TextButton } from '@/Components/TextButton';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import type { PackagesQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Fonts, Texts } from '@/Theme/Themes';

export type PickablePackage = PackagesQuery['packages']['nodes'][number];

type Props = {
  item: PickablePackage;
  selected: boolean;
  clickBatchCloth: (pack: PickablePackage) => void;
};

/** A package in stock that can be chosen as a whole. */
export const PickablePackageTile = memo(function PickablePackageTile(props: Props) {
  const { item, selected, clickBatchCloth } = props;
  // A batchCount of null or 0 leaves out the count with its comma, and what remains is the
  // formatted quantity, if there is one.
  const { id, number, batchCount, quantities, packedProductVariants } = item;
  // Empty parts go before the join, so a product with name 'A', no title and code '3' reads 'A 3',
  // without a double space.
  const variants = packedProductVariants.map(({ name, title, variantCode }) =>
    [name, title, variantCode].filter(Boolean).join(' '),
  );
  return (
    <TouchableArea
      role="checkbox"
      checked={selected}
      onPress={() => clickBatchCloth(item)}
      style={styles.row}
    >
      <CheckMark checked={selected} size={24} />
      <View style={styles.content}>
        <AreaTexts style={styles.line}>
          <Text style={styles.number}>包号: {number}</Text>
          <Text style={styles.quantity}>
            {batchCount ? `${batchCount}匹，` : ''}
            {quantities?.format}
          </Text>
        </AreaTexts>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.variants}>
            {variants.join('，')}
          </Text>
          <TextButton
            title="查看产品详细"
            fontSize={Fonts.size.small}
            onPress={() => navigate('PackageDetail', { id, canEdit: false })}
          />
        </View>
      </View>
    </TouchableArea>
  );
});

const styles = StyleSheet.create({
  row: { ...ListScreenStyles.row, minHeight: 70 },
  content: { flex: 1, gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  number: Texts.large,
  quantity: Texts.text,
  variants: { ...Texts.quiet, flex: 1 },
});
