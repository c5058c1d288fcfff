/*
 * Holds one drawing for each chat target and puts the chosen one into a square svg. The drawings
 * are plain elements, built once when the module loads and shared by every `ChatPicture`; they
 * have no gradients, and so need no ids.
 */
import { Circle, Path, Svg } from 'react-native-svg';
import type { ChatTarget } from '@/Platform/chat';
import { inks } from './inks';

/**
 * Must stand above `drawings`, which calls it while the module loads. The position serves as key,
 * since the eyes are listed in arrays.
 */
const eye = (x: number, y: number) => <Circle key={`${x} ${y}`} cx={x} cy={y} r={1.3} fill="white" />;

/**
 * `satisfies` makes a target without a drawing a type error. The petals of `wechat_moment` are one
 * path turned about the centre 19 19; it spans some 65 degrees for a turn of 60, so neighbours
 * overlap without a gap. Turns and colours are matched by index: 60 is second and gets teal.
 */
const drawings = {
  wechat: (
    <>
      <Path
        d="M14.5 6C8.7 6 4 9.9 4 14.8c0 2.7 1.5 5.1 3.8 6.7L7 25l4-2.2c1.1.3 2.3.5 3.5.5C20.3 23.3 25 19.5 25 14.7S20.3 6 14.5 6z"
        fill={inks.green}
      />
      <Path
        d="M25.3 15.5c-4.9 0-8.8 3.2-8.8 7.2s3.9 7.2 8.8 7.2c1 0 2-.1 2.9-.4l3.3 1.8-.7-2.9c2-1.3 3.3-3.4 3.3-5.7 0-4-3.9-7.2-8.8-7.2z"
        fill={inks.leaf}
        stroke="white"
        strokeWidth={1.5}
      />
      {[eye(11, 13), eye(18, 13), eye(22.4, 21), eye(28.2, 21)]}
    </>
  ),
  wechat_moment: (
    <>
      <Circle cx={19} cy={19} r={14} fill={inks.sky} />
      {[0, 60, 120, 180, 240, 300].map((turn, index) => (
        <Path
          key={turn}
          d="M19 19 12.5 7.7A14 14 0 0 1 27 7.5z"
          fill={[inks.blue, inks.teal, inks.green, inks.amber, inks.blue, inks.teal][index]}
          transform={`rotate(${turn} 19 19)`}
        />
      ))}
      <Circle cx={19} cy={19} r={5.5} fill="white" />
    </>
  ),
  qq: (
    <>
      <Path
        d="M19 4c-5.5 0-9 4-9 9.5v3C8 19 6.500 22 7 24.500c.3 1.200 1.500.500 3-1.500.5 2 1.500 3.600 3 5-2 .7-3 1.700-3 2.700C10 32.500 14 33 19 33s9-.5 9-2.300c0-1-1-2-3-2.700 1.500-1.400 2.500-3 3-5 1.500 2 2.700 2.700 3 1.500.5-2.500-1-5.500-3-8v-3C28 8 24.500 4 19 4z"
        fill={inks.ink}
      />
      <Path
        d="M12.500 19.500c4 2 9 2 13 0 .6 6-1.700 10.500-6.500 10.500s-7.100-4.500-6.500-10.500z"
        fill="white"
      />
      <Path d="M10.500 16.500c5 3 12 3 17 0l.7 2.700c-5.500 3-13 3-18.400 0z" fill={inks.blue} />
      <Path d="M14.500 13.500c3 1.500 6 1.500 9 0-1 2.300-8 2.300-9 0z" fill={inks.amber} />
      {[eye(16.3, 9.8), eye(21.7, 9.8)]}
    </>
  ),
} satisfies Record<ChatTarget, unknown>;

type Props = { target: ChatTarget; size: number };

/** What a picture can be sent to. */
export function ChatPicture({ target, size }: Props) {
  // Drawings use a 38 × 38 grid whatever the `size`: at 76 everything is twice as large, strokes
  // included.
  return (
    <Svg width={size} height={size} viewBox="0 0 38 38" aria-hidden>
      {drawings[target]}
    </Svg>
  );
}
