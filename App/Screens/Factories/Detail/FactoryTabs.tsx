/*
 * Shows the head of a factory, the way to its contacts and four tabs: stocks, receipts, exits and
 * usages. The exported component works out from the variables of the caller's query which goods
 * are meant and hands them to the inner one. A choice of kind or stock goes back to the caller
 * through `onTurn` and `onChoose`, and the caller then changes that query. The exits are narrowed
 * here instead, by a period. `isAuditing` removes the footer and is passed on to the other three
 * tabs.
 */
import { type ComponentProps, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { DateRangeField } from '@/Components/Dates/DateRangeField';
import { RecordHead } from '@/Components/Display/RecordHead';
import { Icon } from '@/Components/Icon';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { SelectField } from '@/Components/Pickers/SelectField';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SegmentTabs } from '@/Components/Tabs/SegmentTabs';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { Touchable } from '@/Components/Touchable';
import type { FactoryQuery, ProductVariantCategory } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import type { Choice } from '@/Forms/defineForm';
import { plainOptions } from '@/Forms/queryOptions';
import { stockOption } from '@/Forms/stockLine/stockTexts';
import { navigate, opens } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { namesOf } from '@/Utilities/texts';
import {
  type Factory,
  fetchAllFactoryStocks,
  fetchReceptionByFactoryId,
  type GoodsShown,
} from '../factoryQueries';
import { FactoryExits, type Period } from './FactoryExits';
import { FactoryInfo } from './FactoryInfo';
import { FactoryStocks } from './FactoryStocks';
import { FactoryUsages } from './FactoryUsages';
import { ReceivedLines } from './ReceivedLines';

type Props = {
  /** The factory with the goods that are shown: those of one kind, or some of them. */
  query: Partial<FactoryQuery> & {
    /**
     * Null is allowed beside a missing entry, because the caller lifts a narrowing by sending null
     * for it.
     */
    variables: { [Name in keyof GoodsShown]?: GoodsShown[Name] | null };
    loading: boolean;
    error?: Error;
    refetch: () => unknown;
  };
  factory: Factory;
  /** Turns to goods of another kind. */
  onTurn?: (variantCategory: ProductVariantCategory) => void;
  /** Shows one stock alone, among the goods of its kind. */
  onChoose?: (stock: Choice, variantCategory: ProductVariantCategory) => void;
  /** In an approval nothing is changed from here. */
  isAuditing?: boolean;
};

/**
 * Their order is the order of the segments. The chosen one is found by its id, so each kind that
 * the query can carry needs an entry; without one `findIndex` would give -1.
 */
const categories: readonly { id: ProductVariantCategory; name: string }[] = [
  { id: 'finished', name: '成品' },
  { id: 'raw', name: '坯布' },
  { id: 'intermediary', name: '半成品' },
  { id: 'material', name: '物料' },
];

/**
 * Gets `factoryId` and `goods` already settled, with a kind that is never null, so that the footer
 * and the tabs all speak of the same goods.
 */
