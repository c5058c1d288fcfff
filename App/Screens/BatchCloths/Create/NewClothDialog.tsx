/*
 * Makes rolls one after the other: a button checks the form, and a dialog takes the length, a
 * second quantity, a note and the choice of printer. Each press gathers what was typed into a
 * `Roll`, which is checked, sent, listed and printed without the inputs being read again, so
 * typing can go on meanwhile. The list of made rolls and the main unit belong to the caller, who
 * is told of each change through callbacks. The vat number is shared with the form and moves on
 * after a roll is made.
 */
import { type ComponentRef, useRef, useState } from 'react';
import { ScrollView, Text, TextInput, View } from 'react-native';
import { Button } from '@/Components/Button';
import { FieldLabel } from '@/Components/Inputs/FieldLabel';
import { useArriving } from '@/Data/connection/arriving';
import {
  fetchQuantityLengthUnitTypes,
  fetchQuantityUnitTypes,
  fetchQuantityWeightUnitTypes,
} from '@/Data/enumQueries';
import type { GramWeightUnit, QuantityUnit, WidthUnit } from '@/Data/generated/graphql';
import { NoAnswer } from '@/Data/RequestError';
import { props, withData } from '@/Data/withData';
import type { Form } from '@/Forms/form';
import { enumOptions } from '@/Forms/recordOptions';
import { useFieldValue } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { PrintChoices } from '@/Scanning/Printing/PrintChoices';
import { printNewCloth } from '@/Scanning/Printing/print';
import { Colors, Metrics, Shades } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { useNewRolls } from '../useNewRolls';
import { useUnfinishedRoll } from '../useUnfinishedRoll';
import { CreateBatchClothStyles as styles } from './CreateBatchClothStyles';
import { type CreatedCloth, labelTexts, totalOf } from './CreatedClothPanel';
import { type BatchClothValues, variantOf } from './createBatchClothFields';
import { FieldEditorModal } from './FieldEditorModal';
import { UnsureRoll } from './UnsureRoll';
import { type useVatNumbers, vatOf } from './useVatNumbers';
import { type Unit, ValueWithUnitField } from './ValueWithUnitField';

type Props = {
  form: Form<BatchClothValues>;
  vat: ReturnType<typeof useVatNumbers>;
  sample: boolean;
  /**
   * All of one variant, the newest last.
   */
  currentCloths: readonly CreatedCloth[];
  unit?: Unit;
  onUnit: (unit: Unit | undefined) => void;
  /** Rolls of another variant begin a new list. */
  onOtherVariant: () => void;
  onCreated: (cloth: CreatedCloth) => void;
  onLabel: (id: string, label: CreatedCloth['label']) => void;
  /** Of a roll whose making had no answer, until it is known whether it is there. */
  unsure?: string;
  /**
   * Called with the quantity as text while the answer is in doubt, and with undefined once the
   * attempt has ended.
   */
  onUnsure: (length: string | undefined) => void;
};

/** What a press on one of the buttons sends: whatever is typed meanwhile belongs to the next roll. */
type Roll = {
  printer: Parameters<typeof printNewCloth>[1];
  values: Partial<BatchClothValues>;
  length: string;
  unit?: Unit;
  secondaryLength: string;
  secondaryUnit?: Unit;
  note?: string;
  /** The number in the vat is this roll's alone. */
  isNumbered: boolean;
};

const isQuantity = (text: string) => floatNumberToFixed(text) > 0;

/**
 * Gives the first mistake as a text to show, or undefined if there is none. A length of '0' stops
 * at the first line; '12' with nothing typed as second quantity passes without its unit being
 * looked at.
 */
function mistakeIn({ length, secondaryLength, secondaryUnit }: Roll) {
  if (!isQuantity(length)) return '请输入长度';
  if (!secondaryLength) return undefined;
  if (!isQuantity(secondaryLength)) return '副单位数量必须大于 0';
  return secondaryUnit ? undefined : '请选择副单位';
}

