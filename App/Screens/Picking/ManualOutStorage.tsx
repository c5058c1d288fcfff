/*
 * Turns a typed length into a picked roll in one of three ways: it makes a new roll, offers rolls
 * in stock that are just as long, or offers longer ones to cut from. A press carries its way and
 * its text through `submit`, whose `check` decides whether it may go on and whose `send` chooses
 * the path. The two offers ask the server first and open another screen only if it finds
 * something; picking then goes on through callbacks given to that screen. A roll that was made but
 * couldn't be picked is kept in `picking.waiting` and used again for the same length.
 */
import { useState } from 'react';
import { Button } from '@/Components/Button';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import type { QuantityUnit, RecommandedBatchClothsQueryVariables } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { LengthWindow } from '@/Scanning/Codes/LengthWindow';
import { fetchRecommandedShipmentItemBatchCloths } from '@/Screens/BatchCloths/pickingQueries';
import { useNewRolls } from '@/Screens/BatchCloths/useNewRolls';
import type { Screen } from '@/Store/nav';
import { navigate, type Params } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import { fill } from '@/Theme/fill';
import { getErrorMessage } from '@/Utilities/errors';
import type { Label } from '@/Utilities/labels';
import { noop } from '@/Utilities/noop';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import type { Picking, WaitingRoll } from './usePicking';
import { type LineOfRolls, mistakeInLength, useTypedLength } from './useTypedLength';

/**
 * A new roll is put at `defaultPosition`, or at `firstPosition` where there is no default.
 */
type Warehouse = { defaultPosition?: { id: string } | null; firstPosition?: { id: string } | null };

/** Rolls to choose from: which of those in stock, and what the screen that lists them gets besides. */
type Offer = { filter: Partial<RecommandedBatchClothsQueryVariables>; list?: object; params?: Params };

/** What differs between the kinds of lines. */
export type LineByLength = LineOfRolls & {
  /**
   * `id` is that of the line and goes to the picking as `lineId`; the kind of cloth is in
   * `productVariant.id`.
   */
  product: { id: string; productVariant: { id: string; quantityUnitLabel?: Label | null } };
  /** What becomes of the rolls, where that isn't "出仓". */
  verb?: '退货';
  /** What is picked already, in words. */
  picked?: string;
  warehouse?: Warehouse | null;
  /** What the user is told where a warehouse is needed and there is none. */
  noWarehouse?: string;
  create?: { title: string; busyTitle: string };
  /** Rolls that are just as long. */
  inStock?: Offer;
  /** Rolls from which the length can be cut. */
  toCut?: Offer & { sample?: boolean };
};

type Props = LineByLength & {
  open: boolean;
  onClose: () => void;
  picking: Pick<Picking, 'codes' | 'pickAloud' | 'cut' | 'waiting' | 'keepWaiting'>;
};

/**
 * Holds the text as it was at the press, so what is sent doesn't depend on what the field holds
 * later.
 */
type Pressed = { way: 'create' | 'cut'; typed: string };

