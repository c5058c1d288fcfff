/*
 * The first of two steps: it settles which check of which position is counted, then opens
 * 'incoming' with both ids. A route with a stockCheckId shows that check and can discard it.
 * Without one, a position is scanned, typed or picked, and submitting the form begins a check
 * there. What was begun is remembered per position, and the server is asked for the newest open
 * check before another is made, so that coming back or meeting a colleague doesn't silently lead
 * to a second one.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { LabelledRow } from '@/Components/Display/RecordCard';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { MissingRecord } from '@/Components/MissingRecord';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import type { BegunStockCheckQuery } from '@/Data/generated/graphql';
import { useData, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { namedOption } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { codeKinds } from '@/Scanning/Codes/codeKinds';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { useCodes } from '@/Scanning/Codes/useCodes';
import type { Screen } from '@/Store/nav';
import { currentRoute, navigate, paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { formatTime } from '@/Utilities/dates';
import { dialog } from '@/Utilities/dialog';
import { useNewest } from '@/Utilities/useNewest';
import {
  createStockCheck,
  deleteStockCheck,
  fetchBegunStockCheck,
  fetchStockCheckSimple,
  fetchStockPositionWithBatchCloths,
} from '../stockCheckQueries';

/** Where something is to be counted. A check that was begun is taken up again, or discarded. */
export const StockCheckPositionStep = ({ route }: Screen) =>
  route.params?.stockCheckId ? <BegunStockCheck /> : <NewStockCheck />;

type Place = { id: string; name: string; count: number };

const PositionCard = ({ place: { id, name, count } }: { place: Place }) => (
  <Card style={styles.card}>
    <LabelledRow label="仓位名称：">{name}</LabelledRow>
    <LabelledRow label="仓位编号：">{id}</LabelledRow>
    <LabelledRow label="仓位布匹数：">{count}</LabelledRow>
  </Card>
);

const BegunStockCheck = withData(
  [fetchStockCheckSimple, deleteStockCheck],
  function BegunStockCheck({ stockCheckSimple: query, deleteStockCheck, route }) {
    const { stockCheckId, stockPositionId } = paramsOf<'index'>(route);
    // Discarding is a submit of its own: `check` may ask first, `send` deletes, and `leave` names
    // this route.
    const { submit: discard } = useSubmit({
      // One touch beside the arrow would throw away what several have counted for hours.
      check: async () => {
        // Asked anew, since others may have counted since the screen was opened.
        const checkedCount = (await query.ask()).stockCheck?.checkedCount ?? 0;
        const message = `已盘点 ${checkedCount} 匹，重置后需要重新盘点。`;
        // With 12 rolls counted the user must confirm; with 0 nothing is lost and the deletion
        // goes ahead without a question.
        return checkedCount ? { title: '重置盘点', message, confirm: '确认重置', danger: true } : true;
      },
      send: () =>
        deleteStockCheck({
          variables: { input: { id: stockCheckId } },
          // True once the check is gone, which shows that a deletion went through even if its
          // answer was lost.
          find: async () => !(await query.ask()).stockCheck,
        }),
      success: '重置成功',
      busy: '正在重置...',
      leave: route.key,
    });
    const { stockCheck } = query;
    // The position id from the route stands in while the query has no position to give.
    const { id = stockPositionId, name = '' } = stockCheck?.stockPosition ?? {};
    // Only null, a check that wasn't found, disables the button. While the answer is outstanding
    // stockCheck is undefined, and the ids from the route are enough to go on.
    return (
      <View style={FormScreenStyles.container}>
        <ScanNavBar
          codes={{ active: false }}
          title="选择仓位"
          link={{ title: '重置', onPress: sendsHere(discard) }}
        />
        <View style={[FormScreenStyles.container, styles.body]}>
          <FormProgressBar total={2} current={1} />
          {stockCheck ? (
            <PositionCard place={{ id, name, count: stockCheck.inStoreCount }} />
          ) : (
            <MissingRecord query={query} />
          )}
        </View>
        <ScreenFooter>
          <Button
            title="下一步"
            disabled={stockCheck === null}
            onPress={() => navigate('incoming', { uuid: id, stockCheckId })}
          />
        </ScreenFooter>
      </View>
    );
  },
);

