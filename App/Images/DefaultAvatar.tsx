/*
 * Paints a head and shoulders on a round ground and clips them to that circle, at whatever size is
 * asked for.
 */
import { useId } from 'react';
import { Circle, ClipPath, Defs, G, Path, Svg } from 'react-native-svg';
import { inks } from './inks';

type Props = { size: number };

/** A member of staff without a photo, with a tailor's tape round the neck. */
export function DefaultAvatar({ size }: Props) {
  // Names the clip, so that several avatars on one web page don't refer to the same element.
  const id = useId();
  // Shoulders and tape run down to y = 62, beyond the 60 of the viewBox, and the clip rounds them
  // off. The neck comes before the head, which covers its upper end, and the hair comes last.
  return (
    <Svg width={size} height={size} viewBox="0 0 60 60" aria-hidden>
      <Defs>
        <ClipPath id={id}>
          <Circle cx={30} cy={30} r={30} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${id})`}>
        <Circle cx={30} cy={30} r={30} fill="#D9ECFF" />
        <Path d="M8 62c0-14 9-21 22-21s22 7 22 21z" fill={inks.blue} />
        <Path d="M24.5 34h11v8a5.5 5.5 0 0 1-11 0z" fill="#F6C9A8" />
        <Circle cx={30} cy={25} r={11} fill="#FFDCC2" />
        <Path d="M18.5 25C17 13 23 10 30 10s13 3 11.5 15c-1-5-4-7-6.5-8-4 3-11 2-16.5 8z" fill={inks.ink} />
        <Path
          d="M21 42c1 8 4 11 4 20M39 42c-1 8-4 11-4 20"
          fill="none"
          stroke={inks.amber}
          strokeWidth={3.5}
        />
      </G>
    </Svg>
  );
}
