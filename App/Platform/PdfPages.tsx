import { File, Paths } from 'expo-file-system';
import { type ComponentType, createElement, useEffect, useState } from 'react';
import { fetchFile } from './fetchFile';

type Props = { url: string; onLoad: () => void };

/** The same address has the same file, so that a document is fetched once. */
function fileOf(url: string) {
  let key = 0;
  for (const letter of url) key = (key * 31 + letter.codePointAt(0)!) % 0xfffffffffffff;
  return new File(Paths.cache, `${key.toString(36)}-${url.length}.pdf`);
}

async function fetchOnce(url: string) {
  const file = fileOf(url);
  if (!file.exists) await (await fetchFile(url, 'pdf')).move(file);
  return file.uri;
}

/** The native part is there only once a PDF is opened. */
const renderer = () => require('react-native-pdf-renderer').default as ComponentType<{ source: string }>;

/** The pages of a PDF file from the network, to scroll and to zoom. One that can't be read leaves them empty. */
export function PdfPages({ url, onLoad }: Props) {
  const [source, setSource] = useState<string>();
  useEffect(() => {
    fetchOnce(url).then(setSource, console.warn).finally(onLoad);
  }, [url]);
  return source ? createElement(renderer(), { source }) : null;
}
