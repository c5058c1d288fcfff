/*
 * Covers a web page with a loading overlay until the page reports that it has loaded.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { WebView } from '@/Platform/WebView';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import { fill } from '@/Theme/fill';

/** Shows the web page at the route's `url`. */
export function WebPage({ route }: Screen) {
  // Goes from true to false and never back, so a later load within the page doesn't bring the
  // overlay up again.
  const [loading, setLoading] = useState(true);
  return (
    <View style={fill}>
      <WebView url={paramsOf<'WebView'>(route).url} onLoad={() => setLoading(false)} />
      <LoadingOverlay loading={loading} />
    </View>
  );
}
