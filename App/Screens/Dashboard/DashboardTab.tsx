/*
 * Shows one dashboard panel at a time beneath a row of tabs. The index of the chosen tab is the
 * only state: the header reports a press, choose stores the index, and the index picks the panel
 * from the list. The signed-in staff member decides whether a panel appears at all, and the
 * separate dashboard permission whether it may show prices.
 */
import { type ComponentType, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MissingRecord } from '@/Components/MissingRecord';
import { NoAccess } from '@/Components/NoAccess';
import { Touchable } from '@/Components/Touchable';
import { fetchCurrentStaffWithMenu } from '@/Data/currentStaffQueries';
import { isDenied, isPermitted } from '@/Data/permits';
import { AppDashboardPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { ColorSet, Colors, Shades } from '@/Theme/Themes';
import { DashboardFinance } from './Panels/DashboardFinance';
import { DashboardQc } from './Panels/DashboardQc';
import { DashboardSale } from './Panels/DashboardSale';
import { DashboardWarehouse } from './Panels/DashboardWarehouse';

/**
 * Order matters twice: it is the order of the tabs, and the position is what the state stores. A
 * press on 财务 gives 3, and panels[3] is DashboardFinance. Titles also serve as React keys in the
 * header, so they have to differ.
 */
const panels: readonly (readonly [title: string, Panel: ComponentType<{ isViewPrice: boolean }>])[] = [
  ['销售', DashboardSale],
  ['仓库', DashboardWarehouse],
  ['质检', DashboardQc],
  ['财务', DashboardFinance],
];

/** The company's figures at a glance. Only the chosen panel is there, and asks for its figures. */
export const DashboardTab = withData(
  [fetchCurrentStaffWithMenu, AppDashboardPermission],
  function DashboardTab({ currentStaffWithMenu: staff, AppDashboardPermission: permission }) {
    const [chosen, setChosen] = useState(0);
    // A press on the open tab does nothing. Any other press asks for the permission again but
    // doesn't wait for it: the new panel opens with the answer known so far and is drawn again if
    // that changes.
    const choose = (index: number) => {
      if (index === chosen) return;
      void permission.refetch();
      setChosen(index);
    };
    // The index comes from the header, which is built from this same list, so there is an entry
    // for it. As each entry is another component, React unmounts the old panel on a switch and its
    // local state is lost.
    const [, Panel] = panels[chosen]!;
    return (
      <View style={styles.page}>
        <DashboardHeader menuData={panels.map(([title]) => title)} active={chosen} onChange={choose} />
        {!staff.viewer ? (
          <MissingRecord query={staff} />
        ) : isDenied(staff.viewer, 'Dashboard') ? (
          <NoAccess />
        ) : (
          <Panel isViewPrice={isPermitted(permission, 'view_price')} />
        )}
      </View>
    );
  },
);

type HeaderProps = { menuData: readonly string[]; active: number; onChange: (index: number) => void };

/**
 * Stays visible when the panel is replaced by a message, because the parent draws it outside that
 * choice.
 */
function DashboardHeader({ menuData, active, onChange }: HeaderProps) {
  // The height of the status bar or notch is added as padding, so the background reaches the top
  // edge while the titles stay below it.
  const { top } = useSafeAreaInsets();
  return (
    <View role="tablist" style={[styles.header, { paddingTop: top }]}>
      {menuData.map((title, index) => (
        <Touchable
          key={title}
          role="tab"
          selected={index === active}
          onPress={() => onChange(index)}
          style={styles.segment}
        >
          <Text style={index === active ? styles.activeTitle : styles.title}>{title}</Text>
          <View style={[styles.mark, index === active && styles.activeMark]} />
        </Touchable>
      ))}
    </View>
  );
}

/**
 * Both kinds of tab end up equally high, so the header doesn't jump on a switch: the active title
 * takes 38 and its mark 14 with margins, 52 in all, the others 30 and 14, and both stay under the
 * minimum of 56. The mark is there for every tab and only gets its colour when active.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Shades.page },
  header: {
    minHeight: 72,
    paddingHorizontal: 7,
    flexDirection: 'row',
    alignItems: 'flex-end',
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: '#E1E6EB',
  },
  segment: {
    minHeight: 56,
    minWidth: 46,
    paddingHorizontal: 8,
    justifyContent: 'flex-end',
    alignItems: 'center',
  },
  activeTitle: { fontSize: 30, lineHeight: 38, fontWeight: 'bold', color: ColorSet.title },
  title: { fontSize: 15, lineHeight: 30, color: 'rgba(18, 22, 31, 0.8)' },
  mark: { width: 14, height: 4, marginTop: 6, marginBottom: 4 },
  activeMark: { borderRadius: 2, backgroundColor: '#3F97FF' },
});