const Tabs = withData(
  [
    fetchReceptionByFactoryId,
    fetchAllFactoryStocks,
    props<Props & { factoryId: string; goods: GoodsShown }>(),
  ],
  function Tabs({ receptions, allStocks, query, factory, isAuditing = false, ...given }) {
    const { factoryId, goods } = given;
    // Holds the id of the open page and starts with that of the first one. The footer compares it
    // with 'exits' to offer a range of days there and a choice of stock on the other tabs, so the
    // ids in `titles` must keep to these words.
    const [open, setOpen] = useState('stocks');
    const [showsAll, setShowsAll] = useState(false);
    // Turns the period into variables for the receptions. An empty one sends null for both days,
    // which means all times, because the defaults fill the entries that are missing. A full one
    // goes through as it is.
    const exits = useNarrowedList(
      receptions,
      'receptions',
      { period: [] as Period },
      ({ period: [startDate = null, endDate = null] }) => ({ startDate, endDate }),
    );
    const [start, end] = exits.state.period;
    // Only the value that the date field opens with when no period is set. It doesn't narrow the
    // exits, which show all times until a range is chosen.
    const today = formatDate(new Date());

    const { name, number, contacts, rawClothsStocks: stocks } = factory;
    // Shared by stocks, receipts and usages. The exits get just their list and the receptions, as
    // a kind of goods has no part in how they are narrowed here.
    const shown = { query, factory, factoryId, goods, isAuditing };
    /** How many there are of these goods; those of the kind before say nothing about them. */
    const counted = (name: string, count = 0) => (query.loading ? name : `${name} （${count}）`);
    // Stocks and receipts are counted by the length of the factory's own lists, exits and usages
    // by totals from a query, where a missing total counts as 0. Three stocks give "在厂库存 （3）", and
    // while the caller's query loads the title is just "在厂库存".
    const titles: ComponentProps<typeof SwipeTabs>['pages'] = [
      { id: 'stocks', title: counted('在厂库存', stocks.length), page: <FactoryStocks {...shown} /> },
      {
        id: 'received',
        title: counted('入厂记录', factory.rawClothsShipmentItems.length),
        page: <ReceivedLines {...shown} />,
      },
      {
        id: 'exits',
        title: counted('工厂出厂', receptions.receptions?.pageInfo.totalCount),
        page: <FactoryExits list={exits} receptions={receptions.receptions} />,
      },
      {
        id: 'usages',
        title: counted('投料记录', query.rawClothsUsagesMeta?.totalCount),
        page: <FactoryUsages {...shown} total={query.rawClothsUsagesMeta} />,
      },
    ];
    return (
      <>
        <RecordHead
          title={number ? `${name} - ${number}` : name}
          notes={[`对接人：${namesOf(factory.connectors, '、')}`]}
          badges={[[namesOf(factory.factoryTypes), 'blue']]}
          onPress={() => setShowsAll(true)}
        />
        <Touchable onPress={() => navigate('FactoryContacts', { id: factoryId })} style={styles.contacts}>
          <Text style={styles.text}>{`联系人 ( ${contacts.length} )`}</Text>
          <Icon name="ios-arrow-forward" size={16} color={Colors.rightArrow} />
        </Touchable>
        {given.onTurn && (
          <View style={styles.categories}>
            <SegmentTabs
              data={categories}
              segmentIndex={categories.findIndex(({ id }) => id === goods.variantCategory)}
              onTabChange={(_, { id }) => given.onTurn?.(id)}
            />
          </View>
        )}
        <SwipeTabs pages={titles} onOpen={setOpen} />
        {!isAuditing && (
          <ScreenFooter>
            <Button
              title="添加库存"
              look="ghost"
              onPress={opens('CreateRawClothsStock', {
                data: factory,
                variantCategory: goods.variantCategory,
              })}
            />
            {open === 'exits' ? (
              <DateRangeField
                title="日期筛选"
                value={start && end ? [start, end] : [today, today]}
                inner={<Button title="日期筛选" />}
                onChange={([from, to]) => exits.narrow({ period: [formatDate(from), formatDate(to)] })}
              />
            ) : (
              <SelectField
                filedStyle="button"
                label="产品筛选"
                title="产品筛选"
                value={null}
                {...plainOptions(allStocks, allStocks.factory?.allRawClothsStocks.map(stockOption))}
                onChange={(stock) =>
                  stock && given.onChoose?.(stock, stock.data.productVariant.variantCategory)
                }
              />
            )}
          </ScreenFooter>
        )}
        <FactoryInfo factory={factory} visible={showsAll} onClose={() => setShowsAll(false)} />
      </>
    );
  },
);

/** Who the factory is, what of the company lies there, and what came and went. */
export function FactoryTabs(given: Props) {
  // Only the kind gets a fallback: null or a missing one becomes 'finished', which marks the
  // segment "成品". The other variables pass on unchanged, null included, so that a chosen stock or
  // search text also holds for the tabs.
  const { variantCategory, ...narrowed } = given.query.variables;
  const goods = { ...narrowed, variantCategory: variantCategory ?? 'finished' };
  return <Tabs {...given} factoryId={given.factory.id} goods={goods} />;
}

const styles = StyleSheet.create({
  contacts: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 44,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
    borderTopWidth: 1,
    borderTopColor: Colors.border,
  },
  text: Texts.text,
  categories: { paddingHorizontal: 10, paddingVertical: 8, backgroundColor: Colors.snow },
});
