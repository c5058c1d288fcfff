import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { NoPicture } from '@/Images/NoPicture';
import { Metrics } from '@/Theme/Themes';
import { ImageProgressIndicator } from './ImageProgressIndicator';

type Props = {
  url?: string | null;
  width?: number;
  height?: number;
  /** Such as a label: cloth fills its frame, and looks the same with its edges cut. */
  whole?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A picture by its address, or the empty swatch without one. */
export function ProgressiveImage(props: Props) {
  const { url, width = Metrics.screenWidth - 22, height = 150, whole, style } = props;
  return (
    <View style={[styles.frame, { width, height }, style]}>
      {url ? (
        <ImageProgressIndicator
          source={{ uri: url }}
          width={width}
          height={height}
          contentFit={whole ? 'contain' : 'cover'}
        />
      ) : (
        <NoPicture width={width} height={height} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { borderRadius: 3, overflow: 'hidden' } });
