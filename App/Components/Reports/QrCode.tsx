import { create } from 'qrcode';
import { Path, Svg } from 'react-native-svg';

/** A QR code, drawn as one shape so that a photographed sheet keeps its edges sharp. */
export function QrCode({ text }: { text: string }) {
  const { size, data } = create(text).modules;
  const dots = Array.from(data, (dark, at) => (dark ? `M${at % size} ${Math.floor(at / size)}h1v1h-1z` : ''));
  return (
    <Svg width={100} height={100} viewBox={`0 0 ${size} ${size}`} aria-label="二维码">
      <Path d={dots.join('')} fill="black" />
    </Svg>
  );
}
