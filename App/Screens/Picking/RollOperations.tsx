/*
 * Shows a dialog in which a typed quantity corrects, divides or cuts one roll. save checks the
 * input, closes the dialog and leaves the rest to workOnce, which goes on after the dialog is
 * gone. From there work calls update or divide and has the screen load anew through changed; a
 * divided piece is then picked, one from cutting is not. save and workOnce share the set of rolls
 * under way, which keeps a second operation off a roll until its first has ended.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { InputModal } from '@/Components/Inputs/InputModal';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { untilAnswered } from '@/Data/connection/untilAnswered';
import { tellFailure } from '@/Data/refusals';
import { surely } from '@/Data/surely';
import { props, withData } from '@/Data/withData';
import type { Codes } from '@/Scanning/Codes/useCodes';
import { useGunInField } from '@/Scanning/Gun/useGunInField';
import { PrintChoices } from '@/Scanning/Printing/PrintChoices';
import { printNewCloth } from '@/Scanning/Printing/print';
import { divideBatchCloth, updateBatchCloth } from '@/Screens/BatchCloths/changeQueries';
import { fetchPartsOfCloth, ownPiece } from '@/Screens/ClothProcessing/queries';
import printSetting, { choiceOf } from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Metrics, Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { farCorrection } from '@/Utilities/farCorrection';
import { figure, unitFor } from '@/Utilities/figure';
import { type Label } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { divideOperate, pickingOperateForBatchPicking } from '@/Utilities/optionConstants';
import { overDeducted } from '@/Utilities/overDeducted';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { showWork } from '@/Utilities/working';
import type { Target } from './pickingKinds';

export type RollAtWork = Target & {
  id: string;
  unifieldLabelValue: number;
  unifieldLabelUnitLabel: Label | null;
  /** Just picked, for its true quantity to be typed in. */
  isNew?: boolean;
};

type Operation = (typeof pickingOperateForBatchPicking)[number]['value'];

/** What can be done. The last choice is remembered for each. */
const choices = { pickingOperate: pickingOperateForBatchPicking, divideOperate };

type Props = {
  /** The dialog is open while there is one. */
  roll: RollAtWork | undefined;
  onClose: () => void;
  /** The gun goes on while a quantity is typed. */
  codes: Codes;
  /**
   * Names the list of operations and also the place in the print settings where the last choice is
   * kept.
   */
  choice?: keyof typeof choices;
  /** Of samples nothing more is cut off. */
  isSample?: boolean;
  /** The only operation, where nothing else is done to rolls. */
  only?: Operation;
  /** Tells where what is cut off is to lie; throws where there is no place. Without it, beside the roll. */
  position?: () => string;
  /** Loads anew what the screen shows. */
  changed: (roll: Target) => unknown;
  /** The piece that was split off is picked, too. */
  pick: (piece: Target) => Promise<unknown>;
};

/** Of a divided roll the typed quantity is the new piece; of one that is cut, it is what stays. */
const splitOff = (operation: Operation, quantity: number, typed: number) =>
  floatNumberToFixed(operation === 'cutting' ? quantity - typed : typed);

/**
 * Gives the first mistake as a message, or undefined. It is used twice: in save on the quantity
 * that the screen shows, and in divide on the one just fetched.
 */
function mistakeIn(operation: Operation | undefined, quantity: number, typed: number) {
  if (!operation) return '请选择操作类型';
  // Put as a negation so that NaN is refused, too; a test for typed <= 0 would let it through.
  if (!(typed > 0)) return '请输入数量';
  // A split has to leave something on both sides: of 50, 49 can be typed but 50 can't. A
  // correction has no upper limit here.
  const isWhole = operation !== 'updating' && floatNumberToFixed(quantity - typed) <= 0;
  return isWhole ? '数量不可大于原布匹数量' : undefined;
}

