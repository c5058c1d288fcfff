import { useContext, useEffect, useRef } from 'react';
import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { LoadingPictures } from './sheet';

type Props = { url: string; style?: StyleProp<ImageStyle> };

/** A picture on a sheet. The sheet is photographed once it is there. */
export function SheetPicture({ url, style }: Props) {
  const report = useContext(LoadingPictures);
  const loading = useRef(false);
  const end = () => {
    if (loading.current) report(-1);
    loading.current = false;
  };
  useEffect(() => {
    loading.current = true;
    report(1);
    return end;
  }, [url]);
  // Android can't photograph what the app's other picture widget holds.
  return <Image source={{ uri: url }} resizeMode="cover" onLoadEnd={end} style={style} />;
}
