/*
 * Shows a form for one approval and sends the decision to the server. The route's parameters
 * settle which approval it is and whether it is approved or refused; the form adds people to
 * notify, an opinion and pictures. On submission `check` runs first, then `send`, and after a
 * success the event and the caller's callback.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureUploads } from '@/Forms/fields/pictures';
import { namedOption } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { updateAuditingStatus2 } from '../queries';

/**
 * People are held as choices, label and value together; `send` reduces them to their values.
 */
type Values = { noticeIds: Choice[]; opinion?: string; images?: PictureEntry[] };

const decisionFields = defineForm<Values>()({
  layout: [['noticeIds'], ['opinion'], ['images']],
  fields: [
    { name: 'noticeIds', label: '抄送人', type: 'people' },
    { name: 'opinion', label: '审核意见', type: 'note' },
    { name: 'images', label: '审核附件', type: 'pictures' },
  ],
});

/**
 * Decides an approval, whatever it is about: every button that approves or refuses leads here. Without `approve` it
 * refuses. `callback` hears of a decision that was taken, and may close the screen that asked for it.
 */
export const AuditingEdit = withData(
  [updateAuditingStatus2],
  function AuditingEdit({ updateAuditingStatus2, route }) {
    // The defaults matter: an empty `auditingId` fails the check, and a missing `approve` means
    // refusal.
    const { auditingId = '', approve = false, changes, creator, callback } = paramsOf<'AuditingEdit'>(route);
    // Whoever made the record is proposed as the first to be notified, if the caller named him.
    const form = useForm<Values>({ noticeIds: creator ? [namedOption(creator)] : [] });
    /** Whoever approves agrees to what he has seen. */
    const isAsSeen = async () => {
      // `changes` is asked only when approving. A refusal, a caller without `changes` and an empty
      // answer all lead to `true`; a text becomes a question that must be confirmed.
      const changed = approve && (await changes?.());
      return (
        !changed || { title: '您查看后，该单据已修改', message: changed, confirm: '仍要通过', isNews: true }
      );
    };
    const sending = useSubmit({
      form,
      // A string stops the submission and is reported as an error.
      check: () => (auditingId ? isAsSeen() : '没有需要审核的内容'),
      send: ({ noticeIds, opinion, images }) => {
        // Without pictures the list is empty, and `images` is then left undefined instead of being
        // sent as an empty list.
        const uploads = pictureUploads(images);
        return updateAuditingStatus2({
          variables: {
            input: {
              id: auditingId,
              noticeIds: noticeIds.map(({ value }) => value),
              opinion,
              event: approve ? 'approve' : 'refuse',
              images: uploads.length ? uploads : undefined,
            },
          },
        });
      },
      success: approve ? '审核通过' : '拒绝审核成功',
      // The event goes out before the callback, because the callback may close the screen that
      // asked.
      callback: () => {
        events.emit('approvalDecided', auditingId);
        callback?.();
      },
    });

    return (
      <FormScreen title="审核" fields={decisionFields} busyTitle="提交中" inHeader {...sending}>
        <View style={styles.result}>
          <Text style={styles.label}>审核结果</Text>
          <Text style={[styles.label, approve ? styles.approved : styles.refused]}>
            {approve ? '通过' : '拒绝'}
          </Text>
        </View>
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({
  result: {
    minHeight: 48,
    marginBottom: 10,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: Colors.snow,
  },
  label: Texts.body,
  approved: { color: Shades.done },
  refused: { color: '#E11200' },
});