/** Divides, cuts or corrects a roll on its line. */
export const RollOperations = withData(
  [updateBatchCloth, divideBatchCloth, fetchPartsOfCloth, props<Props>()],
  function RollOperations({
    updateBatchCloth,
    divideBatchCloth,
    partsOfCloth,
    roll,
    onClose,
    choice = 'pickingOperate',
    ...given
  }) {
    const dispatch = useAppDispatch();
    const stored = useAppSelector((state) => state.printSetting.payload[choice]);
    const [quantity, setQuantity] = useState('');
    const field = useGunInField(given.codes, quantity, setQuantity);
    const [needsLabel, setNeedsLabel] = useState(false);
    // Filtered before the stored choice is looked up: if that was cutting and the roll is a
    // sample, nothing is chosen and save asks for an operation.
    const operations = choices[choice].filter(({ value }) => !(given.isSample && value === 'cutting'));
    // A fixed operation goes before the stored one. It has to be in the list that choice names, or
    // nothing is found.
    const chosen = operations.find(({ value }) => value === (given.only ?? stored?.value));

    // Empties the field so that the next roll doesn't open with the last quantity.
    const close = useNewest(() => {
      setQuantity('');
      onClose();
    });

    // The correction counts as done when the roll, asked for anew, holds exactly the value that
    // was sent.
    async function update({ id }: RollAtWork, unifieldLabelValue: number) {
      await surely(updateBatchCloth, { input: { id, unifieldLabelValue } }, async () => {
        const { batchCloth } = await partsOfCloth.ask({ id });
        return batchCloth?.unifieldLabelValue === unifieldLabelValue;
      });
    }

    /** Gives the piece that was split off. */
    async function divide({ id }: RollAtWork, operation: Operation, typed: number) {
      // A tile may show what the roll held before the last correction.
      const { batchCloth: now } = await untilAnswered(() => partsOfCloth.ask({ id }));
      // This and the checks below come before the change is sent, so a throw here leaves the roll
      // as it was. workOnce catches it and tells the reason.
      if (!now) throw new Error('找不到该布匹，可能已被删除');
      if (now.allocStatus !== 'picked') throw new Error('该布匹已被取消配货');
      const mistake = mistakeIn(operation, now.unifieldLabelValue, typed);
      if (mistake) throw new Error(mistake);
      // The change wants the size of the piece, whichever part was typed. With 50 on the roll and
      // 20 typed, dividing gives a piece of 20 and leaves 30; cutting gives a piece of 30 and
      // leaves 20.
      const divided = splitOff(operation, now.unifieldLabelValue, typed);
      const left = floatNumberToFixed(now.unifieldLabelValue - divided);
      // Tests the roll as it would be after the split, with the remaining quantity in place of the
      // present one.
      const refusal = overDeducted({ ...now, unifieldLabelValue: left }, unitFor(now, 'unifieldLabelValue'));
      if (refusal) throw new Error(refusal);
      // position may throw where there is no place, and is called while nothing has been sent yet.
      const input = { id, stockPositionId: given.position?.(), divide: divided, sample: false };
      // Noted before the change, so that ownPiece can tell the new piece from earlier ones, say
      // from another piece of 20.
      const known = now.dividedTo.map((piece) => piece.id);
      const answer = await surely(divideBatchCloth, { input }, async () => {
        const parts = await partsOfCloth.ask({ id });
        const piece = ownPiece(parts, divided, known);
        return piece && { divideBatchCloth: { batchCloths: [parts.batchCloth!, piece] } };
      });
      // The roll itself comes first and the piece second; the answer that is rebuilt above keeps
      // to the same order. There may be no piece, which work checks before it picks one.
      return answer.divideBatchCloth.batchCloths[1];
    }

    async function work(operation: Operation, on: RollAtWork, typed: number) {
      if (operation === 'updating') {
        await update(on, typed);
        // Not awaited, so the message of success doesn't wait for the screen to load.
        void given.changed(on);
        Toast.success('更新成功');
        // Comes after the update, so a refused correction prints no label.
        if (on.isNew && needsLabel) void printNewCloth(on, 'linkedDevice', `${on.code} 已更新，不干胶未打印`);
        return;
      }
      const piece = await divide(on, operation, typed);
      void given.changed(on);
      if (operation === 'dividing') {
        if (!piece) throw new Error('服务器没有返回分出的布匹，请先确认是否已经分匹');
        // The piece goes to the line of the roll it came from. It is awaited, so that success is
        // told only afterwards and a failure reaches workOnce.
        await given.pick({ code: piece.code, lineId: on.lineId });
      }
      Toast.success(given.only === 'dividing' ? '分匹成功' : '操作成功');
    }

    /** Rolls that wait for a slow server: who saw no change and asked again would cut twice. */
    const underWay = useRef(new Set<string>());
    // The id is entered before anything is awaited and taken out when the work has ended. The
    // catch turns a failure into a message, so the lines after it run in both cases.
    async function workOnce(operation: Operation, on: RollAtWork, typed: number) {
      underWay.current.add(on.id);
      const end = showWork('处理中...');
      await work(operation, on, typed).catch((error) => {
        // A failure can also come after the split, when the piece couldn't be picked, so the
        // screen has to load anew here as well.
        void given.changed(on);
        tellFailure(error);
      });
      end();
      underWay.current.delete(on.id);
    }

    const save = async () => {
      // A new roll can only be corrected, whatever choice is stored.
      const operation = roll?.isNew ? 'updating' : chosen?.value;
      const typed = floatNumberToFixed(quantity);
      // A missing operation is refused here, so it is sure to be there further down.
      const mistake = mistakeIn(operation, roll!.unifieldLabelValue, typed);
      if (mistake) return Toast.short(mistake);
      // Goes by the roll's id: other rolls can be worked on meanwhile.
      if (underWay.current.has(roll!.id)) return Toast.short('该布匹的上次操作尚未完成，请稍候');
      // Only corrections are asked about. Whoever declines finds the dialog still open with the
      // quantity in it.
      const question = operation === 'updating' && farCorrection(roll!, typed);
      if (question && !(await dialog.confirm(question))) return;
      // Closing first does no harm to the work: the roll and the typed number are already held by
      // this call, though the field is emptied and the parent is told to close.
      close();
      void workOnce(operation!, roll!, typed);
    };

    // The field is keyed by the roll's id, so another roll gets a fresh one that takes the focus
    // again. A new roll is offered a label in place of the operations, and where only one
    // operation is given, there is no choice to show.
    return (
      <InputModal
        visible={!!roll}
        title={`${(given.only && chosen?.label.trim()) || '操作'}数量`}
        width={Metrics.screenWidth - 60}
        needKeyboardAware
        onSave={save}
        onClose={close}
      >
        <Text style={styles.roll}>
          {roll?.code}，现有 {roll && figure(roll, 'unifieldLabelValue')}
        </Text>
        <TextInputField
          {...field}
          key={roll?.id}
          autoFocus
          label="数量"
          unit={roll && unitFor(roll, 'unifieldLabelValue')}
          placeholder="请输入数量"
          keyboardType="numeric"
        />
        {roll?.isNew ? (
          <>
            <ToggleField label="是否补打不干胶" checked={needsLabel} onChange={setNeedsLabel} />
            {needsLabel && <PrintChoices />}
          </>
        ) : (
          !given.only && (
            <OptionButtonsField
              title="操作类型"
              data={operations}
              value={chosen}
              onChange={(chosen) => dispatch(printSetting.printSettingSuccess(choiceOf(choice, chosen)))}
            />
          )
        )}
      </InputModal>
    );
  },
);

const styles = StyleSheet.create({
  roll: { ...Texts.quiet, paddingHorizontal: 20, paddingVertical: 10 },
});
