/*
 * Draws a variant as a record card with rows, pictures, badges for stock and orders, and a part
 * that unfolds. Two flags from the parent decide whether cost and lowest price get a row.
 * Properties and attachments go into the unfolding part, where Files lists the attachments and
 * holds the only state here: the picture that is open.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { LabelledRow, RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { ImageViewer } from '@/Components/Pictures/ImageViewer';
import { TextButton } from '@/Components/TextButton';
import type { ProductVariantsQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Shades } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

export type ListedVariant = ProductVariantsQuery['productVariants']['nodes'][number];

type Props = Selection<ListedVariant> & {
  data: ListedVariant;
  isViewPrice: boolean;
  isViewCost: boolean;
};

/** A variant among others: what it is made of, what it costs, and how much is there and ordered. */
export function ProductVariantCard(props: Props) {
  // What remains after the named props are taken out is handed to RecordCard. A prop added to this
  // card has to be taken out here too, or it ends up there.
  const { data: variant, isViewPrice, isViewCost, ...selection } = props;
  const { defaultPrice, properties, attachments } = variant;
  // A variant without a default price shows "0" in both rows instead of an empty value.
  const priced = (name: 'cost' | 'lowestPrice') => (defaultPrice ? figure(defaultPrice, name) : '0');
  return (
    <RecordCard
      {...selection}
      record={variant}
      title={variant.name}
      rows={[
        ['品名', variant.title || '-'],
        [typeToLabel(variant.variantTypeLabel) || '颜色', variant.variantCode],
        ['坯布', variant.rawCloth?.name || '暂无'],
        isViewCost && ['成本', priced('cost')],
        isViewPrice && ['最低售价', priced('lowestPrice')],
      ]}
      images={variant.availableImages}
      unfolds={{
        title: '展开更多信息',
        count: properties.length + (attachments.length ? 1 : 0),
        // The count above takes all attachments as one because they share a row: three properties
        // and two attachments make 4. Drawing has to keep to that, with one row for each property
        // and one for the files.
        draw: () => (
          <View style={styles.more}>
            {properties.map(({ propertyId, name, value }) => (
              <LabelledRow key={propertyId} label={`${name}：`}>
                {value || '暂无'}
              </LabelledRow>
            ))}
            {attachments.length > 0 && (
              <LabelledRow label="附件：">
                <Files files={attachments} />
              </LabelledRow>
            )}
          </View>
        ),
      }}
      onPress={() => navigate('ProductVariantDetail', { data: { productVariantId: variant.id } })}
    >
      <Badges
        badges={[
          [`库存 ${figure(variant, 'quantityInStock')}  |  ${variant.countInStock || 0} 匹`],
          [`下单 ${figure(variant, 'quantityInOrders')}`],
        ]}
      />
    </RecordCard>
  );
}

/** Each opens at a touch: a document on its page, a picture over the screen. */
function Files({ files }: { files: ListedVariant['attachments'] }) {
  // The url of the open picture, or undefined while none is. Setting it opens the viewer with that
  // single picture at index 0, and the viewer's report of an undefined index clears it again.
  const [picture, setPicture] = useState<string>();
  // The ending of the name decides, in capitals or not: "scan.PDF" opens on the page for
  // documents. A file without a name is titled 附件 and treated as a picture.
  return (
    <View style={styles.files}>
      {files.map(({ id, url, fileName }, index) => (
        <View key={id} style={styles.file}>
          {index > 0 && <Text style={styles.slash}>/</Text>}
          <TextButton
            title={fileName ?? '附件'}
            onPress={() =>
              /pdf$/i.test(fileName ?? '')
                ? navigate('PdfView', { url, pageTitle: fileName })
                : setPicture(url)
            }
          />
        </View>
      ))}
      <ImageViewer
        images={picture ? [picture] : []}
        index={picture ? 0 : undefined}
        onIndex={(index) => index === undefined && setPicture(undefined)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  more: { paddingBottom: 15 },
  files: { flex: 1, gap: 14 },
  file: { flexDirection: 'row', gap: 6 },
  slash: { color: Shades.smoke },
});
