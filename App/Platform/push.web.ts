/** A page gets no push notifications. */
export const push = {
  start(_tapped: (payload: string) => void) {},
  setAlias(_alias: string) {},
  deleteAlias() {},
  setBadge(_badge: number) {},
};
