import { StyleSheet } from 'react-native';
import { ColorSet, Metrics } from '@/Theme/Themes';
import { ProgressiveImage } from './ProgressiveImage';
import { qiniuSuffix, scaledTo } from './qiniuSuffix';

type Props = {
  image?: string | null;
  width: number;
  height: number;
  /** Frames the empty swatch that stands where there is no picture. */
  border?: boolean;
  whole?: boolean;
};

/** A small picture, fetched no larger than it is drawn. */
export function Thumbnail({ image, width, height, border, whole }: Props) {
  const url = qiniuSuffix(image, scaledTo(Math.min(1.3 * width, Metrics.screenWidth)));
  const frame = image ? styles.picture : border && styles.border;
  return <ProgressiveImage url={url} width={width} height={height} whole={whole} style={frame} />;
}

const styles = StyleSheet.create({
  // White cloth and labels would have no edge on a white row.
  picture: { borderWidth: Metrics.hairlineWidth, borderColor: 'rgba(0, 0, 0, 0.15)' },
  border: { borderWidth: 1, borderRadius: 5, borderColor: ColorSet.deepBorder },
});
