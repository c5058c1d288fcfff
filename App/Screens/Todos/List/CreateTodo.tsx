/*
 * Shows one to-do, as a form if `editable` is set and otherwise to be read and ticked. The fields
 * live in local state filled from the route's to-do, and `submit` sends them in up to three
 * stages: create or update, delete the removed photos, then share with the assignees. Each stage
 * can fail by itself, so `id`, `saved` and `savedPhotos` record how far the server has got, and a
 * second try goes on from there. The staff list is loaded when the share dialog is opened.
 */
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { DatePicker } from '@/Components/Dates/DatePicker';
import { Icon } from '@/Components/Icon';
import { IconButton } from '@/Components/IconButton';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { MemberSelectModal } from '@/Components/Members/MemberSelectModal';
import { NavBar } from '@/Components/NavBar';
import { ImageStrip } from '@/Components/Pictures/ImageStrip';
import { addressOf, type PictureEntry } from '@/Components/Pictures/usePictures';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { TodoFragment } from '@/Data/generated/graphql';
import { deleteAttachment } from '@/Data/recordQueries';
import { withData } from '@/Data/withData';
import { pictureChanges, pictureUploads, storedPictures } from '@/Forms/fields/pictures';
import { changesIn } from '@/Forms/merging';
import { groupedPeople } from '@/Forms/queryOptions';
import { useSubmit } from '@/Forms/useSubmit';
import type { IconName } from '@/Images/icons';
import { employeesGrouped } from '@/Screens/Staff/queries';
import { goBack, paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { formatDate, getDayOfWeek, toDate } from '@/Utilities/dates';
import { showImagePicker } from '@/Utilities/pictures';
import { assignTodo, createTodo, updateTodo } from '../todoQueries';

/**
 * Applies to the photos taken over from a stored to-do as well as to newly picked ones.
 */
const mostPhotos = 3;

/**
 * The fields that are compared between two saves; photos and assignees are sent by other means.
 */
type Written = { text: string; urgent: boolean; dueAt?: Date };

/**
 * The single text goes into both `name` and `desc`. A missing date becomes null rather than
 * undefined, because JSON drops undefined and a cleared date would then never reach the server.
 */
const inputOf = ({ text, urgent, dueAt }: Written) => ({
  name: text,
  desc: text,
  priority: urgent ? ('urgent' as const) : ('normal' as const),
  dueAt: dueAt?.toISOString() ?? null,
});

/** Writes a to-do, changes one's own, and shows one of somebody else. */
export const CreateTodo = withData(
  [employeesGrouped, createTodo, assignTodo, updateTodo, deleteAttachment],
  function CreateTodo({ employeesGrouped: staff, createTodo, assignTodo, updateTodo, route, ...change }) {
    const { bottom } = useSafeAreaInsets();
    const { data, editable = false, clickToggle } = paramsOf<'CreateTodo'>(route);
    // State without a setter keeps the to-do the screen was opened with, so the fields and the
    // title of the button rest on the same record throughout.
    const [todo] = useState<TodoFragment | undefined>(data);
    /** Also of one that was made here, but could not be shared: sent again, it is that one. */
    const [id, setId] = useState(todo?.id);
    const [text, setText] = useState(todo?.desc ?? '');
    // Follows the content between 50 and 220: a text 300 high gets 220 and scrolls, one 20 high
    // gets 50.
    const [height, setHeight] = useState(100);
    const [dueAt, setDueAt] = useState(toDate(todo?.dueAt));
    const [urgent, setUrgent] = useState(todo?.priority === 'urgent');
    // Of five stored images three are shown. `savedPhotos` starts from the same three, so the
    // other two don't pass for removed ones.
    const [photos, setPhotos] = useState<PictureEntry[]>(storedPictures(todo?.images.slice(0, mostPhotos)));
    const [assignees, setAssignees] = useState(todo?.assignments.map(({ employee }) => employee) ?? []);
    const [choosing, setChoosing] = useState(false);
    /** The to-do as the server has it: a second try sends what differs from that. */
    const saved = useRef(todo ? inputOf({ text, urgent, dueAt }) : {});
    // What the server is known to hold, to be compared with `photos` when saving. It's a ref
    // because a change to it needs no new drawing.
    const savedPhotos = useRef<readonly PictureEntry[]>(photos);
    const people = groupedPeople(staff, 'employeesGrouped', 'pyNameOrDepartmentNameCont');

    // `send` may run again after a failure, so each step notes its success before the next one
    // starts.
    const { submit, submitting } = useSubmit({
      check: () => (text ? true : '待办事项内容不能为空'),
      send: async () => {
        const images = pictureUploads(photos);
        const written = inputOf({ text, urgent, dueAt });
        // A local copy, as `setId` doesn't change the `id` this closure sees; the sharing below
        // needs the new id in the same run.
        let sharedId = id;
        if (sharedId) {
          // The author may have changed the rest on another phone.
          const changes = changesIn(saved.current, written);
          // Unlike the other fields, `images` is given each time, and holds just the photos to be
          // uploaded.
          await updateTodo({ variables: { input: { ...changes, images, id: sharedId } } });
          // Photos are deleted one after the other, once the update has gone through.
          for (const photoId of pictureChanges(savedPhotos.current, photos).removed) {
            await change.deleteAttachment({ variables: { input: { id: photoId } } });
            // Struck off right after its own request: if the second of three deletions fails, the
            // next try doesn't ask for the first again.
            savedPhotos.current = savedPhotos.current.filter((photo) => photo.id !== photoId);
          }
        } else {
          const answer = await createTodo({ variables: { input: { ...written, images } } });
          sharedId = answer.createTodo?.todo?.id;
          // An answer without an id is treated as a failure, or the rest would run for a to-do
          // that can't be addressed.
          if (!sharedId) throw new Error('任务没有保存，请重新提交');
          // Set before sharing is tried: if that fails, the next try finds an id and takes the
          // branch that updates.
          setId(sharedId);
        }
        // From here on, a second try compares with this text, priority and date. In the photo step
        // that follows, the spread comes last, so a photo that has an id keeps it. One that was
        // added during the request isn't in `photos` and stays unmarked.
        saved.current = written;
        // The photos are on the server now, whatever becomes of the rest.
        setPhotos((now) => now.map((photo) => (photos.includes(photo) ? { id: 'sent', ...photo } : photo)));
        // Sharing is a request of its own because it needs the id, which a new to-do gets from the
        // first answer. With nobody chosen it is left out.
        if (assignees.length) {
          const employeeIds = assignees.map((employee) => employee.id);
          await assignTodo({ variables: { input: { id: sharedId, employeeIds } } });
        }
      },
      success: todo ? '更新成功' : '创建成功',
      leave: route.key,
      // Only a new one, or new photos, would be there twice.
      doubt: id && !pictureUploads(photos).length ? false : undefined,
    });

    // `people.onOpen` goes first, so the list is on its way when the dialog appears; the dialog
    // uses the same function to retry.
    const chooseStaff = () => {
      Keyboard.dismiss();
      people.onOpen();
      setChoosing(true);
    };
    // Serves both submit and cancel. It leaves `assignees` alone, which is set by the dialog's
    // `onChange`.
    const endChoice = () => {
      setChoosing(false);
      // Or the next one to open the list would find it narrowed.
      people.search();
    };

    // Two different footers: tools and a send button for the form, or one button that ticks the
    // to-do. The tools add the bottom inset to their padding themselves, so an inset of 34 gives
    // 44.
    const foot = editable ? (
      <View style={[styles.tools, { paddingBottom: 10 + bottom }]}>
        <DatePicker title="截止日期" start={dueAt} onOk={setDueAt}>
          {(open) => <Tool icon="calendar" label="截止日期" on={!!dueAt} onPress={open} />}
        </DatePicker>
        <Tool
          icon="alert"
          label="紧急"
          on={urgent}
          onPress={() => {
            Keyboard.dismiss();
            setUrgent(!urgent);
          }}
        />
        <Tool
          icon="photo"
          label="添加图片"
          on={photos.length > 0}
          disabled={photos.length >= mostPhotos}
          onPress={() => {
            Keyboard.dismiss();
            // Works on the newest list, not the one from the time of the tap, since photos can
            // arrive one by one. With two present and two picked, the first makes three and the
            // second is cut off again.
            showImagePicker((photo) => setPhotos((now) => [...now, photo].slice(0, mostPhotos)));
          }}
        />
        <Tool icon="users" label="分享给" on={assignees.length > 0} onPress={chooseStaff} />
        <Button
          title={todo ? '更新' : '创建'}
          busy={submitting}
          onPress={sends(todo ? 'updateTodo' : 'createTodo', () => submit())}
          style={styles.send}
        />
      </View>
    ) : (
      <ScreenFooter>
        <Button
          title={todo?.completedAt ? '取消标记完成' : '标记已完成'}
          onPress={() => {
            // The row in the list does the sending, and reports on it. This screen closes without
            // waiting for the result.
            clickToggle?.(todo);
            goBack();
          }}
          style={!!todo?.completedAt && styles.reopen}
        />
      </ScreenFooter>
    );

    return (
      <View style={styles.page}>
        <NavBar title={editable ? '创建任务' : '任务详情'} />
        <KeyboardScrollView contentContainerStyle={styles.content} foot={foot}>
          <Text style={styles.today}>{`今天${getDayOfWeek()}，${formatDate(new Date(), 'MM月DD日')}`}</Text>
          {assignees.length > 0 && (
            <Text style={styles.people}>{assignees.map(({ name }) => `@${name}`).join('、')}</Text>
          )}
          {editable ? (
            <TextInput
              autoFocus
              multiline
              submitBehavior="blurAndSubmit"
              returnKeyType="done"
              aria-label="写下你的任务"
              placeholder="写下你的任务"
              placeholderTextColor={Colors.label}
              underlineColorAndroid="transparent"
              value={text}
              onChangeText={setText}
              onContentSizeChange={({ nativeEvent }) =>
                setHeight(Math.min(220, Math.max(50, nativeEvent.contentSize.height)))
              }
              style={[styles.text, styles.input, { height }]}
            />
          ) : (
            <Text selectable style={styles.text}>
              {text}
            </Text>
          )}
          {photos.length > 0 && (
            <ImageStrip
              images={photos.map(addressOf)}
              onDelete={
                editable ? (index) => setPhotos(photos.filter((_, place) => place !== index)) : undefined
              }
            />
          )}
          {(dueAt || urgent) && (
            <View style={styles.details}>
              {dueAt && (
                <Detail
                  icon="calendar"
                  text={`截止日期：${formatDate(dueAt, 'YYYY年MM月DD日')}`}
                  clearLabel="清除截止日期"
                  onClear={editable && (() => setDueAt(undefined))}
                />
              )}
              {dueAt && urgent && <View style={styles.line} />}
              {urgent && (
                <Detail
                  icon="alert"
                  text="紧急"
                  color={Shades.urgent}
                  clearLabel="取消紧急"
                  onClear={editable && (() => setUrgent(false))}
                />
              )}
            </View>
          )}
        </KeyboardScrollView>
        {choosing && (
          <MemberSelectModal
            modalVisible
            checkMode
            title="分享给"
            placeholder="输入名字筛选"
            {...people}
            onRetry={people.onOpen}
            checkedMembers={assignees.map((employee) => employee.id)}
            checkedMembersName={assignees.map(({ name }) => name)}
            onChange={(ids, names) =>
              setAssignees(ids.map((each, at) => ({ id: each, name: names[at] ?? '' })))
            }
            onSubmit={endChoice}
            onCancel={endChoice}
          />
        )}
      </View>
    );
  },
);

/**
 * `on` tells whether the value is set, and shows as the colour of the icon; it doesn't block the
 * button.
 */
type ToolProps = { icon: IconName; label: string; on: boolean; disabled?: boolean; onPress: () => void };

const Tool = ({ icon, label, on, disabled, onPress }: ToolProps) => (
  <IconButton
    name={icon}
    label={label}
    color={on ? Colors.primary : Colors.charcoal}
    disabled={disabled}
    onPress={onPress}
    style={styles.tool}
  />
);

/**
 * A line below the text for a value that is set, the date or the urgency.
 */
type DetailProps = {
  icon: IconName;
  text: string;
  color?: string;
  clearLabel: string;
  /**
   * False in the view for reading, where `editable && …` gives false and no clear button is drawn.
   */
  onClear: false | (() => void);
};

/**
 * Icon and text share `color`, while the clear button stays grey so that it isn't taken for part
 * of the value.
 */
const Detail = ({ icon, text, color = Colors.content, clearLabel, onClear }: DetailProps) => (
  <View style={styles.detail}>
    <Icon name={icon} size={20} color={color} />
    <Text style={[styles.detailText, { color }]}>{text}</Text>
    {onClear && (
      <IconButton name="closeDisc" size={18} color={Colors.grey} label={clearLabel} onPress={onClear} />
    )}
  </View>
);

/**
 * Used for border and background alike, so the button that reopens a to-do has no visible edge.
 */
const slate = '#5A5F69';

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.snow },
  content: { flexGrow: 1, padding: 15, gap: 15 },
  today: Texts.label,
  people: { ...Texts.title, lineHeight: 22 },
  text: { ...Texts.large, lineHeight: 24 },
  input: { padding: 0, textAlignVertical: 'top' },
  details: { borderTopWidth: 1, borderBottomWidth: 1, borderColor: Colors.border },
  detail: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 10 },
  detailText: { flex: 1, fontSize: Fonts.size.regular },
  line: { height: 1, backgroundColor: Colors.border },
  tools: {
    padding: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    borderTopWidth: 1,
    borderTopColor: Colors.border,
    backgroundColor: Colors.snow,
  },
  tool: { width: 48, height: 44 },
  send: { marginLeft: 10, minWidth: 90 },
  reopen: { borderColor: slate, backgroundColor: slate },
});
