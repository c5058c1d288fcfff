import { useState } from 'react';
import { ReceiptPhotoUploader } from '@/Components/Pictures/ReceiptPhotoUploader';
import { createAttachment, deleteAttachment } from '@/Data/recordQueries';
import { Upload } from '@/Data/Upload';
import { props, withData } from '@/Data/withData';
import type { Picture } from '@/Platform/photos';
import { sends } from '@/Store/press';
import { useSubmit } from '../useSubmit';

type Props = {
  /** The list of the record that holds them: `attachableType` and `attachableId` name the record. */
  attachableType: 'Shipment' | 'Reception' | 'RawClothsReception' | 'RawClothsShipment';
  attachableId: string;
  attribute: string;
  photos: readonly { id: string; url: string }[];
  /** Further ones come only with a step of the record. */
  isClosed?: boolean;
  /** What the holder's layout takes of the screen's width. */
  extraWidth?: number;
};

/** Photos of a record's delivery receipt (底单). Each is sent as it is taken. */
export const ReceiptPhotos = withData(
  [createAttachment, deleteAttachment, props<Props>()],
  function ReceiptPhotos({ createAttachment, deleteAttachment, photos, ...around }) {
    const { attachableType, attachableId, attribute, isClosed, extraWidth } = around;
    /** Out of sight at once, so that nobody deletes one twice. */
    const [deleted, setDeleted] = useState<readonly string[]>([]);
    const shown = photos.filter(({ id }) => !deleted.includes(id));

    const { submit: add } = useSubmit({
      send: ({ uri, fileName }: Picture) => {
        const file = new Upload(uri, fileName);
        return createAttachment({
          variables: { input: { file, attachableType, attachableId, attribute } },
        });
      },
      marks: ({ uri }) => [uri],
      busy: '上传中...',
      success: '上传成功',
    });
    const { submit: remove } = useSubmit({
      send: async (id: string) => {
        await deleteAttachment({ variables: { input: { id } } });
        setDeleted([...deleted, id]);
      },
      doubt: false,
      busy: '删除中...',
      success: '删除成功',
    });
    // The photos belong to whoever may change the record.
    const change = `update${attachableType}` as const;
    return (
      <ReceiptPhotoUploader
        multipleUploadMode
        imageUrls={shown.length > 0 ? shown.map(({ url }) => url) : undefined}
        uploadExpressImage={isClosed ? undefined : sends(change, (picture) => void add(picture))}
        onDelete={sends(change, (index) => void remove(shown[index]!.id))}
        extraWidth={extraWidth}
      />
    );
  },
);
