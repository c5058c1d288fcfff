/*
 * Shows the notifications of one category at a time, with a bar of categories above and a button
 * that marks all as read. Three queries work together: the list for the chosen category, the
 * unread counts per category, and the number of unread ones, which decides whether the button is
 * there. The category starts as 'order', and the first counts to arrive may move it once. Touched
 * notifications are kept in local state and laid over the list's data, so a row changes before the
 * server answers.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { fetchCurrentStaffWithMenu } from '@/Data/currentStaffQueries';
import { fetchNotificationTypes } from '@/Data/enumQueries';
import type { NotificationCategory } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { sends } from '@/Store/press';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { dialog } from '@/Utilities/dialog';
import { useNewest } from '@/Utilities/useNewest';
import {
  fetchNotifications,
  fetchNotificationsMeta,
  fetchUnreadNotificationNum,
  markAllNotificationAsRead,
  markNotificationAsRead,
} from '../notificationQueries';
import { NotificationCategoryBar } from './NotificationCategoryBar';
import { type Notification, NotificationItem } from './NotificationItem';

/** What the signed-in staff member was told of the records they work on. */
export const NotificationList = withData(
  [
    fetchNotifications,
    fetchNotificationsMeta,
    fetchUnreadNotificationNum,
    fetchNotificationTypes,
    fetchCurrentStaffWithMenu,
    markNotificationAsRead,
    markAllNotificationAsRead,
  ],
  function NotificationList(data) {
    const { notifications, notificationsMeta, unReadNotificationNum, notificationTypes } = data;
    // Built anew at each render, but its content is constant; the effect below compares with its
    // category.
    const start = { category: 'order' as NotificationCategory };
    const list = useNarrowedList(notifications, 'notifications', start, ({ category }) => ({ category }));
    /** Notifications that were touched here: they look read at once, before the server has answered. */
    const [touched, setTouched] = useState<readonly string[]>([]);

    // The id is noted first and the request sent after. If the request fails, just this id is
    // taken out again, so the row goes back to what the server said and other touched rows keep
    // their look.
    const readNotification = useNewest((id: string) => {
      // Works on the latest state rather than on the one of this render, so two quick touches
      // don't lose one of the ids.
      setTouched((others) => [...others, id]);
      data
        .markNotificationAsRead({ variables: { input: { id } } })
        .catch(() => setTouched((others) => others.filter((other) => other !== id)));
    });
    const { submit: readAll } = useSubmit({
      check: () =>
        dialog.confirm({ title: '请确认', message: '确定将所有消息标记为已读吗？', confirm: '确定' }),
      // The input names no category, and the marking reaches the notifications of the others as
      // well.
      send: () => data.markAllNotificationAsRead({ variables: { input: {} } }),
      success: '操作成功！',
      doubt: false,
    });

    const staff = data.currentStaffWithMenu;
    // A new touch must give a new function, or the list might not redraw its rows. The
    // notification is copied with read: true, never changed in place, since it belongs to the
    // query's data.
    const drawNotification = useCallback(
      (notification: Notification) => (
        <NotificationItem
          data={touched.includes(notification.id) ? { ...notification, read: true } : notification}
          viewer={staff}
          readNotification={readNotification}
        />
      ),
      [touched, staff.viewer],
    );

    const counts = notificationsMeta.notificationsMeta?.categoryCounts;
    /** Who was told that there is news finds it open: the last categories are out of sight. */
    const isChosen = useRef(false);
    // Moves to the first category with unread notifications, unless the starting one has some
    // itself. With order 0 and auditing 2 it goes to auditing; with order 3 and auditing 2 it
    // stays.
    useEffect(() => {
      if (!counts || isChosen.current) return;
      // Set even if nothing is unread, so that counts loaded later don't pull the user out of the
      // category they are reading.
      isChosen.current = true;
      const unread = counts.filter(({ count }) => count > 0);
      const [first] = unread;
      if (first && !unread.some(({ name }) => name === start.category))
        list.narrow({ category: first.name as NotificationCategory });
    }, [counts]);
    // Empty until both the counts and the types are there, and the bar stays away as long. The
    // titles come from the descriptions without their 类: 订单类 is shown as 订单.
    const categories = (counts && notificationTypes.__type?.enumValues) ?? [];
    return (
      <View style={ListScreenStyles.container}>
        <NavBar
          title="我的通知"
          rightElement={
            !!unReadNotificationNum.notifications?.pageInfo.totalCount && (
              <TextButton title="全部已读" onPress={sends('markAllNotificationAsRead', readAll)} />
            )
          }
        />
        {categories.length > 0 && (
          <NotificationCategoryBar
            buttons={categories.map(({ name, description }) => ({
              id: name,
              title: (description ?? name).replace('类', ''),
              isSelected: name === list.state.category,
              needBadge: !!counts?.some((category) => category.name === name && category.count > 0),
              onClick: () => {
                isChosen.current = true;
                list.narrow({ category: name as NotificationCategory });
              },
            }))}
          />
        )}
        <PaginatedList {...list.rows} renderItem={drawNotification} />
      </View>
    );
  },
);
