/*
 * Draws a cloud and a phone as a still picture and lets a download icon glide up and down over
 * them. The drawing uses a grid of 200 by 200, and whatever lies outside it is scaled by hand to
 * match.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { Defs, Path, Rect, Svg } from 'react-native-svg';
import { Icon } from '@/Components/Icon';
import { useLoop } from '@/Components/useLoop';
import { Gradient } from '@/Images/Gradient';

/** A new version on its way into the phone. */
export function UploadPicture({ size }: { size: number }) {
  // One unit of that grid in real size. For a size of 44 it is 0.22, so the icon moves between
  // -2.64 and 2.2.
  const part = size / 200;
  const translateY = useLoop(700).interpolate({ inputRange: [0, 1], outputRange: [-12 * part, 10 * part] });
  return (
    <View style={[styles.picture, { width: size, height: size, paddingTop: 45 * part }]}>
      <Svg width={size} height={size} viewBox="0 0 200 200" style={StyleSheet.absoluteFill} aria-hidden>
        <Defs>
          <Gradient id="upload" from="#E3F1FF" to="#C9E4FF" x2={0} y2={200} />
        </Defs>
        <Path d="M52 92a26 26 0 0 1 4-51 38 38 0 0 1 72-6 30 30 0 0 1 22 57z" fill="url(#upload)" />
        <Rect x={62} y={74} width={76} height={116} rx={13} fill="#2A3B5F" />
        <Rect x={68} y={80} width={64} height={104} rx={8} fill="white" />
        <Path d="M82 170h36" stroke="#C3CDDB" strokeWidth={5} strokeLinecap="round" />
      </Svg>
      <Animated.View style={{ transform: [{ translateY }] }}>
        <Icon name="download" size={44 * part} color="#2C8DFF" />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  picture: { alignItems: 'center', justifyContent: 'center' },
});
