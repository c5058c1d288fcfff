/*
 * Shows one sampling task in three tabs: its facts, the sample and the payables. The task comes
 * from a single query, and `useStrikeOffSteps` works out from it which menu entries and buttons
 * are offered. Its status then decides the foot of the page: a task in 'pending_approval' gets the
 * approval bar, any other gets the buttons, if there are some.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { TextButton } from '@/Components/TextButton';
import { useNamed } from '@/Components/useOffers';
import { useSeesCustomers } from '@/Data/sight';
import { withData } from '@/Data/withData';
import { CustomFieldValues } from '@/Forms/customFields/CustomFieldValues';
import { ApprovalBar } from '@/Forms/records/ApprovalBar';
import { RefusedNotice } from '@/Forms/records/RefusedNotice';
import { PayableCard } from '@/Screens/Payables/PayableCard';
import { navigate } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { namesOf } from '@/Utilities/texts';
import { fetchStrikeOff } from '../queries';
import { StrikeOffSampleCard } from './StrikeOffSampleCard';
import { useStrikeOffSteps } from './useStrikeOffSteps';

/** One sampling task: what it is for, the sample, and what is payable for it. */
export const StrikeOffDetail = withData(
  [fetchStrikeOff],
  function StrikeOffDetail({ strikeOff: query, route }) {
    // Without this right the customer's row is left out of the facts altogether, label included.
    const seesCustomers = useSeesCustomers();
    const task = query.strikeOff;
    // Stands before the early return and takes a task that may be missing, because React needs the
    // same hooks to run in the same order at every render.
    useNamed(task, task?.producers);
    // The hook gives back a function instead of the steps themselves. It can thus be called here,
    // while the task may be missing, and be given the task once that is known to exist.
    const stepsOf = useStrikeOffSteps({ routeKey: route.key });
    if (!task) return <MissingPage title="打样详情页" query={query} />;

    // `acting` comes from the same steps and disables all the footer's buttons together, not just
    // the one that was pressed.
    const { menu, buttons, acting } = stepsOf(task);
    // Used twice below: while the task waits for approval, the sample card may not be edited, and
    // the approval bar takes the place of the buttons. The menu doesn't look at it here.
    const isWaiting = task.status === 'pending_approval';
    // Rows with a condition pass a falsy entry in place of a label and value, so a task without a
    // note hands over no note row. The other rows are handed over even when their value is
    // missing. The company's own fields get a card only if there are some.
    const information = (
      <ScrollView contentContainerStyle={styles.page}>
        <Card bodyStyle={styles.card}>
          <View style={styles.head}>
            <Text role="heading" style={Texts.heading}>
              {typeToLabel(task.statusLabel)}
            </Text>
            {task.activities.length > 0 && (
              <TextButton
                title="最新动态"
                onPress={() => navigate('StrikeOffTimeLine', { strikeOffId: task.id })}
              />
            )}
          </View>
          <Facts
            facts={[
              seesCustomers && ['客户：', task.customer?.name],
              ['交付时间：', formatDate(task.dueAt)],
              ['任务编号：', task.number],
              ['打样类型：', task.strikeOffType?.name],
              ['销售：', namesOf(task.sellers, '/')],
              ['负责人：', namesOf(task.producers, '/')],
              ['抄送人：', namesOf(task.noticers, '/')],
              task.item?.factory && ['工厂：', task.item.factory.name],
              task.note && ['备注：', task.note],
            ]}
          />
        </Card>
        {task.optionalInputs.length > 0 && (
          <Card bodyStyle={styles.card}>
            <CustomFieldValues values={task.optionalInputs} />
          </Card>
        )}
      </ScrollView>
    );
    // Lengths are compared with `> 0` because a bare 0 would itself be rendered, and React Native
    // doesn't accept text outside `Text`. A task without an item keeps its sample tab, with null
    // as the page. In the footer the last button has the standard look and those before it are
    // 'ghost': of three, indexes 0 and 1 are below 2. Titles serve as keys, so two buttons of a
    // task must not share one.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="打样详情页" rightElement={menu.length > 0 && <PopoverMenu data={menu} />} />
        <RefusedNotice approval={task.creationAuditing} />
        <SwipeTabs
          shared
          pages={[
            { id: 'information', title: '基础信息', page: information },
            {
              id: 'sample',
              title: '打样记录',
              page: task.item ? (
                <ScrollView>
                  <StrikeOffSampleCard item={task.item} mayEdit={!isWaiting} />
                </ScrollView>
              ) : null,
            },
            {
              id: 'payables',
              title: '应付记录',
              page: (
                <PaginatedList
                  {...allRows(query, task.payables)}
                  renderItem={(payable) => <PayableCard data={payable} />}
                />
              ),
            },
          ]}
        />
        {isWaiting ? (
          <ApprovalBar approval={task.creationAuditing} route={route} />
        ) : (
          buttons.length > 0 && (
            <ScreenFooter>
              {buttons.map(({ title, onPress }, index) => (
                <Button
                  key={title}
                  title={title}
                  look={index < buttons.length - 1 ? 'ghost' : undefined}
                  disabled={acting}
                  onPress={onPress}
                />
              ))}
            </ScreenFooter>
          )
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { padding: 10 },
  card: { gap: 12 },
  head: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
});
