/*
 * Draws one record of goods that were put into a plan and offers what can be done with it. The
 * source decides the form of the card: factory or warehouse stock gets a product and an amount,
 * while rolls are counted and listed when unfolded. The card looks up and changes nothing itself;
 * it calls the handlers it is given.
 */
import { StyleSheet, View } from 'react-native';
import { InfoRows } from '@/Components/Display/InfoRow';
import { RecordCard } from '@/Components/Display/RecordCard';
import { TextButton } from '@/Components/TextButton';
import { stockName, usedOf, variantName } from '@/Forms/stockLine/stockTexts';
import { navigate } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed } from '@/Utilities/numbers';
import type { PlanUsage } from './queries';

type Props = {
  usage: PlanUsage;
  /** Once it was looked up. */
  supplier?: string;
  /**
   * Asks for the supplier to be looked up. Its button goes once `supplier` has a text.
   */
  onSupplier: Press;
  /** Left out for who may not. */
  onEdit?: Press;
  /**
   * Having this handler isn't enough for the button: it is also bound to factory stock and not
   * shown for rolls.
   */
  onRemove?: Press;
};

/** Goods that were put into a plan: from a factory's stock, from a warehouse, or roll by roll. */
export function PlanUsageCard({ usage, supplier, onSupplier, onEdit, onRemove }: Props) {
  const { rawClothsStock: stock, warehouseStock: loose, batchCloths: rolls } = usage;
  // Quantities are formatted from this and not from the usage itself.
  const used = usedOf(usage);
  // Rolls take precedence: with at least one, the product and amount rows, editing, voiding and
  // the way to the stock all go, even if a stock is set.
  const isRolls = rolls.length > 0;
  // Factory stock is asked first, then the warehouse. With neither there is no name.
  const product = stock
    ? stockName(stock)
    : loose && `${loose.warehouse.name} - ${variantName(loose.productVariant)}`;
  // A count of 3 adds (共 3 匹) behind the quantity; a count of 0 or none adds nothing.
  const amount = `${figure(used, 'quantity')}${usage.batchCount ? ` (共 ${usage.batchCount} 匹)` : ''}`;
  return (
    <RecordCard
      record={usage}
      badges={[usage.auto && ['系统投坯', 'blue']]}
      labelWidth="narrow"
      rows={[
        ['投料时间', formatTime(usage.createdAt)],
        usage.creator && ['投料人', usage.creator.name],
        !isRolls && ['产品', product],
        !isRolls && ['投料数量', amount],
        !!usage.cachedStockQuantity && ['投完剩余数量', figure(used, 'cachedStockQuantity')],
        !!usage.cachedStockBatchCount && [
          '投完剩余匹数',
          `${floatNumberToFixed(usage.cachedStockBatchCount)} 匹`,
        ],
        usage.dyeVatNumber && ['缸号', usage.dyeVatNumber],
        supplier && ['供应商', supplier],
      ]}
      unfolds={{
        count: rolls.length,
        title: '投坯布匹',
        // Numbers are padded to two digits, so the first roll is 01 and the tenth 10; from 100 on
        // they are simply longer.
        draw: () => (
          <InfoRows
            rows={rolls.map((roll, index) => [
              `${String(index + 1).padStart(2, '0')}  ${variantName(roll.productVariant)}`,
              figure(roll, 'unifieldLabelValue'),
            ])}
          />
        ),
      }}
      onPress={
        stock && !isRolls ? () => navigate('RawClothInFactory', { data: { id: stock.id } }) : undefined
      }
    >
      <View style={styles.actions}>
        {!supplier && <TextButton title="查看供应商" onPress={onSupplier} />}
        {onEdit && !isRolls && <TextButton title="编辑" onPress={onEdit} />}
        {onRemove && stock && !isRolls && <TextButton title="作废" onPress={onRemove} />}
      </View>
    </RecordCard>
  );
}

/**
 * The buttons wrap onto a second line when they don't fit, hence the row gap beside the column
 * gap.
 */
const styles = StyleSheet.create({
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', columnGap: 24, rowGap: 16 },
});
