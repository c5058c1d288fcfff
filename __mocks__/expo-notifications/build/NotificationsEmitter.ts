/** No tap has started the tests. */
export const getLastNotificationResponse = () => null;
export const clearLastNotificationResponse = () => {};
