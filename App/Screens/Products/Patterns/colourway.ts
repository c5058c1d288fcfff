import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { pictureUploads } from '@/Forms/fields/pictures';
import { wholeNumber } from '@/Utilities/numbers';

/** A colourway (花色) of a pattern, as its forms and the draft of a new pattern hold it. */
export type Colourway = {
  color: string;
  colorerId?: Choice;
  fileName?: string;
  colorsCount?: string;
  note?: string;
  images?: readonly PictureEntry[];
};

export const colourwayFields = defineForm<Colourway>()({
  fields: [
    { name: 'colorerId', label: '配色人员', type: 'person' },
    { name: 'color', label: '花色', required: true },
    { name: 'fileName', label: '文件名' },
    { name: 'colorsCount', label: '套色', type: 'digits' },
    { name: 'note', label: '备注' },
    {
      name: 'images',
      label: '花型图片',
      placeholder: '点击上传图片',
      type: 'pictures',
      onChange: ({ form, value }) => {
        const { fileName, images } = form.getFieldsValue();
        // The name of the drawing's file stays: photos are only called after the time at which they were chosen.
        const isOfPhoto = !fileName || images?.some((photo: PictureEntry) => photo.fileName === fileName);
        if (isOfPhoto) form.setFieldsValue({ fileName: value?.[0]?.fileName });
      },
    },
  ],
});

export const colourwayInput = ({
  color,
  fileName,
  note,
  colorsCount,
  colorerId,
  images,
}: Partial<Colourway>) => ({
  color: color || null,
  fileName: fileName || null,
  note: note || null,
  colorsCount: wholeNumber(colorsCount) ?? undefined,
  colorerId: colorerId?.value,
  images: pictureUploads(images),
});
