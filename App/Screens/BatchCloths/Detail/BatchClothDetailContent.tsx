/*
 * Shows the head of a roll and, below a row of tabs, the records that belong to the chosen tab.
 * The tabs are built from the roll's own lists on each render, so counts and rows follow the data.
 * State holds just the name of the chosen tab; position, heading and rows are looked up from it.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import { BatchClothListItem } from '@/Components/Rolls/BatchClothListItem';
import { TileGrid } from '@/Components/Rolls/RollTile';
import { SegmentTabs } from '@/Components/Tabs/SegmentTabs';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { FullBatchClothFragment } from '@/Data/generated/graphql';
import { hasRole } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import { Colors, Metrics, Shades } from '@/Theme/Themes';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { ActivityRow, DefectRow, SampleCutRow } from './BatchClothDetailRows';
import { BatchClothHead } from './BatchClothHead';

type Props = {
  batchCloth: FullBatchClothFragment;
  /** Shown for an approval: nothing leads away from it. */
  isAuditing?: boolean;
};

/**
 * `extraString` is the number of rows. It goes to the tab bar and also decides between the rows
 * and the empty view.
 */
type Tab = { name: string; extraString: number; head?: ReactNode; rows: ReactNode };

/** The server counts and grades; this only tells it. */
function qualityOf({ defectsMeta }: FullBatchClothFragment) {
  // Points and score are left out of the sentence where they format to nothing, whereas the count
  // falls back to 0 and the grade to '暂无'.
  const points = floatNumberToFixed(defectsMeta?.totalDeductPoints);
  const score = floatNumberToFixed(defectsMeta?.totalFps);
  return [
    `本布匹共有瑕疵 ${defectsMeta?.totalCount ?? 0} 个`,
    points && `总扣分 ${points} 分`,
    score && `当前布匹得分 ${score}`,
    `等级 ${defectsMeta?.qcLevel ?? '暂无'}`,
  ]
    .filter(Boolean)
    .join('，');
}

/** What a roll is, and under tabs the rolls in it, its defects, what was cut off, and what happened to it. */
export const BatchClothDetailContent = withData(
  [fetchCurrentStaffWithRole, props<Props>()],
  function BatchClothDetailContent({ batchCloth: cloth, isAuditing = false, currentStaffWithRole }) {
    // A name and not an index, because the tab for child rolls shifts the others: '瑕疵记录' is at 0
    // without children and at 1 with them.
    const [open, setOpen] = useState('');
    // Activities can be followed only by a viewer with the role `root`, and not while an approval
    // is shown.
    const mayFollow = !isAuditing && hasRole(currentStaffWithRole.viewer, 'root');
    const { children, defects, dividedTo, activities } = cloth;

    const tabs: Tab[] = [
      {
        name: '瑕疵记录',
        extraString: defects.length,
        head: <Text style={styles.quality}>{qualityOf(cloth)}</Text>,
        rows: defects.map((defect) => (
          <DefectRow key={defect.id} defect={defect} unit={cloth.unifieldLabelUnitLabel} />
        )),
      },
      {
        name: '剪样记录',
        extraString: dividedTo.length,
        rows: dividedTo.map((cut) => <SampleCutRow key={cut.id} cut={cut} />),
      },
      {
        name: '生命周期',
        extraString: activities.length,
        rows: activities.map((activity) => (
          <ActivityRow key={activity.id} activity={activity} mayFollow={mayFollow} />
        )),
      },
    ];
    // Put in front, so that a parent roll opens with the rolls it holds.
    if (children.length) {
      tabs.unshift({
        name: '子布匹',
        extraString: children.length,
        rows: (
          <TileGrid perRow={4}>
            {children.map((child) => (
              <BatchClothListItem
                key={child.id}
                item={child}
                needDyeVat={child.variantCategory === 'finished'}
              />
            ))}
          </TileGrid>
        ),
      });
    }
    // `findIndex` gives -1 for a name that no tab has, for instance '子布匹' once the last child is
    // gone; `Math.max` turns that into 0, the first tab.
    const shown = Math.max(
      0,
      tabs.findIndex(({ name }) => name === open),
    );
    // There are at least three tabs and `shown` is never out of range, so the `!` holds.
    const { head, rows, extraString } = tabs[shown]!;
    // The sticky index counts the direct children: the head is 0 and the tabs are 1. Another
    // element above the tabs would make the wrong one stick.
    return (
      <ScrollView stickyHeaderIndices={[1]} contentContainerStyle={extraString ? styles.page : styles.whole}>
        <BatchClothHead cloth={cloth} isAuditing={isAuditing} />
        <View style={styles.tabs}>
          <SegmentTabs data={tabs} segmentIndex={shown} onTabChange={(_, { name }) => setOpen(name)} />
        </View>
        {head}
        {extraString ? rows : <ListEmptyView style={styles.nothing} />}
      </ScrollView>
    );
  },
);

/**
 * `flexGrow` lets the content fill the screen even when it is short, so that the empty view can
 * take up the height left below the tabs.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, paddingBottom: 20 },
  whole: { flexGrow: 1 },
  nothing: { flexGrow: 1, height: 'auto', paddingBottom: 30 },
  tabs: {
    padding: 10,
    backgroundColor: Colors.background,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  quality: {
    alignSelf: 'center',
    marginHorizontal: 10,
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderRadius: 16,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 18,
    textAlign: 'center',
    color: Colors.description,
    backgroundColor: Shades.listLine,
  },
});
