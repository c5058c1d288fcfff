/*
 * Shows a variant's pictures in a gallery and lets them be added to and removed. Adding goes
 * through `useNewPicture` with the id of the variant, removing deletes the attachment by its own
 * id, and both are wrapped by `sends` under the same operation name. The area is disabled while a
 * new picture is being submitted.
 */
import { StyleSheet, Text } from 'react-native';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import { useOffers } from '@/Components/useOffers';
import type { ProductVariantDetailFragment } from '@/Data/generated/graphql';
import { deleteAttachment } from '@/Data/recordQueries';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { sends } from '@/Store/press';
import { Colors } from '@/Theme/Themes';
import { useNewPicture } from '../useNewPicture';

type Props = {
  variant: ProductVariantDetailFragment;
};

/** The pictures of a variant, to look at, to add to and to remove. */
export const VariantPictures = withData(
  [deleteAttachment, props<Props>()],
  function VariantPictures({ variant, deleteAttachment }) {
    const { id, images, availableImages } = variant;
    const { addPicture, submitting } = useNewPicture({
      busy: '更新中...',
      success: '图片上传成功',
    });
    const removing = useSubmit({
      send: (imageId: string) => deleteAttachment({ variables: { input: { id: imageId } } }),
      busy: '更新中...',
      success: '删除成功',
      doubt: false,
    });

    // The gallery reports an index, which leads back to an id only because the urls below are
    // mapped from the same `availableImages` in the same order. An index without a picture sends
    // nothing.
    const remove = sends('updateProductVariant', (index: number) => {
      const picture = availableImages[index];
      if (picture) void removing.submit(picture.id);
    });
    const add = sends('updateProductVariant', () => addPicture(id));
    // Asks about the very action that a press would run, so that the press and the caption 添加图片
    // are offered or withheld together.
    const mayAdd = useOffers()(add);
    return (
      <TouchableArea disabled={submitting} onPress={mayAdd ? add : undefined} style={styles.column}>
        <ImageGallery
          images={availableImages.map(({ url }) => url)}
          photoWidth={80}
          border
          // Without own pictures it shows those of its colour or its product, which aren't its to remove.
          onDelete={images.length ? remove : undefined}
        />
        {mayAdd && (
          <AreaTexts>
            <Text style={styles.add}>添加图片</Text>
          </AreaTexts>
        )}
      </TouchableArea>
    );
  },
);

const styles = StyleSheet.create({
  column: { width: 80, alignItems: 'center' },
  add: { paddingVertical: 12, fontSize: 13, color: Colors.primary },
});
