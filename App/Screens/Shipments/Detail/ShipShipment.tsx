/*
 * Collects carrier, parcel number and waybill photos for one shipment, saves them, then ships it.
 * A submit first runs the local logistics check, then reads the shipment afresh to see whether it
 * still stands where the form assumed. Sending saves the details before it ships, and skips
 * shipping when that fresh read found the goods already gone. Two refs carry this state between
 * check, send and later tries without rendering again.
 */
import { useRef } from 'react';
import { ImageUploadField } from '@/Components/Pictures/ImageUploadField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { logisticsCompanyField, problemOfLogistics, useNewChoices } from '@/Forms/fields/newChoices';
import { pictureUploads } from '@/Forms/fields/pictures';
import { namedOption } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { isOpen, paramsOf } from '@/Store/navigation';
import { events } from '@/Utilities/events';
import { hasLeft } from '@/Utilities/shipmentSteps';
import { shipShipment, updateShipment } from '../changeQueries';
import { logisticsNumberField } from '../logisticsNumberField';
import { findShipment } from '../shipmentQueries';
import { mayLeave } from './openings';

type Values = {
  logisticsCompanyId?: Choice | null;
  logisticsNumber?: string | null;
  images?: readonly PictureEntry[];
};

const shipFields = defineForm<Values>()({
  fields: [
    logisticsCompanyField,
    logisticsNumberField,
    {
      name: 'images',
      label: '物流底单',
      placeholder: '点击上传图片',
      render: ({ input }) => <ImageUploadField {...input} />,
    },
  ],
});

const queries = [updateShipment, shipShipment, findShipment] as const;

/** Says how the goods travel, and lets them leave. */
export const ShipShipment = withData(queries, function ShipShipment(screen) {
  const { updateShipment, shipShipment, route } = screen;
  const { id, status, logisticsCompany, logisticsNumber } = paramsOf<'ShipShipment'>(route);
  const whereItStands = async () => (await screen.shipment.ask({ id })).shipment;
  const form = useForm<Values>({
    logisticsNumber,
    logisticsCompanyId: logisticsCompany && namedOption(logisticsCompany),
  });
  const { resolveLogistics } = useNewChoices();
  /** A second try after a refusal sends no photo again. */
  const sent = useRef(new Set<string | undefined>());
  // Written by the check and read by send, so the check has to run first within each submit.
  const isUnderWay = useRef(false);

  /** While this was being filled in, the office may have sent it back to be picked anew, or a colleague have shipped it. */
  const isAsAgreed = async ({ logisticsNumber: parcel }: Values) => {
    const now = await whereItStands();
    // Set ahead of every return below, so a later try doesn't act on an older answer.
    isUnderWay.current = hasLeft(now?.status);
    // The status from the route counts as agreed too: opened at allocate_finished and still there,
    // the form goes on.
    if (!now || now.status === 'ready_to_ship' || now.status === status) return true;
    events.emit('changed');
    // The parcel that is under way keeps its number. One that left without gets it here, or nowhere.
    if (hasLeft(now.status))
      return parcel && !now.logisticsNumber ? true : '该出仓单已经发货，请返回核对物流信息';
    // Any other change of status passes if this screen is still open and the new status lets goods
    // leave.
    return isOpen(route.key) && mayLeave(now.status);
  };

  const sending = useSubmit<Values, unknown>({
    form,
    check: (values) => problemOfLogistics(values) || isAsAgreed(values),
    send: async (values) => {
      // Comes first because the update below needs the id this gives back.
      const logisticsCompanyId = await resolveLogistics(values, form.setFieldsValue);
      const photos = values.images?.filter(({ uri }) => !sent.current.has(uri)) ?? [];
      // The first try names the images even when there are none. Once two photos are marked as
      // sent, a retry without new ones leaves the key out. An emptied number that was 'A1' before
      // goes as null, while one that was empty all along isn't mentioned.
      await updateShipment({
        variables: {
          input: {
            id,
            ...((photos.length > 0 || !sent.current.size) && { logisticsImages: pictureUploads(photos) }),
            // What was taken out here belongs to no parcel of this shipment.
            ...((values.logisticsNumber || logisticsNumber) && {
              logisticsNumber: values.logisticsNumber || null,
            }),
            ...((logisticsCompanyId || logisticsCompany) && {
              logisticsCompanyId: logisticsCompanyId ?? null,
            }),
          },
        },
      });
      // Marked after the update has succeeded but before shipping, so a refusal to ship doesn't
      // upload them twice.
      for (const { uri } of photos) sent.current.add(uri);
      if (isUnderWay.current) return undefined;
      return shipShipment({
        variables: { input: { id } },
        // Answers from a fresh read whether the shipment has left by now.
        find: async () => hasLeft((await whereItStands())?.status),
      });
    },
    success: '发货成功',
    doubt: false,
  });

  return (
    <FormScreen
      title="修改物流信息"
      action="确认发货"
      busyTitle="发货中..."
      inHeader
      fields={shipFields}
      {...sending}
    />
  );
});
