/*
 * Shows the head of a pattern above a two-column list of its colourways, with the approval bar at
 * the foot. The route brings the pattern's id, while the query, the deletion and the permission
 * come in through withData. The approval record serves twice: it feeds the bar and decides whether
 * there is a menu. Editing starts from a colourway's card and passes a permission check first.
 */
import { StyleSheet, Text, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { isPermitted } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { ApprovalBar } from '@/Forms/records/ApprovalBar';
import { useVoid } from '@/Forms/records/useVoid';
import { navigate, opens, paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Texts } from '@/Theme/Themes';
import { Toast } from '@/Utilities/Toast';
import { deletePattern, factoryPatternPermission, fetchPattern } from '../colorQueries';
import { ColourwayCard } from './ColourwayCard';
import { PatternHead } from './PatternHead';

/** One pattern with its colourways. Who may approve it decides here. */
export const PatternDetail = withData(
  [fetchPattern, deletePattern, factoryPatternPermission],
  function PatternDetail({ pattern: query, deletePattern, factoryPatternPermission, route }) {
    const { patternId } = paramsOf<'PatternDetail'>(route);

    // Stands before the early return below because hooks must run in the same order on each
    // render, also while there is no pattern yet.
    const { voids } = useVoid({
      question: { title: '提醒', message: '确认要删除该花型吗？' },
      by: deletePattern,
      success: '删除成功',
      leave: route.key,
      blocked: { destroyingType: 'Pattern' },
    });

    const { pattern } = query;
    // From here on the pattern is known to exist, so the code below reads it without checks.
    if (!pattern) return <MissingPage title="花型详情" query={query} />;

    const { creationAuditing: approval, factoryPatterns: colourways } = pattern;
    // For whoever can approve, the menu is empty and its button is left out of the bar. Without an
    // approval record canApprove is undefined, and both entries are there.
    const menu = approval?.canApprove
      ? []
      : [
          {
            label: '创建花色',
            onPress: opens('CreateFactoryPattern', { patternId }),
          },
          { label: '删除花型', onPress: voids(pattern) },
        ];
    // The permission is looked at when the card is touched, and a refusal is told by a toast
    // instead of a hidden button. The colourway goes along as factoryPattern; creating one from
    // the menu passes the patternId alone.
    const edit = (factoryPattern: (typeof colourways)[number]) => {
      if (isPermitted(factoryPatternPermission, 'update'))
        navigate('CreateFactoryPattern', { patternId, factoryPattern });
      else Toast.fail('您当前没有编辑权限，请联系系统管理员');
    };

    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="花型详情" rightElement={menu.length > 0 && <PopoverMenu data={menu} />} />
        <PaginatedList
          data={colourways}
          numColumns={2}
          noRefresh
          ListHeaderComponent={
            <>
              <PatternHead data={pattern} />
              <Text style={styles.heading}>{`花色 ( ${colourways.length} )`}</Text>
            </>
          }
          renderItem={(colourway) => (
            <ColourwayCard data={colourway} onEdit={sends('updateFactoryPattern', () => edit(colourway))} />
          )}
        />
        <ApprovalBar approval={approval} route={route} />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  heading: { ...Texts.title, paddingTop: 15, paddingHorizontal: 12 },
});
