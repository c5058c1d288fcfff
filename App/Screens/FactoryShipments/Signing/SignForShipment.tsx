/*
 * Closes a whole shipment with pictures of the signed delivery note and a remark. The form starts
 * empty, `useSubmit` ties it to the mutation, and what that hook returns drives the screen.
 */
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureUploads } from '@/Forms/fields/pictures';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { markRawClothsShipmentAsDelivered } from '../changeQueries';

type Values = { images?: PictureEntry[]; note?: string };

/**
 * Neither field has a rule, so this form itself demands neither a picture nor a remark.
 */
const receiptFields = defineForm<Values>()({
  fields: [
    { name: 'images', label: '签收底单', placeholder: '点击上传图片', type: 'pictures' },
    { name: 'note', label: '备注' },
  ],
});

/** The factory has signed for all lines of a shipment: its delivery note is kept, and the shipment is done. */
export const SignForShipment = withData(
  [markRawClothsShipmentAsDelivered],
  function SignForShipment({ markRawClothsShipmentAsDelivered, route }) {
    const { id } = paramsOf<'RawClothShipmentDetailShipShipment'>(route);
    const form = useForm<Values>();
    // The form holds picture entries, which `pictureUploads` turns into what the mutation takes;
    // the id comes from the route, not from the form.
    const sending = useSubmit({
      form,
      send: ({ images, note }) =>
        markRawClothsShipmentAsDelivered({
          variables: { input: { id, images: pictureUploads(images), note } },
        }),
      success: '发货成功',
    });
    return <FormScreen inHeader title="提交签收信息" action="确认收货" fields={receiptFields} {...sending} />;
  },
);
