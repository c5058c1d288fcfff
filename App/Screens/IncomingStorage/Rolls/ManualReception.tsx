/*
 * Lets the user enter rolls one after another without leaving the page. A press on save keeps the
 * quantities as they stand, waits for the proposed vat number, then has the roll checked, made
 * and, if wanted, printed; after that the field is emptied and the next number is proposed. The
 * form is shared by all these steps, and the user may go on typing during them. Much of the order
 * below therefore serves to keep the roll on its way apart from the next one.
 */
import { useEffect, useRef, useState } from 'react';
import type { QuantityUnit, ReceptionItemFragment } from '@/Data/generated/graphql';
import { isOn } from '@/Data/permits';
import { NoAnswer } from '@/Data/RequestError';
import { toldRefusals } from '@/Data/refusals';
import { receptionLengthWeightCoefficientConvertSetting } from '@/Data/settingQueries';
import { useData, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormScreen } from '@/Forms/FormScreen';
import type { Form } from '@/Forms/form';
import { unitOption } from '@/Forms/recordOptions';
import { useFieldValue, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { readLinkedDevice } from '@/Scanning/Devices/linkedDevice';
import { printNewCloth } from '@/Scanning/Printing/print';
import { batchClothDyeVatCheck } from '@/Screens/BatchCloths/queries';
import { useNewRolls } from '@/Screens/BatchCloths/useNewRolls';
import { useUnfinishedRoll } from '@/Screens/BatchCloths/useUnfinishedRoll';
import { goods } from '@/Screens/Products/queries';
import { isOpen, paramsOf } from '@/Store/navigation';
import printSetting from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { getErrorMessage, getErrorMessageCode } from '@/Utilities/errors';
import { noop } from '@/Utilities/noop';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { allocBatchClothToReception } from '../changeQueries';
import { conversionText } from '../lineFields';
import { fetchItemToEnter, fetchNextVatCount } from '../queries';
import { manualReceptionFormDefinition, printMethods, type RollValues } from './rollFields';

type Vat = { productVariantId: string; vatDate: string };

/** Proposes the number that comes next in the dye vat that the form names. */
function useNextVatCount(form: Form<RollValues>, vat: Vat) {
  const { nextVatCount } = useData([fetchNextVatCount], {});
  // The question under way, kept so that saving can wait for it. A ref is enough, as nothing on
  // the screen depends on it.
  const asked = useRef<Promise<void>>(undefined);
  // The last number that came from the server, as text like the field itself, so that taken can
  // tell it from one the user typed.
  const proposed = useRef<string>(undefined);
  const dyeVat = useFieldValue(form, 'dyeVat');

  async function look() {
    const vatNum = form.getFieldValue('dyeVat');
    const before = form.getFieldValue('vatCount');
    // Without a vat there is nothing to number, and the server isn't asked.
    if (!vatNum?.trim()) return;
    // The question goes out trimmed, but the comparison afterwards uses the field as it was, or a
    // trailing blank would make each answer look outdated.
    const answer = await nextVatCount.ask({ ...vat, vatNum: vatNum.trim() });
    const next = answer.nextVatCount?.nextVatCount;
    // The user may have gone on to another vat meanwhile, or know the number better.
    const isWanted = form.getFieldValue('dyeVat') === vatNum && form.getFieldValue('vatCount') === before;
    if (!next || !isWanted) return;
    proposed.current = String(next);
    form.setFieldsValue({ vatCount: proposed.current });
  }
  // A failed question is swallowed here, so settled never rejects and saving goes on with the
  // number in the field.
  const propose = () => {
    asked.current = look().catch(noop);
  };
  // Runs when the page opens and after each change of the vat. The braces around propose matter:
  // an effect must not return a promise.
  useEffect(propose, [dyeVat]);

  return {
    propose,
    /** A colleague was faster. A number that the user has typed is his to change. */
    taken() {
      // If 4 was proposed and 4 still stands there, a new number is fetched. If the user has made
      // it 9, it stays 9.
      if (form.getFieldValue('vatCount') === proposed.current) propose();
    },
    /** Await it before a roll is made: two would get one number. */
    settled: () => asked.current,
  };
}

const quantitiesIn = (form: Form<RollValues>) => ({
  actualValue: form.getFieldValue('actualValue'),
  actualSecondaryValue: form.getFieldValue('actualSecondaryValue'),
});

/** What a roll weighs without its tube, and with it. */
function weightsOf(weight: number, { grossWeightIncrement, netWeightDecrement }: ReceptionItemFragment) {
  // The entered weight lies between the two: at 20 kg with an increment of 0.5 and a decrement of
  // 0.3, gross is 20.5 and net 19.7. A missing value counts as 0.
  return {
    grossWeight: floatNumberToFixed(weight + (grossWeightIncrement ?? 0)),
    netWeight: floatNumberToFixed(weight - (netWeightDecrement ?? 0)),
  };
}

/** Enters the rolls of a reception's line one after the other: each is made and labelled at once. */
export const ManualReception = withData(
  [
    batchClothDyeVatCheck,
    allocBatchClothToReception,
    fetchItemToEnter,
    receptionLengthWeightCoefficientConvertSetting,
  ],
  function ManualReception({
    batchClothDyeVatCheck,
    allocBatchClothToReception,
    receptionItem,
    receptionLengthWeightCoefficientConvertSetting: converts,
    route,
  }) {
    const { dyeVatDate } = paramsOf<'ManualReception'>(route);
    // The line from the server takes precedence; the one handed over with the route fills in while
    // there is none.
    const item = receptionItem.receptionItem ?? paramsOf<'ManualReception'>(route).data;
    const productVariantId = item.productVariant.id;
    /** The length of a roll follows from its weight, and isn't asked. */
    const hasConversionCoefficient = isOn(converts) && !!conversionText(item);
    const dispatch = useAppDispatch();
    const kept = useAppSelector((state) => state.printSetting.payload.printMethod);
    const form = useForm<RollValues>({
      actualUnit: unitOption(item.quantityUnitLabel),
      // Whoever forgets it makes rolls without a vat. What isn't dyed has none: the line names its 坯号 there.
      dyeVat: (goods.includes(item.productVariant.variantCategory) && item.dyeVatNumber) || undefined,
      printMethod: printMethods.find(({ value }) => value === kept),
    });
    const { quantityUnitLabel } = item;
    // Follows the unit of the line if the server names another one than the route did. It hangs on
    // the name alone, so a reload with the same unit doesn't undo what the user has chosen.
    useEffect(
      () => form.setFieldsValue({ actualUnit: unitOption(quantityUnitLabel) }),
      [quantityUnitLabel.name],
    );
    /** How many rolls were made, and how often the field was emptied for the next one. */
    const [madeCount, setMadeCount] = useState(0);
    // The two counts part when the next quantity is typed early: the roll counts as made, but the
    // field isn't emptied.
    const [entered, setEntered] = useState(0);
    const vat = useNextVatCount(form, { productVariantId, vatDate: dyeVatDate });
    const newRolls = useNewRolls({ receptionItemId: item.id });

    // Date, vat and number are joined by dashes: vat V8 and number 3 end in V8-3 behind the date.
    // Without a vat there is no value, and the check for duplicates is skipped.
    const dyeVatOf = ({ dyeVat, vatCount }: RollValues) =>
      dyeVat ? { strict: true, value: [dyeVatDate, dyeVat, vatCount].join('-') } : undefined;

    // Check and send both build the roll here, so newRolls is given the same description each time
    // and can tell whether this roll was sent before.
    const rollOf = (values: RollValues) => ({
      productVariantId,
      actualValue: floatNumberToFixed(values.actualValue),
      actualUnit: values.actualUnit.value as QuantityUnit,
      dyeVat: dyeVatOf(values),
    });

    // Runs before each roll is made. A text or false stops it; otherwise the answer of isMeant
    // decides.
    async function mayBeMade(values: RollValues) {
      const { needCopy, printMethod } = values;
      const roll = rollOf(values);
      newRolls.prepare(roll);
      // Matters only if a label is to be printed on the linked device. An offline printer is
      // noticed before the roll exists, not when its label is due. A device without an address of
      // its own isn't held back.
      if (needCopy.value && printMethod.value === 'local') {
        const { printDevicePrivateIp, printDeviceStatus } = await readLinkedDevice();
        if (printDevicePrivateIp && printDeviceStatus === 'offline') return '设备目前不在线';
      }
      const { dyeVat, actualValue } = roll;
      // Both questions at once: on a bad line each costs a second for each roll.
      const isMeant = newRolls.isMeant(item.productVariant, { value: actualValue, unit: values.actualUnit });
      try {
        // A roll that was sent before isn't asked about again: it may exist already, and its own
        // number would then look taken.
        if (dyeVat && !newRolls.wasSent(roll)) await batchClothDyeVatCheck.ask({ productVariantId, dyeVat });
      } catch (error) {
        // The user has been told of these already, so false stops the roll without a second
        // message.
        if (toldRefusals.includes(getErrorMessageCode(error))) return false;
        // No answer says nothing about the number, so it must not be reported as a duplicate.
        if (error instanceof NoAnswer) return getErrorMessage(error);
        // What remains is taken as a number already in use, so another is proposed before the user
        // tries again.
        vat.taken();
        return '卷号不能重复';
      }
      return isMeant;
    }

    async function make(values: RollValues) {
      const { actualUnit, actualSecondaryUnit, actualSecondaryValue, qcLevel } = values;
      const roll = rollOf(values);
      const quantity = roll.actualValue;
      const secondaryQuantity = floatNumberToFixed(actualSecondaryValue);
      // A second quantity goes along only with a unit and above 0. If it is in kg, the weights
      // come from it: 50 meters with 20 kg get gross and net from the 20.
      const hasSecondary = !!actualSecondaryUnit && secondaryQuantity > 0;
      const batchCloth = {
        quantity,
        quantityUnit: roll.actualUnit,
        dyeVat: roll.dyeVat,
        qcLevelId: qcLevel?.value,
        ...(actualUnit.value === 'kg' && weightsOf(quantity, item)),
        ...(hasSecondary && {
          secondaryQuantity,
          secondaryQuantityUnit: actualSecondaryUnit.value as QuantityUnit,
          ...(actualSecondaryUnit.value === 'kg' && weightsOf(secondaryQuantity, item)),
        }),
      };
      // If newRolls hands over a find, it is wrapped to give the same shape as the mutation, so a
      // roll that is found and one that is newly made are read alike below.
      const made = await newRolls.make(roll, noop, async (find) => {
        const input = { receptionItemId: item.id, batchClothsInfo: [batchCloth] };
        const answer = await allocBatchClothToReception({
          variables: { input },
          ...(find && {
            async find() {
              const found = await find();
              return found && { allocBatchClothToReception: { batchCloths: [found] } };
            },
          }),
        });
        return answer.allocBatchClothToReception.batchCloths?.[0];
      });
      // An answer without a roll must not pass for success, since the callback counts and prints
      // what was made.
      if (!made) throw new Error('服务器没有返回新布匹，请先确认是否已经创建');
      return { made, values };
    }

    const { submit, submitting } = useSubmit({
      form,
      check: mayBeMade,
      send: make,
      success: '手动入仓成功',
      leave: false,
      inRow: true,
      // Without an answer the roll may exist under this number, so the number stays as it is for
      // another try.
      refused(error) {
        // Two phones may have been given one number, and both have found it free.
        if (!(error instanceof NoAnswer)) vat.taken();
        return false;
      },
      // Printing isn't awaited, so a slow printer doesn't hold up the next roll. The print method
      // goes into the store, from where the form takes it when the page is opened again.
      callback({ made, values: { actualValue, needCopy, printMethod } }) {
        setMadeCount((count) => count + 1);
        dispatch(printSetting.printSettingSuccess({ printMethod: printMethod.value }));
        if (needCopy.value) void printNewCloth(made, 'linkedDevice', undefined, needCopy.value);
        // The next quantity may have been typed while this roll was on its way.
        if (form.getFieldValue('actualValue')?.trim() === actualValue) {
          // Only if the sent quantity still stands there: after 25 was sent and 30 typed
          // meanwhile, the 30 stays.
          form.setFieldsValue({ actualValue: undefined, actualSecondaryValue: undefined });
          setEntered((count) => count + 1);
        }
        // The number just used is gone, so the next is asked for after each roll, even if the vat
        // is unchanged.
        vat.propose();
      },
    });
    useUnfinishedRoll(submitting);
    const [isNumbering, setNumbering] = useState(false);
    const save = async () => {
      const pressed = quantitiesIn(form);
      // Keeps the button busy while the number is awaited, a time in which submitting is still
      // false.
      setNumbering(true);
      await vat.settled();
      // The user may have left the page while the number was on its way. Nothing has been sent by
      // then, so he is told that the last roll is missing.
      if (!isOpen(route.key)) return Toast.warn('最后一匹布匹没有创建，请重新录入');
      setNumbering(false);
      // The quantities of the next roll may stand there by now.
      const now = quantitiesIn(form);
      // The quantities of the press go back in just long enough for submit to read them, then the
      // newer ones return. Pressed at 25 with 30 typed since, 25 is sent and 30 remains. No await
      // may come between these lines, and submit has to read the form before it first waits.
      form.setFieldsValue(pressed);
      const sent = submit();
      form.setFieldsValue(now);
      await sent;
    };

    const Fields = createFormElement(form, manualReceptionFormDefinition);
    return (
      <FormScreen
        title={madeCount ? `手动入仓 (${madeCount} 匹)` : '手动入仓'}
        action="保存"
        submit={save}
        submitting={submitting || isNumbering}
        busyTitle="保存中..."
        inHeader
      >
        <Fields item={item} hasConversionCoefficient={hasConversionCoefficient} entered={entered} />
      </FormScreen>
    );
  },
);
