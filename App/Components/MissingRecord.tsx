import { useEffect } from 'react';
import { View } from 'react-native';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { events } from '@/Utilities/events';
import { ListEmptyView } from './Lists/ListEmptyView';
import { ListFailedView } from './Lists/ListFailedView';
import { ListPlaceholder } from './Lists/ListPlaceholder';
import { NavBar } from './NavBar';

type Props = { query: { loading: boolean; error?: Error; refetch: () => unknown } };

/** Stands in for a record that isn't there: still on its way, out of reach, or voided. */
export function MissingRecord({ query: { loading, error, refetch } }: Props) {
  const isGone = !loading && !error;
  // The list from which the user came still has it. A form takes a moment to fill in what has just come.
  useEffect(() => {
    if (!isGone) return undefined;
    const telling = setTimeout(() => events.emit('changed'));
    return () => clearTimeout(telling);
  }, [isGone]);

  if (loading) return <ListPlaceholder count={4} />;
  return error ? <ListFailedView error={error} onRetry={() => refetch()} /> : <ListEmptyView />;
}

/** The whole page of such a record. */
export const MissingPage = ({ title, query }: Props & { title: string }) => (
  <View style={FormScreenStyles.container}>
    <NavBar title={title} />
    <MissingRecord query={query} />
  </View>
);
