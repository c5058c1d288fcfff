/*
 * Lists what was put into a plan, grouped by kind of goods, and lets a working plan take in more.
 * The query's usages are sorted into tabs, and the open tab's usages are drawn as cards that can
 * look up a supplier, edit the quantity or void the record. Feeding starts from the buttons at the
 * foot; when the plan has several parts to feed, a menu asks for one first. Changes are sent
 * through the caller's `act`, while feeding opens another screen with the remaining need worked
 * out beforehand.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { TextDialog } from '@/Components/Inputs/TextDialog';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { MenuModal } from '@/Components/Sheets/MenuModal';
import { SideTabs } from '@/Components/Tabs/SideTabs';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import type { useActions } from '@/Forms/records/useActions';
import { useLookup } from '@/Forms/records/useLookup';
import { unknown, usedOf } from '@/Forms/stockLine/stockTexts';
import { fetchStockNow } from '@/Screens/Factories/stockQueries';
import { usedOfStocks } from '@/Screens/Factories/takenOfStocks';
import { opens } from '@/Store/navigation';
import { like, type Press, sends } from '@/Store/press';
import { unitFor } from '@/Utilities/figure';
import { floatNumberToFixed, numberTyped } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { partsToFeed } from '../planFeeding';
import { clothFor } from '../plansToFeed';
import { deleteRawClothsUsage } from '../queries';
import { usePlansNow } from '../usePlansNow';
import { PlanUsageCard } from './PlanUsageCard';
import {
  fetchProductionUsages,
  fetchRawClothsUsageById,
  type PlanUsage,
  productionPermission,
  updateRawClothsUsage,
} from './queries';

type Props = {
  plan: ProductionFragment;
  act: ReturnType<typeof useActions>['act'];
};

/** How something is put into a plan or into one of its cards. */
type Way = (part: ProductionFragment & { left?: number }) => Press;

/**
 * The order here is the order of the tabs, and the ids are compared with the variant's category. A
 * usage of a category that isn't listed gets no tab.
 */
const categories = [
  { id: 'raw', title: '坯布' },
  { id: 'intermediary', title: '半成品' },
  { id: 'finished', title: '成品' },
  { id: 'material', title: '物料' },
];

/**
 * A usage without a variant, or whose variant has no category, counts as raw cloth.
 */
const categoryOf = ({ productVariant }: PlanUsage) => productVariant?.variantCategory ?? 'raw';

