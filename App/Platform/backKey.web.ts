/** How many times somebody can press before a busy page has answered the first press. */
const spare = 5;

/**
 * The browser's back button. The whole app is one page to the browser: further entries in its history let the app hear
 * that the user wants to go back, before the page is left. Each entry's state is its place among them.
 */
export function onBackKey(answer: () => boolean) {
  const place = () => Number(history.state) || 0;
  const holdPage = () => {
    while (place() < spare) history.pushState(place() + 1, '');
  };
  const goBack = () => {
    const modal = document.querySelector('[aria-modal=true]');
    if (modal) document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
    else if (!answer()) return history.go(-place() - 1);
    holdPage();
  };
  holdPage();
  addEventListener('popstate', goBack);
  return () => removeEventListener('popstate', goBack);
}
