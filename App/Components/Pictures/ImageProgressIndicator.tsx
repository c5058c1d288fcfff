import { Image, type ImageSource } from 'expo-image';
import { type ReactElement, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '@/Theme/Themes';

type Props = {
  source: ImageSource | number;
  width: number;
  height: number;
  /** What a screen reader calls it; left out, the picture only decorates. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  /** Draws something else in the picture's place. */
  placeholder?: (style: StyleProp<ViewStyle>) => ReactElement;
  contentFit?: 'cover' | 'contain';
  onLoading?: (loading: boolean) => void;
};

/** A picture that shows when it is still on its way. */
export function ImageProgressIndicator({
  source,
  width,
  height,
  label,
  style,
  placeholder,
  contentFit = 'cover',
  onLoading,
}: Props) {
  const [loading, setLoading] = useState(false);
  const size = [style, { width, height }];
  if (placeholder) return placeholder(size);

  const report = (now: boolean) => {
    setLoading(now);
    onLoading?.(now);
  };
  return (
    <View accessible={!!label} role={label ? 'img' : undefined} aria-label={label} style={size}>
      <Image
        source={source}
        contentFit={contentFit}
        onLoadStart={() => report(true)}
        onLoadEnd={() => report(false)}
        style={StyleSheet.absoluteFill}
      />
      {loading && (
        <ActivityIndicator
          size={width > 30 ? 30 : 10}
          color={Colors.primary}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}
