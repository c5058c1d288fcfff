/*
 * Lays out the detail screen of a reception, whatever its status, and leaves the cards of its
 * lines to the caller. The query comes in from outside and is refetched here when the list is
 * pulled anew and before voiding. Lines, comparison and title become rows of one list, each row
 * carrying its own draw function. If the status calls for another route than the current one, the
 * screen replaces itself.
 */
import { type ReactElement, type ReactNode, useCallback, useEffect } from 'react';
import { View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { useNamed } from '@/Components/useOffers';
import type { ReceptionFragment, ReceptionItemFragment } from '@/Data/generated/graphql';
import { type Data, props, withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { ReceiptPhotos } from '@/Forms/records/ReceiptPhotos';
import { useVoid } from '@/Forms/records/useVoid';
import { SectionTitle } from '@/Scanning/SectionTitle';
import { opens, paramsOf, replace } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { isFinished } from '@/Utilities/productionSteps';
import { receptionRoute } from '@/Utilities/routes';
import { deleteReception } from '../changeQueries';
import type { fetchReception } from '../queries';
import { ReceptionHeaderCard } from './ReceptionHeaderCard';
import { type LineActions, useLineActions } from './useLineActions';

type Query = Data<[typeof fetchReception]>['reception'];
type DrawLine = (item: ReceptionItemFragment) => ReactElement;

type Props = {
  query: Query;
  /** Beside voiding and correcting it. */
  menu?: (reception: ReceptionFragment) => readonly { label: string; onPress: () => void }[];
  /**
   * `actions` come from the frame, which also draws the menu that belongs to them; a card only has
   * to pass them on.
   */
  drawItem: (item: ReceptionItemFragment, actions: LineActions) => ReactElement;
  /** For those who may compare the quantities of each line. */
  drawComparison?: DrawLine;
  /** Below the lines. */
  foot?: (reception: ReceptionFragment) => ReactNode;
};

/** Goods go back to the plan that made them. One that has ended stays so, and nobody looks for goods there. */
const goesBackTo = (plan: ReceptionFragment['production'] | undefined) =>
  plan && isFinished(plan) ? `产品会回到生产计划 ${plan.sn}，再次出厂前请先在计划中点“重新出厂”` : undefined;

/** One reception: what it is, its photos, its lines, and what was said about it. */
export const ReceptionFrame = withData(
  [deleteReception, props<Props>()],
  function ReceptionFrame({ query, menu, drawItem, drawComparison, foot, route, ...others }) {
    // Empty until there is an answer, and also when there is no such reception. The hooks below
    // run in that case too, hence the optional chaining in them.
    const { reception } = query;
    useNamed(reception);
    // `colourMenu` has to be drawn once in the frame, outside the list, for the actions that the
    // lines share.
    const { actions, colourMenu } = useLineActions();
    const { voids } = useVoid({
      record: `入仓单 ${reception?.number ?? ''}`,
      question: { title: '作废入仓单', message: '您确认要作废该入仓单吗', confirm: '确认作废' },
      rolls: {
        of: '入仓单',
        // Fetches again so that the question rests on the present state of the plan. `stays` is
        // undefined without a plan, or while the plan is unfinished.
        async look() {
          const now = await query.refetch();
          return { ...now, stays: goesBackTo(now.reception?.production) };
        },
      },
      by: others.deleteReception,
      send: (id, withBatchCloths) =>
        others.deleteReception({ variables: { input: { id, withBatchCloths } } }),
      success: '删除入仓单成功！',
      leave: route.key,
      blocked: { destroyingType: 'Reception', key: route.key },
    });
    // Can stay the same function for good, as it uses nothing but the row. What changes between
    // renders sits in the `draw` of each row.
    const drawRow = useCallback((row: Row) => row.draw(), []);

    // Whoever has opened it from another record didn't know its status, and a colleague may have signed for it meanwhile.
    const fitting = reception && receptionRoute(reception.status);
    // Does nothing while no reception is loaded. The new screen gets the same params, and since
    // its name then fits the status, the replacing ends there.
    useEffect(() => {
      if (fitting && fitting !== route.name)
        replace(route.key, fitting, paramsOf<'IncomingStorageDetail'>(route));
    }, [fitting]);

    // Must stay below all hooks: returning earlier would change how many of them run between two
    // renders.
    if (!reception) return <MissingPage title="入仓单详情" query={query} />;

    const { id, items } = reception;
    // May be false or null when the caller has nothing to offer; the footer is then left out
    // altogether, not drawn empty.
    const belowLines = foot?.(reception);
    const rows: Row[] = items.map((item) => ({ id: item.id, draw: () => drawItem(item, actions) }));
    // With 3 lines this makes 7 rows: 3 cards, the title and 3 comparisons. A line appears twice,
    // so its second row needs an id of its own.
    if (drawComparison) {
      rows.push(
        { id: 'comparison', draw: () => <SectionTitle>正品数量对照表</SectionTitle> },
        ...items.map((item) => ({ id: `${item.id} compared`, draw: () => drawComparison(item) })),
      );
    }
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="入仓单详情"
          rightElement={
            <PopoverMenu
              data={[
                { label: '作废入仓单', onPress: voids(id) },
                { label: '修改入仓单', onPress: opens('UpdateReception', { data: reception }) },
                ...(menu?.(reception) ?? []),
              ]}
            />
          }
        />
        <SwipeTabs
          pages={[
            {
              id: 'information',
              title: '基础信息',
              page: (
                <>
                  <PaginatedList
                    data={rows}
                    renderItem={drawRow}
                    onFetch={() => query.refetch()}
                    ListEmptyComponent={null}
                    ListHeaderComponent={
                      <>
                        <ReceptionHeaderCard data={reception} />
                        <SectionTitle>物流底单</SectionTitle>
                        <ReceiptPhotos
                          attachableType="Reception"
                          attachableId={id}
                          attribute="attachments"
                          photos={reception.attachments}
                        />
                        <SectionTitle>产品列表</SectionTitle>
                      </>
                    }
                  />
                  {!!belowLines && <ScreenFooter>{belowLines}</ScreenFooter>}
                </>
              ),
            },
            activityTab(reception, 'Reception'),
          ]}
        />
        {colourMenu}
      </View>
    );
  },
);

/**
 * One entry of the list, whatever it shows. `id` must be unique among lines, title and
 * comparisons.
 */
type Row = { id: string; draw: () => ReactElement };
