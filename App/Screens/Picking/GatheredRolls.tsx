/*
 * Gathers scanned rolls for one line and sends them together after a press on the button. Where
 * `byLength` is given, a second path makes a roll of a typed length and puts it on the line at
 * once, without waiting for that button. Each path has its own `useSubmit`, and both ask the
 * caller's `takes` what they would use up. The list of scanned rolls belongs to the caller, who
 * passes it in `gathered`; only the typed length and the open window are held here.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { type ScannedRoll, ScannedRolls } from '@/Components/Rolls/ScannedRolls';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { QuantityUnit } from '@/Data/generated/graphql';
import type { Take } from '@/Forms/takes';
import { useSubmit } from '@/Forms/useSubmit';
import { LengthWindow } from '@/Scanning/Codes/LengthWindow';
import { scanSound } from '@/Scanning/Codes/scanSound';
import type { useCollected } from '@/Scanning/Codes/useCollected';
import { useNewRolls } from '@/Screens/BatchCloths/useNewRolls';
import { sendsHere } from '@/Store/press';
import type { Cloth } from '@/Utilities/amounts';
import type { Question } from '@/Utilities/dialog';
import { figure } from '@/Utilities/figure';
import { type Label } from '@/Utilities/labels';
import { noop } from '@/Utilities/noop';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { type Roll, totalIn } from '@/Utilities/rollQuantities';
import { useNewest } from '@/Utilities/useNewest';
import { EntryFrame } from './EntryFrame';
import { EntryProgress } from './EntryProgress';
import { mistakeInLength, useTypedLength } from './useTypedLength';

type NewRolls = ReturnType<typeof useNewRolls>;
type Made = Awaited<ReturnType<NewRolls['make']>>;
/**
 * What `byLength.make` learns of the roll besides the function that makes it. `actualUnit` stays
 * undefined where no unit was chosen.
 */
type NewRoll = { productVariantId: string; actualValue: number; actualUnit?: QuantityUnit };

/** Makes a roll and puts it on the line. `create` makes it once, by itself or as it is told to. */
export type MakeRoll = (
  create: (send?: Parameters<NewRolls['make']>[2]) => Promise<Made>,
  roll: NewRoll,
) => Promise<Made>;

type Rolls = readonly (ScannedRoll & Roll)[];

type Props = {
  line: {
    quantity: number | null;
    quantityUnit: QuantityUnit;
    quantityUnitLabel: Label;
    productVariant?: {
      id: string;
      name: string;
      variantCode?: string | null;
      quantityUnitLabel?: Label | null;
      availableImages: readonly { url: string }[];
    } | null;
    images: readonly { url: string }[];
  };
  /** What is done with the rolls, such as "退货". */
  verb: string;
  title?: string;
  hint?: string;
  /** By which a roll that was weighed counts for a length. */
  cloth?: Cloth | null;
  /** What is on the line already. */
  given: Rolls;
  /**
   * Owned by the caller, so that the scanned rolls aren't tied to the state of this component.
   */
  gathered: Pick<
    ReturnType<typeof useCollected<ScannedRoll & Roll>>,
    'codes' | 'rolls' | 'remove' | 'sift' | 'look'
  >;
  send: (rolls: readonly ScannedRoll[]) => Promise<unknown>;
  /** Asks before they are sent. */
  check?: (rolls: readonly ScannedRoll[]) => Question | undefined;
  /** What they take from something that has an end: see `useSubmit`. */
  takes: (rolls: readonly (Roll & { code?: string })[]) => Promise<readonly Take[]> | readonly Take[];
  /** What the user is told once they are sent. */
  sent: string;
  /**
   * Passed to `useSubmit` as `leave` for the scanned rolls. Making a roll by length has no
   * `leave`, since the user goes on typing.
   */
  routeKey: string;
  onTakeBack?: (code: string) => unknown;
  /** For rolls without a label. Then there is a quantity to be reached, too. */
  byLength?: { title: string; make: MakeRoll; doubt?: false };
};

