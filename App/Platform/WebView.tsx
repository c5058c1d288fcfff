import { WebView as NativeWebView } from 'react-native-webview';

type Props = { url: string; onLoad: () => void };

/** A web page inside the app. */
export function WebView({ url, onLoad }: Props) {
  return <NativeWebView source={{ uri: url }} onLoadEnd={onLoad} domStorageEnabled />;
}
