/*
 * Reads notifications page by page, their counts per category and the number of unread ones, and
 * marks one or all of them as read.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

/** What the signed-in staff member was told, the newest first, one category at a time. */
export const fetchNotifications = query({
  document: graphql(`
    query notifications($page: Int, $perPage: Int, $category: NotificationCategory) {
      notifications(page: $page, perPage: $perPage, category: $category) {
        nodes { id read createdAt activity { ...activity } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // `as const` keeps the literal type 'order', which the category enum accepts where a plain
  // string would be refused.
  variables: () => ({ page: 1, perPage: 10, category: 'order' as const }),
  pages: 'notifications',
});

export const fetchNotificationsMeta = query({
  document: graphql(`query notificationsMeta { notificationsMeta { categoryCounts { name count } } }`),
});

/**
 * Asks for a page of one, as just totalCount matters. The property gives the result its own name,
 * apart from the list that reads the same field.
 */
export const fetchUnreadNotificationNum = query({
  property: 'unReadNotificationNum',
  document: graphql(`
    query unReadNotificationNum { notifications(page: 1, perPage: 1, read: false) { pageInfo { totalCount } } }
  `),
});

export const markNotificationAsRead = mutation('markNotificationAsRead');

export const markAllNotificationAsRead = mutation('markAllNotificationAsRead');