/** The rolls of one line: they are scanned first, and sent together. */
export function GatheredRolls({ line, verb, cloth, given, gathered, byLength, ...props }: Props) {
  const { codes, rolls, remove, sift, look } = gathered;
  const { productVariant: variant, quantityUnitLabel, images } = line;
  // `check` waits before it reads the rolls. The `rolls` of the render in which the button was
  // pressed would lack those whose lookup ended during that wait, so they are read through a
  // function.
  const rollsNow = useNewest(() => rolls);
  const { submit, submitting } = useSubmit({
    check: async () => {
      // Closed ahead of the wait, so that the camera doesn't bring in more codes while the last
      // ones are settled.
      codes.openCamera(false);
      // The last ones may still be looked up when the button is pressed.
      await codes.settled();
      // A text stands for a refusal. With rolls there, a missing `props.check`, or one that has
      // nothing to ask, comes to `true`.
      return rollsNow().length > 0 ? (props.check?.(rollsNow()) ?? true) : '尚未录入布匹';
    },
    // Read again here and in `send`, so that both work on the list as it is after the wait, not on
    // the one from the press.
    takes: () => props.takes(rollsNow()),
    send: () => props.send(rollsNow()),
    success: props.sent,
    doubt: false,
    reload: sift,
    leave: props.routeKey,
  });
  const open = useNewest((code: string) => look(code, line));

  // Those on the line come first, then the scanned ones that aren't sent yet. So `all[0]`, the
  // first roll for `useTypedLength`, is a scanned one only where the line has none.
  const all = [...given, ...rolls];
  const [isManual, setManual] = useState(false);
  const newRolls = useNewRolls();
  const { entry, emptied, ...typed } = useTypedLength({
    unitLabel: quantityUnitLabel,
    hasRolls: all.length > 0,
    firstRoll: all[0],
  });
  // A unit that the user chose goes before that of the line.
  const unitNow = () => (typed.unit ? { name: typed.unit } : quantityUnitLabel);
  const { submit: make, submitting: isMaking } = useSubmit<string, void>({
    // A mistake in the text ends it before `isMeant` is asked. `variant!` holds since the button
    // that opens the window is given only where there is a variant.
    check: (length) =>
      mistakeInLength(length) ?? newRolls.isMeant(variant!, { value: length, unit: unitNow() }),
    takes: (length) => {
      const second = { secondaryLabelValue: null, secondaryLabelUnitLabel: null };
      return props.takes([{ unifieldLabelValue: length, unifieldLabelUnitLabel: unitNow(), ...second }]);
    },
    send: async (length) => {
      const roll: NewRoll = {
        productVariantId: variant!.id,
        actualValue: floatNumberToFixed(length),
        actualUnit: typed.unit,
      };
      // The same `input` goes to `prepare` and to `make`, in this order. `make` isn't called here
      // but handed to `byLength.make`, which decides when the roll is made and puts it on the
      // line.
      const input = { manual: true, shortcut: true, ...roll };
      newRolls.prepare(input);
      const made = await byLength!
        .make((send) => newRolls.make(input, noop, send), roll)
        .finally(() => emptied(length));
      // Without a roll in the answer, the success message must not appear. The roll may exist all
      // the same, so the text asks the user to look before trying again.
      if (!made) throw new Error('服务器没有返回新布匹，请先确认是否已经创建');
      // The new roll counts as the next one: with 4 rolls in `all`, it is told as number 5.
      scanSound.success({ quantity: made.unifieldLabelValue, index: all.length + 1 });
    },
    success: `${verb}成功`,
    doubt: byLength?.doubt,
    inRow: true,
  });
  // Shared by the button and `onSave` of the window, so both send the same text.
  const makeTyped = () => make(entry.length);

  // Includes rolls that are scanned but not sent: with 20 on the line and 15 scanned in the same
  // unit, the progress shows 35.
  const total = totalIn(quantityUnitLabel, all, cloth);
  return (
    <EntryFrame
      codes={codes}
      title={props.title}
      manual={byLength && variant ? { title: byLength.title, onPress: () => setManual(true) } : undefined}
      card={{
        images: images.length ? images : (variant?.availableImages ?? []),
        texts: [
          `产品：${variant?.name ?? ''}`,
          `颜色：${variant?.variantCode ?? ''}`,
          ...(byLength
            ? []
            : [`已录入数量: ${figure(line, 'quantity', total)}`, `已录入匹数: ${all.length} 匹`]),
        ],
      }}
      progress={byLength && <EntryProgress count={all.length} current={total} line={line} />}
    >
      <View style={{ flex: 1 }}>
        <ScannedRolls
          given={given}
          scanned={rolls}
          hint={props.hint}
          onOpen={open}
          onRemove={remove}
          onTakeBack={props.onTakeBack}
        />
      </View>
      {rolls.length > 0 && (
        <ScreenFooter count={`已扫 ${rolls.length} 匹`}>
          <Button title={`确认${verb}`} busyTitle="提交中..." busy={submitting} onPress={sendsHere(submit)} />
        </ScreenFooter>
      )}
      {byLength && (
        <LengthWindow
          visible={isManual}
          onClose={() => setManual(false)}
          codes={codes}
          entered={`当前已${verb} ${all.length} 匹 ${figure(line, 'quantity', total)}`}
          {...entry}
          onSave={makeTyped}
          buttons={
            <Button
              title={`创建并${verb}`}
              busyTitle="正在创建"
              busy={isMaking}
              onPress={sendsHere(makeTyped)}
              style={{ flex: 1 }}
            />
          }
        />
      )}
    </EntryFrame>
  );
}
