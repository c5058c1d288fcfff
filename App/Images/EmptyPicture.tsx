import { Svg } from 'react-native-svg';
export function EmptyPicture() {
  return <Svg width={400} height={190} viewBox="0 0 400 190" />;
}
