import { Svg } from 'react-native-svg';
export function NetworkErrorPicture() {
  return <Svg width={240} height={160} viewBox="0 0 240 160" />;
}