type Values = { checkerIds?: Choice[]; checkAt: Date };

const stockCheckFormDefinition = defineForm<Values>()({
  fields: [
    { name: 'checkerIds', label: '盘仓人', type: 'people' },
    { name: 'checkAt', label: '盘点时间', type: 'date' },
  ],
});

/**
 * Turns the form's values into what the server takes: an ISO time and the bare ids of the
 * checkers. No checkers become an empty list.
 */
const inputOf = ({ checkerIds = [], checkAt }: Values) => ({
  checkAt: checkAt.toISOString(),
  checkerIds: checkerIds.map(({ value }) => value),
});
/**
 * Compares what would be sent, so a different label on the same person doesn't count as a change.
 * Order does: checkers 1, 2 and 2, 1 are not the same.
 */
const isSame = (one: Values, other: Values) =>
  JSON.stringify(inputOf(one)) === JSON.stringify(inputOf(other));

/** The position whose code was read last, or nothing when there is none. */
function usePosition() {
  const { stockPosition } = useData([fetchStockPositionWithBatchCloths], {});
  const [place, setPlace] = useState<Place>();
  const codes = useCodes(
    {
      position: {
        find: async (id) => ({ found: (await stockPosition.ask({ id })).stockPosition }),
        take({ found }) {
          // An unknown code clears the earlier place as well. Otherwise the form could be sent for
          // a position other than the one just read.
          setPlace(found ? { ...found, count: found.batchCloths.pageInfo.totalCount } : undefined);
          codes.openCamera(false);
          // Thrown last, because the place must be cleared and the camera closed in this case too.
          if (!found) throw new Error(codeKinds.position.missing);
        },
      },
    },
    { single: true },
  );
  return { codes, place };
}

type Begun = NonNullable<BegunStockCheckQuery['stockChecks']['nodes'][number]>;

/** Of two who count one position apart, each would miss what the other has found. */
async function mayBeginBeside({ checkers, createdAt, checkedCount }: Begun, join: () => unknown) {
  const names = checkers.map(({ name }) => name).join('、');
  // The dialog has three outcomes: 'apart' lets a new check be made, 'together' takes up the
  // existing one, and closing it without an answer stops the submit.
  const choice = await dialog.choose({
    title: '该仓位还有未提交的盘点',
    message: `${names} ${formatTime(createdAt)} 开始，已盘点 ${checkedCount} 匹。分开盘点，各自都会缺少对方盘到的布匹。`,
    answers: [
      ['另建盘点', 'apart'],
      ['一起盘点', 'together'],
    ],
  });
  // Joining comes before the return: `send` runs next and must find the joined check in the map,
  // or it would create another.
  if (choice === 'together') join();
  return !!choice;
}

