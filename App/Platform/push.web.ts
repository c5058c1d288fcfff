/** A page gets no push notifications. */
export const push = {
  start(_tapped: (payload: string) => void, _connected: () => void) {},
  setAlias(_alias: string) {},
  askToNotify() {},
  deleteAlias() {},
  setBadge(_badge: number) {},
};
