/*
 * Fans six cards around one point by drawing the same upright card six times and turning each
 * copy. The waves come first and the pin last, so the cards cover the waves and the pin covers the
 * cards.
 */
import { Circle, G, Path, Rect, Svg } from 'react-native-svg';
import { inks } from '../inks';
import { wave } from '../threads';

/**
 * The colours also serve as React keys, so they must differ from one another.
 */
const colors = [inks.violet, inks.coral, inks.amber, inks.green, inks.teal, inks.blue];

/** A fan of colour cards held by one pin, over the waves of the sign. */
export function SwatchesPicture() {
  // Angles run from -50 to 50 in steps of 20. With another number of cards the 50 must change too:
  // seven would need 60 to stay centred.
  return (
    <Svg width="100%" height="100%" viewBox="0 0 227 270" aria-hidden>
      <Path
        d={`M13 246${wave(50, 8, 4)}`}
        fill="none"
        stroke={inks.blue}
        strokeWidth={6}
        strokeLinecap="round"
      />
      <Path
        d={`M13 262${wave(50, 8, 4)}`}
        fill="none"
        stroke={inks.sky}
        strokeWidth={6}
        strokeLinecap="round"
      />
      {colors.map((color, card) => (
        <G key={color} transform={`rotate(${card * 20 - 50} 113.5 196)`}>
          <Rect
            x={88}
            y={66}
            width={51}
            height={148}
            rx={9}
            fill="white"
            stroke="#E3E9F1"
            strokeWidth={1.5}
          />
          <Path d="M95 76a4 4 0 0 1 4-4h29a4 4 0 0 1 4 4v66H95z" fill={color} />
          <Path
            d="M102 72v70M109 72v70M116 72v70M123 72v70"
            stroke="white"
            strokeOpacity={0.18}
            strokeWidth={2}
          />
          <Path d="M101 155h25M101 165h15" stroke={inks.grey} strokeWidth={4} strokeLinecap="round" />
        </G>
      ))}
      <Circle cx={113.5} cy={196} r={9} fill={inks.ink} />
      <Circle cx={113.5} cy={196} r={3.5} fill="white" />
    </Svg>
  );
}
