type Props = { url: string; onLoad: () => void };

/** A web page inside the app. */
export function WebView({ url, onLoad }: Props) {
  return <iframe title="网页" src={url} onLoad={onLoad} style={{ flex: 1, border: 0, width: '100%' }} />;
}
