import { Circle, Path, Svg } from 'react-native-svg';

type Props = { width?: number; height?: number };

/** Stands where a record has no photo: an empty swatch, cut with pinking shears. */
export function NoPicture({ width = 54, height = 54 }: Props) {
  return (
    <Svg width={width} height={height} viewBox="0 0 54 54" style={{ backgroundColor: '#EDF1F6' }} aria-hidden>
      <Path
        d={`M13 14l${'2-2 2 2 '.repeat(7)}${'2 2-2 2 '.repeat(6)}v2l${'-2 2-2-2'.repeat(7)}${'-2-2 2-2 '.repeat(6)}z`}
        fill="white"
      />
      <Circle cx={21.5} cy={21.5} r={2.7} fill="#C9D3E0" />
      <Path d="M15.5 35.5l7.5-8 5 4.5 5-6.5 6 7v3z" fill="#C9D3E0" />
    </Svg>
  );
}
