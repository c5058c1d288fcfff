import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { InfoRow } from '@/Components/Display/InfoRow';
import { IconButton } from '@/Components/IconButton';
import { Modal } from '@/Components/Modal';
import { DimmedScreen } from '@/Components/Sheets/DimmedScreen';
import type { ProductVariantDetailFragment } from '@/Data/generated/graphql';
import { Colors, Fonts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

type Variant = ProductVariantDetailFragment;
type Props = { variant: Variant; visible: boolean; onClose: () => void };

/** What is known of the product and the raw cloth behind a variant. */
export function ProductInfoModal({ variant, visible, onClose }: Props) {
  const { product } = variant;
  return (
    <Modal visible={visible} onClose={onClose}>
      <DimmedScreen close={onClose}>
        <View style={styles.card}>
          <View style={styles.head}>
            <Text style={styles.name}>{product?.name || '暂无'}</Text>
            <Text style={styles.title}>品名：{product?.title || '暂无'}</Text>
            <Text style={styles.title}>
              {`${formatTime(product?.createdAt)}   ${product?.creator?.name ?? ''}`.trim()}
            </Text>
          </View>
          <ScrollView style={styles.rows} contentContainerStyle={styles.inner}>
            {rowsOf(variant).map(([label, value], index) => (
              <InfoRow key={`${index} ${label}`} index={index} extra={value} wrap>
                {label}
              </InfoRow>
            ))}
          </ScrollView>
        </View>
        <IconButton
          name="close"
          label="关闭"
          size={22}
          color={Colors.snow}
          onPress={onClose}
          style={styles.close}
        />
      </DimmedScreen>
    </Modal>
  );
}

type Row = readonly [label: string, value: string | number | null | undefined];

const propertiesOf = (owner: Pick<Variant, 'properties'> | null | undefined): Row[] =>
  (owner?.properties ?? []).map(({ name, value }) => [name, value || '暂无']);

function rowsOf(variant: Variant): Row[] {
  const { product, rawCloth } = variant;
  const { width, gramWeight } = product ?? {};
  return [
    ['所属分类', product?.category?.name],
    ['英文名', product?.enName],
    ['规格', product?.specification],
    ['产品标签', product?.tags.map(({ name }) => name).join('、')],
    ...(width ? [['门幅', `${width} ${typeToLabel(product?.widthUnitLabel)}`] as const] : []),
    ...(gramWeight ? [['克重', `${gramWeight} ${typeToLabel(product?.gramWeightUnitLabel)}`] as const] : []),
    ['成分', product?.compositionsNote],
    ['Comp', product?.compsNote],
    ['别名', product?.aliasName],
    ...propertiesOf(product),
    ['坯布密度', rawCloth?.density],
    ['坯布纱支', rawCloth?.yarnCount],
    ['坯布规格', rawCloth?.spec],
    ['坯布默认成品规格', rawCloth?.variantSpec],
    ...propertiesOf(variant),
  ];
}

const styles = StyleSheet.create({
  card: { width: '88%', maxWidth: 420, borderRadius: 10, overflow: 'hidden', backgroundColor: Colors.snow },
  head: { gap: 6, padding: 18, backgroundColor: '#2F3B4C' },
  name: { fontSize: 20, fontWeight: 'bold', color: Colors.snow },
  title: { fontSize: Fonts.size.small, color: '#C9D1DB' },
  // A small phone has less room.
  rows: { maxHeight: 400, flexShrink: 1 },
  inner: { paddingHorizontal: 18, paddingVertical: 4 },
  close: {
    width: 44,
    height: 44,
    marginTop: 20,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: Colors.snow,
  },
});
