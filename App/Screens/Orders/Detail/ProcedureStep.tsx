/*
 * Shows the fields of one step of work and reports each edit to onSetSubStatus with the step's id.
 * Status, expected time and the button for completion share one submit, while photos have another.
 * Edited values aren't kept here: what is shown comes from step, so a change appears once the
 * parent hands down a new one.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { ImageViewer } from '@/Components/Pictures/ImageViewer';
import { useOffers } from '@/Components/useOffers';
import type { SubStatusHistoryFragment, SubStatusHistoryInput } from '@/Data/generated/graphql';
import { Upload } from '@/Data/Upload';
import { useSubmit } from '@/Forms/useSubmit';
import { sends } from '@/Store/press';
import { formatDate, formatTime, type Time } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { process } from '@/Utilities/optionConstants';
import { ProcedureFieldRow } from './ProcedureFieldRow';

/** Changes fields of a step of work, or adds a photo to it. */
export type SetSubStatus = (
  id: string,
  change: Omit<SubStatusHistoryInput, 'id'> | Upload,
) => Promise<unknown>;

type Props = {
  step: SubStatusHistoryFragment;
  onSetSubStatus: SetSubStatus;
};

/**
 * A time that formats to nothing reads 暂无, so the row doesn't stand blank.
 */
const timeOf = (time: Time) => formatTime(time) || '暂无';

/** What is known of a step of work. Each change goes out at once, and no step waits for another. */
export function ProcedureStep({ step, onSetSubStatus }: Props) {
  // Taken once, when the step unfolds, so that the earliest date to choose stays the same between
  // renders. A step left open past midnight keeps the earlier day.
  const [today] = useState(() => formatDate(new Date()));
  // The id is bound here, so both submits take only the change itself, such as a new status or an
  // Upload.
  const submission = {
    send: (changed: Parameters<SetSubStatus>[1]) => onSetSubStatus(step.id, changed),
    success: '更新成功',
  };
  const { submit: change } = useSubmit({ ...submission, doubt: false });
  // A photo may take its time on the way: the rest doesn't wait for it.
  const { submit: addPhoto } = useSubmit(submission);
  const images = step.images.map(({ url }) => url);
  // Undefined means that no picture is open. The first picture has index 0, so a test for a falsy
  // value would confuse the two.
  const [viewed, setViewed] = useState<number>();
  const isCompleted = step.status === 'completed';
  // Whoever was given the step works at it, whatever his role opens.
  const complete = sends('updateSubStatusHistories', () => change({ status: 'completed' }), {
    record: step,
  });
  const offers = useOffers();
  // Photo, status and expected time are judged by the same action as the button, so they can be
  // edited together or not at all. If it isn't offered, typeFor('date') gives label, and the row
  // only shows its value.
  const typeFor = (type: 'image' | 'picker' | 'date') => (offers(complete) ? type : 'label');

  // The eye appears only when there are images, so opening the viewer at 0 finds one. The picked
  // status goes out as it is, while a picked date passes through formatTime first. The rows
  // without onChange only show what the step carries.
  return (
    <View>
      <ProcedureFieldRow
        title="图片"
        type={typeFor('image')}
        inputViewHeight={70}
        imageUrls={images}
        onImageChange={(_, fileName, uri) => addPhoto(new Upload(uri, fileName))}
        rightIcon={images.length ? 'eye' : undefined}
        onRightIconClick={() => setViewed(0)}
      />
      <ImageViewer images={images} index={viewed} onIndex={setViewed} />
      <ProcedureFieldRow
        title="进度"
        type={typeFor('picker')}
        pickerValue={process}
        value={typeToLabel(step.statusLabel)}
        onChange={(status) => void change({ status })}
      />
      <ProcedureFieldRow
        title="预计完成时间"
        type={typeFor('date')}
        dateMode="datetime"
        minDate={today}
        value={timeOf(step.expectCompletedAt)}
        onChange={(date) => void change({ expectCompletedAt: formatTime(date) })}
      />
      <ProcedureFieldRow title="操作人" value={step.completeEmployee?.name ?? '暂无'} />
      <ProcedureFieldRow title="完成时间" value={timeOf(step.completeTime)} />
      <ProcedureFieldRow
        title="分配人"
        value={step.allocEmployees.map(({ name }) => name).join(', ') || '暂无'}
      />
      <ProcedureFieldRow title="分配时间" value={timeOf(step.allocTime)} />
      <Button
        title={isCompleted ? '已完成' : '标记完成'}
        disabled={isCompleted}
        onPress={complete}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({ button: { margin: 15 } });
