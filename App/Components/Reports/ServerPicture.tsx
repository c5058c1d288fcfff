import { useEffect, useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { isIos } from '@/Platform/platform';
import { WebView } from '@/Platform/WebView';
import { ListFailedView } from '../Lists/ListFailedView';
import { LoadingOverlay } from '../LoadingOverlay';

/** Phones hold no higher picture in one piece. */
const highest = 3000;

type Size = { width: number; height: number };

/** A document that the server has drawn, sharp and scrolling both ways. What is very high is shown as a page. */
export function ServerPicture({ url }: { url: string }) {
  const [measured, setMeasured] = useState<Size & { url: string }>();
  const [loaded, setLoaded] = useState<string>();
  const [failed, setFailed] = useState<string>();
  // Browsers answer only in this way.
  const measure = () =>
    Image.getSize(
      url,
      (width, height) => setMeasured({ width, height, url }),
      () => setFailed(url),
    );
  useEffect(() => {
    if (!isIos) measure();
  }, [url]);

  const size = measured?.url === url ? measured : undefined;
  if (failed === url) {
    const retry = () => {
      setFailed(undefined);
      measure();
    };
    return <ListFailedView error={undefined} onRetry={retry} />;
  }
  if (size && size.height < highest) {
    return (
      <ScrollView style={styles.area}>
        <ScrollView horizontal>
          <Image
            source={{ uri: url }}
            aria-label="单据"
            style={{ width: size.width / 2, height: size.height / 2 }}
          />
        </ScrollView>
      </ScrollView>
    );
  }
  return (
    <View style={styles.area}>
      {(isIos || !!size) && <WebView key={url} url={url} onLoad={() => setLoaded(url)} />}
      <LoadingOverlay loading={loaded !== url} />
    </View>
  );
}

const styles = StyleSheet.create({ area: { flex: 1, backgroundColor: 'white' } });
