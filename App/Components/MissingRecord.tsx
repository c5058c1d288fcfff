import { ListEmptyView } from './Lists/ListEmptyView';
import { ListFailedView } from './Lists/ListFailedView';
import { ListPlaceholder } from './Lists/ListPlaceholder';

type Props = { query: { loading: boolean; error?: Error; refetch: () => unknown } };

/** Stands in for a record that isn't there: still on its way, out of reach, or voided. */
export function MissingRecord({ query: { loading, error, refetch } }: Props) {
  if (loading) return <ListPlaceholder count={4} />;
  return error ? <ListFailedView error={error} onRetry={() => refetch()} /> : <ListEmptyView />;
}
