import { create } from 'qrcode';
import { Path, Svg } from 'react-native-svg';

type Props = { text: string; size?: number };

/** A QR code, drawn as one shape so that a photographed sheet keeps its edges sharp. */
export function QrCode({ text, size = 100 }: Props) {
  const { size: count, data } = create(text).modules;
  const dots = Array.from(data, (dark, at) =>
    dark ? `M${at % count} ${Math.floor(at / count)}h1v1h-1z` : '',
  );
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${count} ${count}`} aria-label="二维码">
      <Path d={dots.join('')} fill="black" />
    </Svg>
  );
}
