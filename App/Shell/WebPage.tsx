import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { WebView } from '@/Platform/WebView';
import type { Screen } from '@/Store/nav';

/** Shows the web page at the route's `url`. */
export function WebPage({ route }: Screen) {
  const [loading, setLoading] = useState(true);
  return (
    <View style={styles.page}>
      <WebView url={route.params?.url} onLoad={() => setLoading(false)} />
      <LoadingOverlay loading={loading} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