/**
 * Builds the request from the roll alone, so the check and the sending describe the same thing
 * whatever is typed in between. An empty position, width or weight goes out as null, while the
 * fields of the second quantity are left out if nothing was typed. `strict` is added only if the
 * vat number is this roll's alone.
 */
function inputOf({ values, length, unit, secondaryLength, secondaryUnit, note, isNumbered }: Roll) {
  // One of the two variants has to be there, as the assertion below says; `press` validates the
  // form before a roll gets here.
  const { specification, productVariant, stock_position, dyeVat, vatCode, width, gramWeight } = values;
  return {
    manual: true,
    productVariantId: (specification ?? productVariant)!.value,
    actualValue: floatNumberToFixed(length),
    actualUnit: unit?.value as QuantityUnit | undefined,
    ...(secondaryLength && {
      actualSecondaryValue: floatNumberToFixed(secondaryLength),
      actualSecondaryUnit: secondaryUnit?.value as QuantityUnit | undefined,
    }),
    stockPositionId: stock_position || null,
    dyeVat: { value: dyeVat ?? '', ...(isNumbered && { strict: true }) },
    batchNumber: vatCode,
    note,
    width: width?.inputValue || null,
    widthUnit: width?.unit?.value as WidthUnit | undefined,
    gramWeight: gramWeight?.inputValue || null,
    gramWeightUnit: gramWeight?.unit?.value as GramWeightUnit | undefined,
  };
}