const NewStockCheck = withData(
  [createStockCheck, deleteStockCheck, fetchBegunStockCheck, fetchCurrentStaffSimple],
  function NewStockCheck({ createStockCheck, deleteStockCheck, begunStockCheck, currentStaffSimple, route }) {
    const { codes, place } = usePosition();
    const form = useForm<Values>({ checkAt: new Date() });
    const { viewer } = currentStaffSimple;
    // The viewer is the default checker, set once known and only if nobody is chosen yet, so a
    // choice already made stays.
    useEffect(() => {
      if (viewer && !form.getFieldValue('checkerIds'))
        form.setFieldsValue({ checkerIds: [namedOption(viewer)] });
    }, [viewer]);

    /** The check of each position, as it was begun: who comes back from counting goes on with the same one. */
    const [begun] = useState(() => new Map<string, { id: string; values: Values }>());
    // Submitting waits for answers in between, and the place can change meanwhile. This reads the
    // current one, not that of the render in which the button was touched.
    const placeNow = useNewest(() => place);

    const { submit, submitting } = useSubmit({
      form,
      check: async (values) => {
        // A code still being looked up may set another place, so this wait has to come before the
        // place is read.
        await codes.settled();
        const placeId = placeNow()?.id;
        if (!placeId) return false;
        const known = begun.get(placeId);
        // Coming back with unchanged values needs no question; `send` finds out whether the check
        // still exists.
        if (known && isSame(known.values, values)) return true;
        const newest = await newestAt(placeId);
        // Nothing was begun here from this screen. If the server has no open check either, a new
        // one can be made; otherwise the user decides whether to join it.
        if (!known)
          return !newest || mayBeginBeside(newest, () => begun.set(placeId, { id: newest.id, values }));
        // The values were changed since the check was begun. If that check is no longer the newest
        // or has counted nothing, `send` can make a new one. With 5 rolls counted, the user is
        // told that the original values stay.
        if (newest?.id !== known.id || !newest.checkedCount) return true;
        return {
          title: '盘点已经开始',
          message: `已盘点 ${newest.checkedCount} 匹，盘仓人和盘点时间不能再修改。`,
          confirm: '按原信息继续',
        };
      },
      send: async (values) => {
        // `check` has refused a submit without a place, which is what the `!` relies on.
        const placeId = placeNow()!.id;
        const known = begun.get(placeId);
        // A colleague may have discarded it meanwhile.
        const newest = known && (await newestAt(placeId));
        if (known && newest?.id === known.id) {
          const { id } = known;
          // The begun check is kept if the values are the same or rolls are counted. The form then
          // goes back to the values it was begun with, so that it shows what really applies.
          if (isSame(known.values, values) || newest.checkedCount) {
            form.setFieldsValue(known.values);
            return { placeId, id };
          }
          // Nothing changes a check that was begun; as long as it has counted nothing, a new one can take its place.
          await deleteStockCheck({ variables: { input: { id } } });
          // Forgotten before the new one is created: if that fails, the map doesn't keep the id of
          // a deleted check.
          begun.delete(placeId);
        }
        const input = { stockPositionId: placeId, ...inputOf(values) };
        // `find` looks for the check on the server, so that a lost answer doesn't lead to a second
        // one.
        const answer = await createStockCheck({ variables: { input }, find: () => justBegun(placeId) });
        const id = answer.createStockCheck.stockCheck?.id;
        if (!id) throw new Error('服务器没有返回盘点单，请先到盘点列表确认，再重新提交');
        // Kept together with its values, so that a later submit for this position can tell whether
        // they were changed.
        begun.set(placeId, { id, values });
        return { placeId, id };
      },
      leave({ placeId, id }) {
        // The answer may come when the user has gone elsewhere; the list has the check.
        if (currentRoute()?.key === route.key) {
          navigate('incoming', { uuid: placeId, stockCheckId: id });
        }
      },
    });

    // Relies on the query returning the newest check first. It asks the server on each call, since
    // colleagues begin and discard checks too.
    const newestAt = async (stockPositionId: string) =>
      (await begunStockCheck.ask({ stockPositionId })).stockChecks.nodes[0];

    /** The check whose answer was lost: the newest one there, if nothing is counted yet. */
    const justBegun = async (stockPositionId: string) => {
      const newest = await newestAt(stockPositionId);
      // Has the shape of the mutation's own answer, because `send` reads the id from either in the
      // same way. A check with counted rolls isn't taken for the one just begun.
      return newest && !newest.checkedCount
        ? { createStockCheck: { stockCheck: { id: newest.id }, error: null } }
        : undefined;
    };

    const Fields = createFormElement(form, stockCheckFormDefinition);
    return (
      <View style={FormScreenStyles.container}>
        <ScanNavBar codes={codes} title="选择仓位" />
        <KeyboardScrollView contentContainerStyle={styles.body}>
          <FormProgressBar total={2} current={1} />
          <ScanInput codes={codes} placeholder="使用码枪或手动输入仓库码">
            {!codes.cameraOpen && (
              <TextButton
                title="选择仓位"
                onPress={() =>
                  navigate('SelectStockPosition', {
                    // A position picked from the list goes through the same reading as a scanned
                    // code, so usePosition has only one way to set the place.
                    selectPosition: (chosen: { stock_position: string }) => codes.read(chosen.stock_position),
                  })
                }
              />
            )}
          </ScanInput>
          {place && <PositionCard place={place} />}
          <View style={styles.fields}>
            <Fields />
          </View>
        </KeyboardScrollView>
        <ScreenFooter>
          <Button title="下一步" disabled={!place} busy={submitting} onPress={sendsHere(submit)} />
        </ScreenFooter>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  body: { flexGrow: 1, paddingVertical: 10 },
  card: { marginTop: 10, marginHorizontal: 10, paddingTop: 7 },
  fields: { marginTop: 10 },
});
