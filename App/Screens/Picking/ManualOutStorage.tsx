import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { InputModal } from '@/Components/Inputs/InputModal';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchRecommandedShipmentItemBatchCloths } from '@/Screens/BatchCloths/pickingQueries';
import { useNewRolls } from '@/Screens/BatchCloths/useNewRolls';
import type { Screen } from '@/Store/nav';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts } from '@/Theme/Themes';
import { getErrorMessage } from '@/Utilities/errors';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { noop } from '@/Utilities/noop';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { lengthUnit } from '@/Utilities/optionConstants';
import { Toast } from '@/Utilities/Toast';
import { batchDivideAndPickingBatchCloth } from './queries';
import { allocatedText, type ShipmentLine } from './shipmentLine';
import type { Picking } from './usePicking';

type Props = {
  open: boolean;
  onClose: () => void;
  /** The line, as its opener lists it, and as it is now. */
  product: any;
  line: ShipmentLine | undefined;
  firstRoll?: { unifieldLabelUnitLabel?: Label | null };
  /** Its rolls may come from any warehouse, and none is cut for it. */
  isTransfer: boolean;
  /** A roll was made, and isn't on the line. */
  onRefused: (code: string) => void;
  picking: Pick<Picking, 'pickAloud' | 'addedSome' | 'removed' | 'refresh' | 'tellOpener'>;
};

type Way = 'create' | 'cut';

const isLength = (unit?: string | null) => unit === 'meter' || unit === 'yard';

