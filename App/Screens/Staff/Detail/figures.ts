/*
 * Describes, for each kind of work, its tab, its title and its sections of labelled functions that
 * turn statistics into text. Four small formatters do most of the work and settle how zero and
 * missing values read. Every function accepts a record without its fields and then gives an empty
 * text, so the figures can be read before there is an answer. Keys are what the screen shows, and
 * their order is the order on it.
 */
import type { BusinessStatsQuery } from '@/Data/generated/graphql';
import { figure, type Told } from '@/Utilities/figure';
import { floatNumberToFixed } from '@/Utilities/numbers';

/**
 * The statistics come as a list; this is one entry of it.
 */
type Stats = BusinessStatsQuery['businessStats'][number];

/** "12.5 米, 3 公斤"; what begins with 0 says nothing. */
const quantities = (list?: readonly string[]) =>
  (list ?? []).filter((text) => Number.parseFloat(text)).join(', ');

/** "3 单 (12.5 米)" */
function documents(count?: number, list?: readonly string[]) {
  // Here a count of 0 reads like a missing one, unlike in `counted`: the documents are left blank
  // and only the quantities may remain.
  const [number, amount] = [count ? `${count} 单` : '', quantities(list)];
  return number || amount ? `${number} (${amount})` : '';
}

/**
 * Sums of 0 aren't dropped here as `quantities` does with its texts; how each one reads is up to
 * `figure`. The default list steps in for undefined only.
 */
const money = (list: readonly Told<'value'>[] = [], comma = ', ') =>
  list.map((sum) => figure(sum, 'value')).join(comma);

/**
 * Compares with undefined on purpose: a count of 0 is a result and reads "0个", while an absent one
 * gives an empty text.
 */
const counted = (count: number | undefined, unit: string) => (count === undefined ? '' : `${count}${unit}`);

/**
 * The label is the key, so it can stand only once in a section, though "出仓单量" may recur in another
 * one.
 */
type Rows = Record<string, (stats: Partial<Stats>) => string>;

/**
 * The `Record` below requires an entry for each of these, so a new kind of work doesn't compile
 * until its figures are there.
 */
export type Work = 'sales' | 'design' | 'producer' | 'check';

/** What a staff member did, by kind of work: how each figure is called, and how it reads. An empty one shows as "-". */
export const figures: Record<Work, { tab: string; title: string; sections: Record<string, Rows> }> = {
  sales: {
    tab: '销售',
    title: '销售业绩',
    sections: {
      大货: {
        // A count of 2 with "12.5 米" and "0 公斤" reads "2 单 (12.5 米)", since the quantity of 0 is
        // filtered out first.
        出仓单量: (stats) => documents(stats.goodsShipmentCount, stats.goodsShipmentQuantities),
        发货金额: (stats) => money(stats.goodsShipmentPrices),
      },
      小样: {
        出仓单量: (stats) => documents(stats.samplesShipmentCount, stats.samplesShipmentQuantities),
        发货金额: (stats) => money(stats.samplesShipmentPrices),
      },
      退货: {
        退货数量: (stats) => quantities(stats.refundsQuantities),
        退货金额: (stats) => money(stats.refundsAmounts),
      },
      业绩: {
        业绩数量: (stats) => quantities(stats.salesQuantities),
        // These sums are joined by a full-width comma, the others by the default of `money`.
        业绩金额: (stats) => money(stats.salesPrices, '，'),
      },
    },
  },
  design: {
    tab: '设计',
    title: '设计业绩',
    sections: {
      配色花型: {
        // Nothing coloured yet still shows as "0个", not as "-".
        配色数量: (stats) => counted(stats.patternsColorerCount, '个'),
        大货出仓: (stats) => documents(stats.goodsPatternsColorerCount, stats.goodsPatternsColorerQuantities),
        小样出仓: (stats) =>
          documents(stats.samplesPatternsColorerCount, stats.samplesPatternsColorerQuantities),
      },
      描稿花型: {
        描稿数量: (stats) => counted(stats.patternsDrafterCount, '个'),
        大货出仓: (stats) =>
          documents(stats.draftedGoodsPatterensCount, stats.draftedGoodsPatterensQuantities),
        小样出仓: (stats) =>
          documents(stats.draftedSamplesPatterensCount, stats.draftedSamplesPatterensQuantities),
      },
      设计花型: {
        设计数量: (stats) => counted(stats.patternsDesignerCount, '个'),
        大货出仓: (stats) =>
          documents(stats.designedGoodsPatterensCount, stats.designedGoodsPatterensQuantities),
        小样出仓: (stats) =>
          documents(stats.designedSamplesPatterensCount, stats.designedSamplesPatterensQuantities),
      },
      退货: { 退货数量: (stats) => quantities(stats.patternsRefunds) },
      业绩: {
        业绩数量: (stats) => quantities(stats.patternsSales),
        业绩金额: (stats) => money(stats.patternsSalesPrices),
      },
    },
  },
  producer: {
    tab: '跟单',
    title: '跟单业绩',
    sections: {
      负责生产计划: {
        个数: (stats) => counted(stats.productionsProducerCount, '个'),
        数量: (stats) => quantities(stats.productionsProducerQuantities),
      },
      被分配生产计划: {
        个数: (stats) => counted(stats.productionsAssigneeCount, '个'),
        数量: (stats) => quantities(stats.productionsAssigneeQuantities),
      },
      参与生产计划: {
        个数: (stats) => counted(stats.productionsProducerAndPasserCount, '个'),
        数量: (stats) => quantities(stats.productionsProducerAndPasserQuantities),
        // A score of 0 counts as none and gives an empty text, where the counts above keep their
        // 0. `String` is there because every row must give text.
        平均美标得分: ({ productionsBatchClothsFpsPoint: score }) =>
          score ? String(floatNumberToFixed(score)) : '',
      },
    },
  },
  check: {
    tab: '验布',
    title: '验布业绩',
    sections: {
      创建布匹: {
        匹数: (stats) => counted(stats.batchClothsCount, '匹'),
        数量: (stats) => quantities(stats.batchClothsQuantities),
        标记瑕疵数: (stats) => counted(stats.defectsCount, '个'),
      },
    },
  },
};