/** What was put into the plan, by the kind of goods, and how more of it comes in. */
export const PlanUsages = withData(
  [
    fetchProductionUsages,
    fetchRawClothsUsageById,
    updateRawClothsUsage,
    deleteRawClothsUsage,
    productionPermission,
    fetchStockNow,
    props<Props>(),
  ],
  function PlanUsages({ productionUsages: query, plan, act, ...data }) {
    const lookUp = useLookup();
    const { feeding } = usePlansNow();
    const [chosen, setChosen] = useState<string>();
    // Just the id is kept. The record is found again in the query's data on every draw, so the
    // dialog goes away if the usage is no longer there.
    const [editedId, setEditedId] = useState<string>();
    // Set while the menu for choosing a card is open. It holds a function, which matters when it
    // is set.
    const [way, setWay] = useState<Way>();
    // Holds one answer at a time: looking up a second usage replaces the first, whose card then
    // offers the lookup again.
    const [supplied, setSupplied] = useState<{ id: string; text: string }>();

    const usages = query.production?.rawClothsUsages;
    const edited = usages?.find(({ id }) => id === editedId);
    // Kinds without usages are dropped, so a tab has a count of at least 1. Until the production
    // is there, no tabs exist.
    const tabs = categories.flatMap((category) => {
      const count = usages?.filter((usage) => categoryOf(usage) === category.id).length;
      return count ? [{ ...category, count }] : [];
    });
    // Falls back to the first tab when none was chosen or when the chosen one has vanished, for
    // instance after its last usage was voided.
    const open = tabs.find(({ id }) => id === chosen) ?? tabs[0];
    const shown = usages?.filter((usage) => categoryOf(usage) === open?.id);

    // The lookup resolves to a function that stores the answer, so the state isn't touched while
    // the request is still running.
    const showSupplier = (id: string) =>
      lookUp(async () => {
        const { rawClothsUsage } = await data.rawClothsUsage.ask({ id });
        // Receptions without a supplier number add nothing to the list. If none is left, the text
        // `unknown` takes its place.
        const numbers = rawClothsUsage?.receptions.flatMap(({ supplier }) => supplier?.number ?? []) ?? [];
        return () => setSupplied({ id, text: numbers.join(', ') || unknown });
      });

    // Called by the dialog, which is drawn only while `edited` exists; the assertions below rest
    // on that.
    const save = (text: string) => {
      const quantity = floatNumberToFixed(numberTyped(text));
      // Written as a negation so that NaN is refused as well; a test for 0 or less would let it
      // pass.
      if (!(quantity > 0)) return Toast.fail('请填写投坯数量');
      const { rawClothsStock: stock, quantityUnitLabel: unit } = usedOf(edited!);
      // The change and not the new total: from 100 to 120 it is 20, from 100 to 80 it is -20. Both
      // the plan's need and the factory stock are reckoned with this difference, since the old
      // quantity is already contained in the record.
      const by = floatNumberToFixed(quantity - edited!.quantity);
      return act({
        takes: async () => [
          ...(await feeding([{ plan, amount: { value: by, unit }, variantCategory: categoryOf(edited!) }])),
          ...(stock ? await usedOfStocks([{ id: stock.id, by }], data.stockNow.ask) : []),
        ],
        send: async () => {
          // Here the new total is sent, unlike the difference used for `takes`.
          await data.updateRawClothsUsage({ variables: { input: { id: edited!.id, quantity } } });
          // Reached only when the update went through. If it throws, the dialog stays open with
          // what was typed.
          setEditedId(undefined);
        },
        success: '更新成功',
      });
    };

    // Gives back the press for one usage. Nothing is deleted in it directly: `act` is handed a
    // question along with the request.
    const remove = (usage: { id: string; creator?: { id: string } | null }) =>
      sends(
        'deleteRawClothsUsage',
        () =>
          act({
            question: { title: '请确认', message: '确定作废该投坯记录吗？', confirm: '确定', danger: true },
            send: () => data.deleteRawClothsUsage({ variables: { input: { id: usage.id } } }),
            success: '作废成功',
          }),
        { record: usage },
      );

    // Makes every part look like a full plan: the plan's fields first, then the part's own number,
    // status, quantities and factory over them. A card points to the plan through `scheduledFrom`,
    // which is how `enter` tells a card from the whole plan; the plan itself keeps the value it
    // had.
    const parts = partsToFeed(plan).map(({ id, sn, status, quantity, left, factory, factoryName }) => ({
      ...plan,
      id,
      sn,
      status,
      quantity,
      left,
      factory,
      factoryName,
      scheduledFrom: id === plan.id ? plan.scheduledFrom : plan,
    }));
    const scan: Way = (part) => opens('RawClothsUsageInput', { production: part });
    /** Of goods that the plan goes on with, as much as was handed on to it. A card is a part of its plan, and follows nothing. */
    const enter =
      (variantCategory: 'finished' | 'intermediary'): Way =>
      (part) => {
        const goods = part.productVariant;
        // All three must hold: a parent plan with a number, no card, and goods of the very
        // category being entered. Only then are the product and its name passed on to the form.
        const goesOn = !!part.parent?.sn && !part.scheduledFrom && goods?.variantCategory === variantCategory;
        // The rate is a fraction on top: 100 at a rate of 0.05 asks for 105. Without a rate the
        // quantity stays as it is.
        const wanted = (goesOn ? part.prevQuantity : part.quantity) * (1 + (part.compressionRate ?? 0));
        // What went in already is the part's whole need less what is left of it: a need of 105
        // with 65 left means 40 used. An undefined `left` counts as nothing used, and a `left`
        // above the need can't make it negative.
        const used = part.left === undefined ? 0 : Math.max(0, clothFor(part) - part.left);
        // With 105 wanted and 40 used, 65 is proposed. If more went in than is wanted, the
        // proposal is 0.
        const value = floatNumberToFixed(Math.max(0, wanted - used));
        // `value` is what remains and `whole` the full need, both in the plan's unit, which its
        // cards share. The factory is reduced to its id.
        return opens('CreateRawCloth', {
          production: {
            id: part.id,
            sn: part.sn,
            rawClothsUsageQuantity: { value, unit: plan.quantityUnitLabel },
            whole: { value: floatNumberToFixed(wanted), unit: plan.quantityUnitLabel },
          },
          factory: part.factory ? { id: part.factory.id } : undefined,
          variantCategory,
          ...(goesOn && { orderByProductName: goods.name, productVariantId: goods.id }),
        });
      };
    /** Of several cards one is chosen first. */
    const feed = (way: Way) => {
      // Taking two is enough to know whether there is a choice. The first is asserted to exist, so
      // `partsToFeed` has to give at least one part.
      const [part, another] = parts;
      // React calls a function passed to a state setter in order to get the new state. The extra
      // arrow makes it store `way` itself instead of calling it.
      return another ? like(way(part!), () => setWay(() => way)) : way(part!);
    };

    // Undefined while nothing is edited or when no unit is found; the dialog's title then has no
    // brackets.
    const unit = edited && unitFor(usedOf(edited), 'quantity');
    // The side tabs need at least two kinds of goods. Feeding and voiding are offered for a
    // working plan alone, whereas editing depends on the permission.
    return (
      <View style={styles.page}>
        <View style={styles.lists}>
          {tabs.length > 1 && (
            <SideTabs
              tabs={tabs}
              selectedIndex={tabs.indexOf(open!)}
              onSelect={(index) => setChosen(tabs[index]!.id)}
            />
          )}
          <View style={styles.page}>
            <PaginatedList
              {...allRows(query, shown)}
              empty={{
                caption: '还没有投料',
                text: plan.status === 'working' ? '可在下方选择投料方式' : '生产中的计划才能投料',
              }}
              renderItem={(usage) => (
                <PlanUsageCard
                  usage={usage}
                  supplier={usage.id === supplied?.id ? supplied.text : undefined}
                  onSupplier={() => showSupplier(usage.id)}
                  onEdit={
                    isPermitted(data.productionPermission, 'update_raw_cloths_usage')
                      ? sends('updateRawClothsUsage', () => setEditedId(usage.id))
                      : undefined
                  }
                  onRemove={plan.status === 'working' ? remove(usage) : undefined}
                />
              )}
            />
          </View>
        </View>
        {plan.status === 'working' && (
          <View style={styles.ways}>
            <Button title="扫码投坯" look="ghost" onPress={feed(scan)} style={styles.way} />
            <Button title="投成品" look="ghost" onPress={feed(enter('finished'))} style={styles.way} />
            <Button title="投半成品" look="ghost" onPress={feed(enter('intermediary'))} style={styles.way} />
          </View>
        )}
        {way && (
          <MenuModal
            visible
            title="请选择卡号"
            modalButtons={parts.map((part) => ({
              name: [part.sn, part.factoryName].filter(Boolean).join(' '),
              onClick: like(way(part), () => {
                // Clears the menu first. `way` on the next line is still the function of this
                // draw, so it can be called after the state was reset.
                setWay(undefined);
                void way(part)();
              }),
            }))}
            closeModal={() => setWay(undefined)}
          />
        )}
        {edited && (
          <TextDialog
            title={`修改投坯数量${unit ? `（${unit}）` : ''}`}
            placeholder="请填写投坯数量"
            keyboard="numeric"
            initialText={String(edited.quantity)}
            onSave={save}
            onClose={() => setEditedId(undefined)}
          />
        )}
      </View>
    );
  },
);

/**
 * `page` serves the screen and also the column beside the tabs, as both fill the room that is
 * left. The three buttons share their row equally.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  lists: { flex: 1, flexDirection: 'row' },
  ways: { flexDirection: 'row', gap: 10, marginHorizontal: 10, marginBottom: 10 },
  way: { flex: 1, paddingHorizontal: 4 },
});
