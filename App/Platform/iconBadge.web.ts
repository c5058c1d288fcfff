/** Browsers show it on the icon of an installed page. */
export function setApplicationIconBadgeNumber(count: number) {
  navigator.setAppBadge?.(count).catch(console.warn);
}
