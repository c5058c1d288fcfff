/*
 * Shows the form for opening stock and sends it in one of two ways: roll by roll to a stock
 * position, or as one quantity and a count of rolls to a warehouse. The choice, byRoll, is worked
 * out on each render from the route, the company's setting and the category. It steers the form's
 * fields, the check and the mutation alike, so these three have to stay in step.
 */
import { MissingPage } from '@/Components/MissingRecord';
import type { ProductVariantCategory, QuantityUnit } from '@/Data/generated/graphql';
import { isOn } from '@/Data/permits';
import { warehouseStockDetailMode } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { FormScreen } from '@/Forms/FormScreen';
import { useFieldValue, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import { comesInRolls } from '@/Utilities/rollQuantities';
import { batchCreateBatchCloths, createWarehouseStock } from '../openingStockQueries';
import { type OpeningStock, openingStockFormDefinition } from './openingStockForm';

/** Takes down what lay in a warehouse before the company worked with the app. */
export const CreateWarehouseStock = withData(
  [createWarehouseStock, batchCreateBatchCloths, warehouseStockDetailMode],
  function CreateWarehouseStock({ createWarehouseStock, batchCreateBatchCloths, route, ...settings }) {
    const opened = paramsOf<'CreateWarehouseStock'>(route);
    const { isWarehouseDetailMode } = opened;
    /** The Work menu opens it without a word, and the company knows how it counts. */
    const isFromMenu = Object.keys(opened).length === 0;
    const companyMode = settings.warehouseStockDetailMode;
    const form = useForm<OpeningStock>();
    const chosen = useFieldValue(form, 'variantCategory')?.value as ProductVariantCategory | undefined;
    // A category named by the route wins over the one picked in the form; raw holds until there is
    // either.
    const variantCategory = opened.variantCategory ?? chosen ?? 'raw';
    // Any param at all rules out the company's setting: opened with just a variantCategory, the
    // form counts by total. Goods that don't come in rolls are never taken down by roll.
    const byRoll =
      (isFromMenu ? isOn(companyMode) : !!isWarehouseDetailMode) && comesInRolls(variantCategory);

    const goodsOf = ({ productVariant, unit }: OpeningStock) => ({
      productVariantId: productVariant.value,
      quantityUnit: unit.value as QuantityUnit,
    });
    const sending = useSubmit({
      form,
      // A text stops the sending, undefined lets it pass. By total, one of the two figures is
      // enough: no quantity and 3 rolls will do, 0 and 0 won't.
      check: ({ initialQuantity, initialBatchCount }: OpeningStock) => {
        if (byRoll) return initialQuantity?.rolls.length ? undefined : '请填写数量';
        const isThere = Number(initialQuantity?.typed) > 0 || (wholeNumber(initialBatchCount) ?? 0) > 0;
        return isThere ? undefined : '请填写数量或匹数';
      },
      send: (stock): Promise<unknown> => {
        const { warehouseId, initialQuantity, initialBatchCount } = stock;
        if (byRoll) {
          const quantities = initialQuantity!.rolls.map((roll) => floatNumberToFixed(roll));
          // By roll the warehouse isn't sent, just the third entry of stockPosition. The assertion
          // checks nothing, so the form has to see that it is filled. Equal quantities stay
          // separate entries, one for each roll.
          const input = { ...goodsOf(stock), stockPositionId: stock.stockPosition[2]!, quantities };
          return batchCreateBatchCloths({ variables: { input } });
        }
        // A count that was left empty goes out as 0.
        const input = {
          ...goodsOf(stock),
          warehouseId: warehouseId.value,
          initialQuantity: floatNumberToFixed(initialQuantity?.typed),
          initialBatchCount: wholeNumber(initialBatchCount) ?? 0,
        };
        return createWarehouseStock({ variables: { input } });
      },
      busy: '提交中...',
      success: '创建期初库存成功',
    });

    // Stands below the hooks, which have to run in the same order on every render. Other ways in
    // don't wait for the setting, since their mode comes from the route.
    if (isFromMenu && !companyMode.setting) return <MissingPage title="创建期初库存" query={companyMode} />;
    return (
      <FormScreen
        title="创建期初库存"
        fields={openingStockFormDefinition}
        host={{ byRoll, isFromMenu, initialData: { variantCategory, isOpening: true } }}
        {...sending}
      />
    );
  },
);
