/*
 * Draws a card for one withdrawal of cloth by a production plan, with the amount, who recorded it
 * and when, and builds the line of text that sums up a filtered list of them.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import type { FactoryQuery, RawClothsUsageFragment } from '@/Data/generated/graphql';
import { rollsAndQuantity, stockName, usedOf } from '@/Forms/stockLine/stockTexts';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';

type Props = {
  usage: RawClothsUsageFragment;
  /** Where not all of them took the same. */
  namesGoods?: boolean;
  /** To its plan. */
  isLink: boolean;
};

/** What a production plan took of goods at a factory. */
export function UsageCard({ usage, namesGoods = false, isLink }: Props) {
  // Both may be missing. Without a plan the card has no title and cannot be pressed, even with
  // isLink set; without a stock the row naming the goods is left out.
  const { production: plan, rawClothsStock: stock } = usage;
  return (
    <RecordCard
      record={usage}
      title={plan?.sn}
      rows={[
        namesGoods && stock && ['产品：', stockName(stock)],
        [
          namesGoods ? '投料详情：' : '投料数量：',
          rollsAndQuantity(usage.batchCount, figure(usedOf(usage), 'quantity')),
        ],
        ['操作人：', usage.creator?.name],
        ['操作时间：', formatDate(usage.createdAt, 'YYYY-MM-DD HH:mm')],
        usage.dyeVatNumber && ['缸号：', usage.dyeVatNumber],
      ]}
      onPress={plan && isLink ? () => navigate('ProductionDetail', { data: { id: plan.id } }) : undefined}
    />
  );
}

/**
 * Gives nothing until the totals are there. An empty total quantity reads as zero: 3 uses without
 * one give "共 3 次，0 米".
 */
export const usedInAll = (total: FactoryQuery['rawClothsUsagesMeta'] | undefined) =>
  total && `当前筛选结果投料共 ${total.totalCount} 次，${total.totalQuantity || '0 米'}`;
