/*
 * Rolls reach one list by scanning, typing or the in-stock picker, and the packing rules keep that
 * list uniform. A submit confirms the totals, sends the roll ids with the form's number and label
 * styles, then takes the sent rolls off the list, opens the print dialog and fills in the
 * following number. Number and styles come from the phone's storage at the start and go back there
 * after each package.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { TileGrid } from '@/Components/Rolls/RollTile';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import type { PackBatchClothsMutation } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { ScanHint } from '@/Scanning/Codes/ScanHint';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { useCollected } from '@/Scanning/Codes/useCollected';
import { PrintBatchClothModal } from '@/Scanning/Printing/PrintBatchClothModal';
import { packBatchCloths } from '@/Screens/BatchCloths/changeQueries';
import { findClothForPackage } from '@/Screens/BatchCloths/queries';
import { sendsHere } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { fetchPackageOfCloth, fetchWarehousesForPackage } from '../queries';
import { PackingClothTile } from './PackingClothTile';
import { keepPackageValues, type PackageValues, packingForm, readPackageValues } from './packageForm';
import { fittingOf, type PackedRoll, quantitiesOf, refusalOf } from './packingRules';
import { usePickedRolls } from './usePickedRolls';

/** Binds rolls into a package under a number, and prints its labels. */
export const BatchClothPackaging = withData(
  [findClothForPackage, fetchWarehousesForPackage, packBatchCloths, fetchPackageOfCloth],
  function BatchClothPackaging({
    findCloth,
    warehouses: places,
    packBatchCloths,
    packageOfCloth,
    navigation,
  }) {
    // Storage is read asynchronously, so the first render has nothing kept; the form takes the
    // values from here once they arrive.
    const [kept, setKept] = useState<Partial<PackageValues>>();
    useEffect(() => void readPackageValues().then(setKept), []);
    const form = useEditForm<PackageValues, { kept: Partial<PackageValues> }>(
      { kept, refetch: null },
      (held) => held.kept,
    );
    // The package just made. The print dialog is visible as long as this is set, so clearing it is
    // what closes the dialog.
    const [packed, setPacked] = useState<PackBatchClothsMutation['packBatchCloths']['package']>();
    const closePrinting = () => setPacked(undefined);

    // A found roll is compared with the first listed one only. That suffices because the listed
    // rolls already agree in warehouse, category and sample.
    const { codes, rolls, add, remove, clear, sift } = useCollected<PackedRoll>({
      find: async (code) => (await findCloth.ask({ code })).batchCloth,
      refuse: refusalOf,
      taken: '添加成功',
      known: '布匹已添加',
    });
    // The check and the sending go on after awaits, when the rolls of their own render may be
    // outdated. They read the newest list through this.
    const rollsNow = useNewest(() => rolls);

    const warehouses = places.warehouses ?? [];
    const choose = usePickedRolls<PackedRoll>({
      warehouses,
      listed: rolls,
      // With an empty list the chosen rolls join all together or not at all. Otherwise the fitting
      // ones join, and the warning gives the first reason found among the rest.
      onChosen(chosen) {
        const { fitting, refusal } = fittingOf(chosen, rolls);
        add(fitting);
        if (refusal) Toast.warn(refusal);
      },
      onCleared: clear,
    });
    // Since the listed rolls share their traits, the first one sets the picker's filters. If it
    // has no stock position, the warehouse stays undefined; the default warehouse is used only for
    // an empty list.
    const [first] = rolls;
    const openPicker = () =>
      choose({
        warehouse: first
          ? (first.stockPosition?.warehouse ?? undefined)
          : (warehouses.find((each) => each.default) ?? warehouses[0]),
        variantCategory: first?.variantCategory ?? 'finished',
        sample: first?.sample,
      });

    const { submit, submitting } = useSubmit({
      form,
      check: async () => {
        // The camera is closed before the wait, so that it brings no further codes while the
        // pending ones settle and the totals are worked out.
        codes.openCamera(false);
        // The last ones may still be looked up when the button is pressed.
        await codes.settled();
        // Every quantity ends in a comma and a space, so the question can follow directly, as in
        // "22 米, 4 公斤,  您确认要打包？".
        const message = `打包后布匹为${quantitiesOf(rollsNow())} 您确认要打包？`;
        return { title: '提醒', message };
      },
      send: async (values) => {
        // Taken once, so that the request and the later clean-up concern the same rolls, whatever
        // is scanned in between.
        const sent = rollsNow();
        const number = Number(values.packageNumber);
        const { packBatchCloths: answer } = await packBatchCloths({
          variables: {
            input: {
              number,
              labelStyleIds: values.labelStyleIds.map(({ value }) => value),
              batchClothIds: sent.map(({ id }) => id),
            },
          },
          // Finds out after a lost answer whether the package was made. One roll is enough, as all
          // were sent for the same package, but the number must match: if 12 was sent and the roll
          // lies in package 5, this isn't our package.
          async find() {
            const made = (await packageOfCloth.ask({ id: sent[0]!.id })).batchCloth?.package;
            return made?.number === number ? { packBatchCloths: { package: made } } : undefined;
          },
        });
        // Throwing here keeps the callback from running, so the rolls and the number stay for
        // another try.
        if (!answer.package) throw new Error('服务器没有返回新包裹，请先到历史打包记录确认');
        return { made: answer.package, sent, values };
      },
      success: '打包成功',
      leave: false,
      // Rolls that turn out to have a package number leave the list after an error, so that the
      // next press can pack the others.
      reload: (error) => sift(error, ({ packageNumber }) => packageNumber != null),
      callback: async ({ made, sent, values }) => {
        // Others may have been scanned meanwhile.
        for (const { code } of sent) remove(code);
        setPacked(made);
        // Keeping the values yields the following number: 12 gives 13, and 99999 starts again at
        // 1. The styles in the form stay as they are.
        form.setFieldsValue({ packageNumber: await keepPackageValues(values) });
      },
    });

    const Fields = createFormElement(form, packingForm);
    const title = codes.last ? '选择布匹' : '布匹打包';
    return (
      <View style={TabbedDetailStyles.container}>
        <ScanNavBar
          codes={codes}
          title={codes.waiting ? '正在读取布匹信息...' : title}
          link={{ title: '历史打包记录', onPress: () => navigation.navigate('PackageHistory') }}
        />
        <ScanInput codes={codes} placeholder="手动输入布匹编号">
          <TextButton title="选择布匹" onPress={openPicker} />
        </ScanInput>
        <KeyboardScrollView contentContainerStyle={styles.content}>
          <Fields codes={codes} />
          {rolls.length === 0 && <ScanHint>请扫描或选择要打包的布匹</ScanHint>}
          <View style={styles.tiles}>
            <TileGrid perRow={4}>
              {rolls.map((roll) => (
                <PackingClothTile key={roll.id} cloth={roll} onDelete={remove} />
              ))}
            </TileGrid>
          </View>
        </KeyboardScrollView>
        <ScreenFooter count={rolls.length ? `已扫 ${rolls.length} 匹` : undefined}>
          <Button
            title="打包并打印不干胶"
            busyTitle="打包中..."
            busy={submitting}
            disabled={rolls.length === 0}
            onPress={sendsHere(submit)}
          />
        </ScreenFooter>
        <PrintBatchClothModal
          package={packed}
          newCreatePackage
          visible={!!packed}
          onSubmit={closePrinting}
          onClose={closePrinting}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  content: { paddingVertical: 10 },
  tiles: { paddingHorizontal: 7, paddingBottom: 20 },
});