/** "开始创建", and the dialog in which a roll takes one number and one press. */
export const NewClothDialog = withData(
  [fetchQuantityUnitTypes, fetchQuantityLengthUnitTypes, fetchQuantityWeightUnitTypes, props<Props>()],
  function NewClothDialog(given) {
    const { form, vat, currentCloths, unit, onUnit } = given;
    const newRolls = useNewRolls();
    // The variant to which the current list belongs. Undefined until the form has passed once, so
    // the first variant is treated as a new one and brings its unit along.
    const [productId, setProductId] = useState<string>();
    const [length, setLength] = useState('');
    const [secondaryLength, setSecondaryLength] = useState('');
    // What was picked last. It may no longer be on offer after the main unit has changed its kind,
    // so the rest of the code uses `secondaryUnit`, which drops it then.
    const [chosenSecondaryUnit, setSecondaryUnit] = useState<Unit>();
    const [batchClothNote, setBatchClothNote] = useState<string>();
    const lengthInput = useRef<ComponentRef<typeof TextInput>>(null);
    const dyeVat = useFieldValue(form, 'dyeVat');

    const lengthUnits = enumOptions(given.quantityLengthUnitTypes) ?? [];
    // The second unit is of the other kind: a main unit of length offers weights, and any other
    // main unit, or none, offers lengths.
    const isLength = lengthUnits.some(({ value }) => value === unit?.value);
    const secondaryUnits = isLength ? (enumOptions(given.quantityWeightUnitTypes) ?? []) : lengthUnits;
    // Where there is but one, nobody needs to choose it.
    const secondaryUnit =
      secondaryUnits.find(({ value }) => value === chosenSecondaryUnit?.value) ??
      (secondaryUnits.length === 1 ? secondaryUnits[0] : undefined);
    // The total adds up lengths without looking at their units, so a unit that is set must not
    // change once a roll is on the list.
    const isLocked = currentCloths.length > 0;

    // Runs on the press of the button that leads to the dialog, and answers whether rolls can be
    // made from the form as it stands. The same variant as before keeps the list and the units;
    // another one resets them.
    const formValidate = async () => {
      const { message } = form.validateFields();
      if (message) {
        Toast.fail(message);
        return false;
      }
      // Found for certain, since the form has just passed and requires one of the two variants.
      const variant = variantOf(form)!;
      if (variant.value !== productId) {
        // A roll under way still has to join the list of its own variant. `submitting` is declared
        // further down, which works because this function runs on a press, after the render has
        // finished.
        if (submitting) {
          Toast.short('正在创建，请稍候');
          return false;
        }
        const bare = currentCloths.filter(({ label }) => label === 'missing').length;
        const question = {
          title: `还有 ${bare} 匹没有不干胶`,
          message: '创建其他规格后，它们不再列在这里，只能逐匹补打。',
        };
        // Nothing has been changed up to here, so whoever turns back to print first finds the
        // list, the variant and the units as they were.
        if (bare && !(await dialog.confirm({ ...question, confirm: '继续创建', cancel: '先补打' })))
          return false;
        setProductId(variant.value);
        given.onOtherVariant();
        // The new variant's own unit becomes the main unit; if it has none, that of the former
        // variant is cleared.
        const kept = variant.data?.quantityUnitLabel;
        onUnit(kept?.name ? { value: kept.name, label: typeToLabel(kept) } : undefined);
        setSecondaryUnit(undefined);
      }
      return true;
    };

    // Reached only when `mistakeIn` found nothing. The quantity is handed on as it was typed, with
    // its unit, next to the data of the variant.
    const isMeant = (roll: Roll) => {
      const input = inputOf(roll);
      newRolls.prepare(input);
      const { value: id, data } = (roll.values.specification ?? roll.values.productVariant)!;
      return newRolls.isMeant({ ...data, id }, { value: roll.length, unit: roll.unit });
    };

    // Sends the roll and, if one with a vat number of its own is turned down, tries again with the
    // number after it. Each new try works on a copy with another `dyeVat`, and the chain ends with
    // a made roll, an error that may not be retried, or no further number.
    const make = async (roll: Roll): ReturnType<typeof newRolls.make> => {
      const input = { ...inputOf(roll), sample: given.sample };
      try {
        // The callback builds the text for the note on an unsure roll: a length of '12.5' with the
        // unit label '米' gives '12.5 米'.
        return await newRolls.make(input, () => given.onUnsure(`${roll.length} ${roll.unit?.label ?? ''}`));
      } catch (error) {
        // A roll without an answer may exist already, so sending it under another number could
        // make it twice. If the vat number is not this roll's alone, there is no next one to try.
        if (error instanceof NoAnswer || !roll.isNumbered) throw error;
        const dyeVat = await vat.after(roll.values.dyeVat!, input.productVariantId);
        // With no number to go on to, the first refusal is what the user should see.
        if (!dyeVat) throw error;
        return make({ ...roll, values: { ...roll.values, dyeVat } });
      }
    };

    // Keeps a fixed order: make, list, print, move the vat on, empty the inputs. The roll is
    // listed before its label is reported, so that `onLabel` has an entry to change.
    const create = async (roll: Roll) => {
      // Takes the note on an unsure roll away after success and failure alike.
      const batchCloth = await make(roll).finally(() => given.onUnsure(undefined));
      if (!batchCloth) throw new Error('服务器没有返回新布匹，请先确认是否已经创建');

      const { id: batchClothId, code } = batchCloth;
      // The length comes from the answer and not from the typed text, so the list and its total
      // show what was stored.
      const made = floatNumberToFixed(batchCloth.unifieldLabelValue);
      given.onCreated({ id: code, batchClothId, length: made, label: 'printing' });
      // Not waited for, so the next roll can be made while this label is printing.
      void printNewCloth(batchCloth, roll.printer).then((printed) =>
        given.onLabel(code, printed ? 'sent' : 'missing'),
      );
      // A roll that failed does not get this far, so it uses up no number here.
      if (roll.values.dyeVat) vat.numberRoll(vatOf(roll.values.dyeVat));

      // Empties a field only if it still holds what was sent. Sent '50' and still '50' becomes
      // empty; if '48' was typed meanwhile for the next roll, it stays. The note is not emptied
      // and goes with the following rolls too.
      setLength((now) => (now === roll.length ? '' : now));
      setSecondaryLength((now) => (now === roll.secondaryLength ? '' : now));
      // Ready for the next length without a tap.
      lengthInput.current?.focus();
    };

    const { submit, submitting } = useSubmit<Roll, void>({
      // A text from `mistakeIn` ends the check at once; only undefined lets it go on to `isMeant`.
      check: (roll) => mistakeIn(roll) ?? isMeant(roll),
      send: create,
      inRow: true,
    });
    useUnfinishedRoll(submitting);

    const press = async (printer: Roll['printer']) => {
      // The roll before may have been made quicker than this one got its number.
      await vat.settled();
      // Read after the wait, so the vat holds its settled number. The length, units and note are
      // those of the render in which the button was pressed.
      const { values, message } = form.validateFields();
      if (message) return Toast.fail(message);
      const note = batchClothNote;
      // Decides both whether the request is strict about the number and whether a refusal may lead
      // to another try.
      const isNumbered = vat.isGiven(values.dyeVat);
      await submit({ printer, values, length, unit, secondaryLength, secondaryUnit, note, isNumbered });
    };

    const newest = currentCloths.at(-1);
    // Without its units a roll would be made anew when it is sent again.
    const isArriving = useArriving();
    return (
      <FieldEditorModal
        label="布匹信息"
        width={Metrics.screenWidth - 60}
        labelElement={<Button title="开始创建" foot />}
        labelElementOnClick={formValidate}
        inner={() => (
          <>
            <ScrollView keyboardShouldPersistTaps="always" style={{ flexShrink: 1 }}>
              <View aria-live="polite" style={styles.made}>
                <Text style={styles.count}>
                  当前已创建 <Text style={styles.figure}>{currentCloths.length}</Text> 匹{' '}
                  <Text style={styles.figure}>{totalOf(currentCloths)}</Text> {unit?.label}
                </Text>
                {newest && (
                  <Text numberOfLines={1} style={styles.count}>
                    {newest.id} {newest.length} {unit?.label}{' '}
                    <Text style={newest.label === 'missing' && { color: Colors.fire }}>
                      {labelTexts[newest.label]}
                    </Text>
                  </Text>
                )}
                {given.unsure && <UnsureRoll quantity={given.unsure} />}
                {!!dyeVat && (
                  <Text numberOfLines={1} style={styles.count}>
                    下一匹缸号 {dyeVat}
                  </Text>
                )}
              </View>
              <ValueWithUnitField
                ref={lengthInput}
                autoFocus
                label="主单位"
                required
                value={{ inputValue: length, unit }}
                onChange={(value) => {
                  // The number stays in this dialog, while the unit goes up to the caller and
                  // comes back as `unit`.
                  setLength(value.inputValue);
                  onUnit(value.unit);
                }}
                unitsData={enumOptions(given.quantityUnitTypes)}
                disable={isLocked && !!unit}
              />
              <View style={styles.divider} />
              <ValueWithUnitField
                label="副单位"
                value={{ inputValue: secondaryLength, unit: secondaryUnit }}
                onChange={(value) => {
                  setSecondaryLength(value.inputValue);
                  setSecondaryUnit(value.unit);
                }}
                unitsData={secondaryUnits}
                disable={isLocked && !!secondaryUnit}
              />
              <View style={styles.divider} />
              <View style={styles.inputRow}>
                <View style={{ flexShrink: 0 }}>
                  <FieldLabel label="备注（选填）" />
                </View>
                <TextInput
                  aria-label="备注（选填）"
                  value={batchClothNote ?? ''}
                  onChangeText={setBatchClothNote}
                  placeholder="请填写备注"
                  placeholderTextColor={Shades.ash}
                  keyboardType="numeric"
                  underlineColorAndroid="transparent"
                  style={styles.input}
                />
              </View>
              <View style={styles.divider} />
              <PrintChoices />
            </ScrollView>
            <View style={styles.buttons}>
              <Button
                title="创建并打印"
                busyTitle="正在创建..."
                busy={submitting}
                disabled={isArriving}
                onPress={() => press('linkedDevice')}
                style={styles.button}
              />
              <Button
                title="创建并蓝牙打印"
                busyTitle="正在创建..."
                busy={submitting}
                disabled={isArriving}
                onPress={() => press('nearby')}
                style={styles.button}
              />
            </View>
          </>
        )}
      />
    );
  },
);
