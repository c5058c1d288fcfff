/**
 * The browser's back button. The whole app is one page to the browser: a second entry in its history lets the app hear
 * that the user wants to go back, before the page is left.
 */
export function onBackKey(answer: () => boolean) {
  const holdPage = () => history.pushState('app', '');
  const goBack = () => {
    const modal = document.querySelector('[aria-modal=true]');
    if (modal) document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
    else if (!answer()) return history.back();
    holdPage();
  };
  if (history.state !== 'app') holdPage();
  addEventListener('popstate', goBack);
  return () => removeEventListener('popstate', goBack);
}
