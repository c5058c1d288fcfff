/*
 * Shows a roll with a form for the quantity to split off, and for a sample also the position it
 * goes to. The roll is kept in state, so the summary, the unit and the check follow what the
 * server last said of it. On confirming, check looks at what would remain, takes compares the roll
 * with its present state, and send divides it. The result page then replaces this one and receives
 * the resulting rolls.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { props, withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useFieldValue, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { PositionField, positionCode } from '@/Scanning/Codes/PositionField';
import { divideBatchCloth } from '@/Screens/BatchCloths/changeQueries';
import { paramsOf, replace } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { overDeducted } from '@/Utilities/overDeducted';
import { fetchPartsOfCloth, ownPiece } from '../queries';
import { type DividedRoll, RollSummary } from '../RollSummary';

/**
 * The position is asked for only when a sample is cut.
 */
type Values = { divide: string; position?: string };

const divideFields = defineForm<Values>()({
  composeGpl: [props<{ roll: DividedRoll; sample: boolean }>()],
  fields: [
    {
      name: 'divide',
      label: '分离数量',
      placeholder: '请输入要分离的数量',
      required: true,
      type: 'number',
      unit: ({ getProps }) => typeToLabel(getProps('roll').unifieldLabelUnitLabel),
    },
    {
      name: 'position',
      label: '入仓位置',
      placeholder: '请输入入仓位置或扫码输入',
      required: true,
      showIf: ({ getProps }) => getProps('sample'),
      normalize: positionCode,
      render: ({ input }) => <PositionField {...input} byHand="手动选择仓位" />,
    },
  ],
});

export type RollToDivide = DividedRoll & { stockPosition?: { id: string } | null };

/** Splits a quantity off a roll, as a roll of its own or as a sample. */
export const DivideClothDivide = withData(
  [divideBatchCloth, fetchPartsOfCloth],
  function DivideClothDivide({ divideBatchCloth, partsOfCloth, route }) {
    const { data: opened, sample = false, routeKey } = paramsOf<'DivideClothDivide'>(route);
    // Starts as the roll that was handed over; takes and reload put a fresher one in its place.
    const [roll, setRoll] = useState<DividedRoll>(opened);
    // The field begins with the roll's own position, if it has one.
    const form = useForm<Values>({ position: opened.stockPosition?.id });
    const work = sample ? '剪样' : '分匹';

    const sending = useSubmit({
      form,
      // What remains must cover what was deducted: with 10 deducted from a roll of 50, splitting
      // off 45 leaves 5 and is refused, while 40 leaves 10 and passes.
      check: ({ divide }) => {
        const left = floatNumberToFixed(roll.unifieldLabelValue - Number(divide));
        // What is no part of it at all is refused by the server.
        if (left <= 0) return undefined;
        const unit = typeToLabel(roll.unifieldLabelUnitLabel);
        const message = overDeducted({ ...roll, unifieldLabelValue: left }, unit);
        return message && { at: 'divide', message };
      },
      // Fetches the roll as it is now and sets the quantity left beside the one the user has seen.
      // If the roll is no longer found, there is nothing to compare and the list is empty.
      takes: async ({ divide }) => {
        const { batchCloth: now } = await partsOfCloth.ask({ id: roll.id });
        if (!now) return [];
        // Who wouldn't go on sees how much a colleague has left of it.
        setRoll(now);
        const [name, unit] = [`布匹 ${roll.code} `, roll.unifieldLabelUnitLabel];
        const { unifieldLabelValue: left } = now;
        // Picked or held meanwhile: its customer would get less.
        const isTaken = now.allocStatus !== roll.allocStatus && now.allocStatus !== 'pickable';
        // There is news only if the allocation has changed since the roll was shown and is no
        // longer pickable. The roll's status is named, or a general wording if it has none.
        const news = isTaken ? `您填写时，布匹 ${roll.code} ${now.status ?? '已被占用'}` : undefined;
        // setRoll changes nothing in the running call, so roll still holds what the user saw, such
        // as 50 when 40 are left.
        const seen = roll.unifieldLabelValue;
        return [{ id: roll.id, name, left, by: divide, unit, seen, isFirm: true, news }];
      },
      // Without a position in the values, the piece takes that of the roll it came from.
      send: ({ divide, position = opened.stockPosition?.id }) => {
        const input = { id: roll.id, divide: floatNumberToFixed(divide), sample, stockPositionId: position };
        const find = async () => {
          const parts = await partsOfCloth.ask({ id: roll.id });
          const left = parts.batchCloth;
          // An unchanged quantity means that nothing has been split off.
          if (!left || left.unifieldLabelValue === roll.unifieldLabelValue) return undefined;
          // A colleague's cut would lower the quantity too, so a piece of the size asked for must
          // be found as well. The result has the shape of the mutation's answer, because leave
          // reads batchCloths from it.
          const cut = ownPiece(parts, input.divide);
          return cut && { divideBatchCloth: { batchCloths: [left, cut] } };
        };
        return divideBatchCloth({ variables: { input }, find });
      },
      success: `${work}成功`,
      // What is left of the roll tells whether it has been divided after all.
      reload: async () => setRoll((await partsOfCloth.ask({ id: roll.id })).batchCloth ?? roll),
      // Who goes back from the labels must not come upon the same quantity, ready to be cut off again.
      leave: ({ divideBatchCloth: { batchCloths: data } }) =>
        replace(route.key, 'DivideClothResult', { data, sample, isFromSelection: !!routeKey }),
    });

    const [typed, position] = [useFieldValue(form, 'divide'), useFieldValue(form, 'position')];
    // The button rests until a quantity is there, and for a sample a position too.
    const isReady = !!typed && (!sample || !!position);
    return (
      <FormScreen
        title={work}
        action="确认"
        fields={divideFields}
        host={{ roll, sample }}
        resting={!isReady}
        inHeader
        {...sending}
      >
        <View style={styles.summary}>
          <RollSummary roll={roll} />
        </View>
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({
  summary: { marginBottom: 10, padding: 15, backgroundColor: Colors.snow },
});