/** Picks by a typed length: a roll without a label, one of just that length, or a piece of a longer one. */
export const ManualOutStorage = withData(
  [fetchRecommandedShipmentItemBatchCloths, batchDivideAndPickingBatchCloth, props<Props>()],
  function ManualOutStorage({
    open,
    onClose,
    product,
    line,
    firstRoll,
    isTransfer,
    onRefused,
    picking,
    ...data
  }) {
    const newRolls = useNewRolls();
    const [length, setLength] = useState('');
    const [prefersStock, setPrefersStock] = useState(false);
    const [chosenUnit, setUnit] = useState(() =>
      lengthUnit.find(({ value }) => value === product.batchCloths?.[0]?.unifieldLabelUnitLabel?.name),
    );

    const productVariantId: string = product.productVariant.id;
    const ownUnit: string | undefined = product.quantityUnitLabel?.name;
    const typedUnit = chosenUnit?.value ?? firstRoll?.unifieldLabelUnitLabel?.name;
    const unit = (isLength(ownUnit) && typedUnit) || undefined;
    const unitText =
      chosenUnit?.label ?? typeToLabel(firstRoll?.unifieldLabelUnitLabel ?? line?.quantityUnitLabel);
    const { warehouse, batchCategory } = line?.shipment ?? {};
    const isSample = batchCategory === 'samples';
    const quantity = floatNumberToFixed(length);

    async function create() {
      const input = {
        manual: true,
        shortcut: true,
        stockPositionId: warehouse?.defaultPosition?.id ?? warehouse?.firstPosition?.id,
        actualValue: quantity,
        productVariantId,
        actualUnit: (unit ?? ownUnit) as QuantityUnit | undefined,
      };
      newRolls.prepare(input);
      const roll = await newRolls.make(input, noop).finally(() => setLength(''));
      if (!roll) throw new Error('服务器没有返回新布匹，请先确认是否已经创建');
      picking.tellOpener();
      try {
        await picking.pickAloud({ code: roll.code, lineId: product.id });
      } catch (error) {
        onRefused(roll.code);
        throw new Error(`布匹 ${roll.code} 已创建，但没有配货：${getErrorMessage(error)}`);
      }
    }

    const free = { productVariantId, allocating: false, holding: false };

    async function choose() {
      const filter = {
        ...free,
        warehouseId: isTransfer ? null : warehouse?.id,
        labelValue: quantity,
        sample: isSample ? null : false,
      };
      const { batchCloths } = await data.recommandedBatchCloths.ask(filter);
      if (!batchCloths.nodes.length) return Toast.short('没有相关布匹，请手动创建');
      setLength('');
      onClose();
      navigate('PickedBatchClothDetail', {
        defaultFilterValue: { ...filter, shipmentItemId: null },
        noWarehouse: true,
        mode: 'outOfStock',
        onItemPress: ({ code }: { code: string }) => picking.pickAloud({ code, lineId: product.id }),
        shipmentRefetch: () => picking.removed(product.id, 0),
      });
    }

    async function cut() {
      const filter = { ...free, warehouseId: warehouse?.id, stockStatus: 'in_stock' as const };
      const { batchCloths } = await data.recommandedBatchCloths.ask(filter);
      setLength('');
      if (!batchCloths.nodes.length) return Toast.short('该产品暂无在库布匹，请确认操作合规。');
      onClose();
      const orderBy = { field: isSample ? 'CreatedAt' : 'Sample', direction: 'DESC' };
      navigate('DivideAndPickingBatchCloth', {
        defaultFilterValue: { ...filter, shipmentItemId: null, orderBy },
        sample: isSample,
        submit: async (cloths: readonly { id: string }[] = [], navigation: Screen['navigation']) => {
          const ids = cloths.map(({ id }) => id);
          const quantityUnit = unit as QuantityUnit | undefined;
          const input = { shipmentItemId: product.id, divide: quantity, ids, sample: isSample, quantityUnit };
          try {
            await data.batchDivideAndPickingBatchCloth({ variables: { input } });
          } catch (error) {
            // Without an answer it may have been done.
            void picking.refresh();
            throw error;
          }
          void picking.addedSome();
          Toast.success('出仓成功');
          navigation.goBack();
        },
      });
    }

    const { submit, submitting } = useSubmit<Way, void>({
      check(way) {
        if (!(quantity > 0)) return '请输入长度';
        if (way === 'cut') return true;
        if (!warehouse) return `请选择${isTransfer ? '调仓单来源' : '出仓单'}仓库后再手动出仓`;
        return prefersStock || newRolls.isMeant(productVariantId, quantity);
      },
      send: (way) => (way === 'cut' ? cut() : prefersStock ? choose() : create()),
    });

    return (
      <InputModal
        visible={open}
        title="布匹信息"
        saveText=" "
        width={300}
        needKeyboardAware
        onSave={() => {
          void submit('create');
          onClose();
        }}
        onClose={onClose}
      >
        <Text style={styles.picked}>
          当前已出仓 {line?.batchCount ?? 0} 匹 {line && allocatedText(line)}
        </Text>
        <TextInputField
          autoFocus
          label="长度"
          unit={unitText}
          placeholder="请输入长度"
          keyboardType="numeric"
          value={length}
          onChange={setLength}
        />
        {!line?.batchCount && isLength(line?.quantityUnitLabel?.name) && (
          <OptionButtonsField title="单位" data={lengthUnit} value={chosenUnit} onChange={setUnit} />
        )}
        <ToggleField label="优先选择布匹" checked={prefersStock} onChange={setPrefersStock} />
        <View style={styles.buttons}>
          <Button
            look="ghost"
            title="创建出仓"
            busyTitle="创建中..."
            busy={submitting}
            onPress={() => submit('create')}
            style={styles.button}
          />
          {!isTransfer && (
            <Button
              title="剪样模式"
              disabled={submitting}
              onPress={() => submit('cut')}
              style={styles.button}
            />
          )}
        </View>
      </InputModal>
    );
  },
);

const styles = StyleSheet.create({
  picked: {
    paddingHorizontal: 20,
    paddingVertical: 10,
    fontSize: Fonts.size.small,
    color: Colors.description,
  },
  buttons: { flexDirection: 'row', gap: 10, padding: 10, backgroundColor: Colors.snow },
  button: { flex: 1 },
});
