import { currentRoute } from '@/Store/navigation';

/**
 * For what is looked up before a question or a screen opens: who has gone on meanwhile would take it for one about what he
 * sees now. Gives what tells whether the user is still on this screen and, where it may turn to the next record, whether
 * `shown` still gives the same id.
 */
export function stillThere(shown?: () => string | undefined): () => boolean {
  const place = () => `${currentRoute()?.key ?? ''} ${shown?.() ?? ''}`;
  const before = place();
  return () => place() === before;
}