/** Picks by a typed length: a roll without a label, one of just that length, or a piece of a longer one. */
export const ManualOutStorage = withData(
  [fetchRecommandedShipmentItemBatchCloths, props<Props>()],
  function ManualOutStorage({ open, onClose, picking, recommandedBatchCloths, ...line }) {
    const { product, verb, warehouse, inStock, toCut } = line;
    const { title, busyTitle } = line.create ?? { title: '创建出仓', busyTitle: '创建中...' };
    const newRolls = useNewRolls();
    const { unit, emptied, entry } = useTypedLength(line);
    // Counts only together with `inStock`, without which the toggle isn't drawn.
    const [prefersStock, setPrefersStock] = useState(false);

    const lineId = product.id;
    const productVariantId = product.productVariant.id;

    // Gives a roll of the typed length, which isn't picked yet: the waiting one if it fits,
    // otherwise a new one.
    async function make(typed: string): Promise<WaitingRoll> {
      const input = {
        manual: true,
        shortcut: true,
        stockPositionId: warehouse?.defaultPosition?.id ?? warehouse?.firstPosition?.id,
        actualValue: floatNumberToFixed(typed),
        productVariantId,
        actualUnit: unit ?? (line.unitLabel?.name as QuantityUnit | undefined),
      };
      const { waiting } = picking;
      // Keeps a second try from making a second roll. If 12.5 was made but not picked, typing 12.5
      // in the same unit gives back the waiting code. Another length or unit makes a new roll.
      // Both sides of the comparison went through `floatNumberToFixed`, so "12.50" fits as well.
      if (waiting?.length === input.actualValue && waiting.unit === input.actualUnit) return waiting;
      newRolls.prepare(input);
      const roll = await newRolls.make(input, noop);
      if (!roll) throw new Error('服务器没有返回新布匹，请先确认是否已经创建');
      const unitText = entry.chosenUnit?.label ?? entry.unit;
      return { code: roll.code, length: input.actualValue, unit: input.actualUnit, unitText };
    }

    // Two steps that can fail on their own: if `make` fails, there is nothing to pick and its
    // error goes straight on; if only the picking fails, the roll exists and must be remembered.
    async function create(typed: string) {
      // `emptied` runs after a failure too, so the field is dealt with before the picking begins.
      const roll = await make(typed).finally(() => emptied(typed));
      try {
        await picking.pickAloud({ code: roll.code, lineId }, true);
      } catch (error) {
        // The roll lies in stock now, and the field behind tells of it.
        onClose();
        // From here `make` finds the roll again. The error is thrown on nevertheless, with the
        // code in its text, so that this doesn't pass for a success.
        picking.keepWaiting(roll);
        throw new Error(`布匹 ${roll.code} 已创建，但没有${verb ?? '配货'}：${getErrorMessage(error)}`);
      }
    }

    /** Lets the user choose on another screen, if there is anything to choose from. */
    async function offer(typed: string, route: string, { filter, list, params }: Offer, choice: Params) {
      // `filter` comes last, so a kind of line can replace what is set before it, such as
      // `allocating: false`.
      const free = { productVariantId, allocating: false, holding: false, ...filter };
      // Asked before anything is closed: with no rolls found, the window stays open with its text,
      // and `false` lets the caller tell the user.
      const { batchCloths } = await recommandedBatchCloths.ask(free);
      if (!batchCloths.nodes.length) return false;
      emptied(typed);
      onClose();
      // The list opens with the same filter that has just found something, so it doesn't greet the
      // user empty. `choice` is spread last and wins over `params`.
      navigate(route, {
        defaultFilterValue: { ...free, shipmentItemId: null, ...list },
        ...params,
        ...choice,
      });
      return true;
    }

    // Adds the typed length to the filter, so that rolls of another length aren't offered.
    async function choose(typed: string, { filter, ...offered }: Offer) {
      const asLong = { ...offered, filter: { ...filter, labelValue: floatNumberToFixed(typed) } };
      const isOffered = await offer(typed, 'PickedBatchClothDetail', asLong, {
        noWarehouse: true,
        mode: 'outOfStock',
        // Runs while the other screen is open, and picks for the line from which it was opened.
        onItemPress: ({ code }: { code: string }) => picking.pickAloud({ code, lineId }),
      });
      if (!isOffered) Toast.short('没有相关布匹，请手动创建');
    }

    // The length isn't part of the filter here. It goes along as `divide` once the user has chosen
    // the rolls to cut.
    async function cut(typed: string, { sample, ...offered }: NonNullable<typeof toCut>) {
      const isOffered = await offer(typed, 'DivideAndPickingBatchCloth', offered, {
        sample,
        submit: async (rolls: readonly { id: string }[] = [], navigation: Screen['navigation']) => {
          // Going back waits for the cut: if that fails, the error leaves this function first and
          // the user stays on the screen with the choice.
          await picking.cut(rolls, {
            lineId,
            divide: floatNumberToFixed(typed),
            quantityUnit: unit,
            sample,
          });
          navigation.goBack();
        },
      });
      if (isOffered) return;
      // `offer` empties the field only when it opens a screen, so this is done here for the case
      // without rolls.
      emptied(typed);
      Toast.short('该产品暂无在库布匹，请确认操作合规。');
    }

    const { submit, submitting } = useSubmit<Pressed, void>({
      check({ way, typed }) {
        const mistake = mistakeInLength(typed);
        if (mistake) return mistake;
        // Cutting makes no roll in this window, so neither the warehouse nor `isMeant` matters to
        // it.
        if (way === 'cut') return true;
        // Only kinds of lines that bring this text insist on a warehouse; for the others a missing
        // one is no obstacle.
        if (line.noWarehouse && !warehouse) return line.noWarehouse;
        return (
          prefersStock ||
          newRolls.isMeant(product.productVariant, {
            value: typed,
            unit: unit ? { name: unit } : line.unitLabel,
          })
        );
      },
      send({ way, typed }) {
        // `toCut!` holds because the button for this way is drawn only where `toCut` is given.
        if (way === 'cut') return cut(typed, toCut!);
        return inStock && prefersStock ? choose(typed, inStock) : create(typed);
      },
      inRow: true,
    });
    const press = (way: Pressed['way']) => submit({ way, typed: entry.length });

    return (
      <LengthWindow
        visible={open}
        onClose={onClose}
        codes={picking.codes}
        entered={line.picked && `当前已${verb ?? '出仓'} ${line.picked}`}
        {...entry}
        onSave={() => press('create')}
        buttons={
          <>
            <Button
              look="ghost"
              title={title}
              busyTitle={busyTitle}
              busy={submitting}
              onPress={sendsHere(() => press('create'))}
              style={fill}
            />
            {toCut && (
              <Button
                title="剪样模式"
                disabled={submitting}
                onPress={sendsHere(() => press('cut'))}
                style={fill}
              />
            )}
          </>
        }
      >
        {inStock && <ToggleField label="优先选择布匹" checked={prefersStock} onChange={setPrefersStock} />}
      </LengthWindow>
    );
  },
);
