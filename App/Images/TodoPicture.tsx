/*
 * Draws a clipboard with three unticked lines, and over its lower right corner either a green tick
 * badge or a pencil. The flag chooses between them; left out, it gives the pencil.
 */
import { Circle, Ellipse, Path, Rect, Svg } from 'react-native-svg';
import { inks } from './inks';

/** A list of jobs on a clipboard, 180 × 140: still empty, or with nothing ticked off yet. */
export function TodoPicture({ done }: { done?: boolean }) {
  const line = { fill: 'none', strokeWidth: 4, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  // The rings at y 50, 71 and 92 must match the heights in the line path beside them. The dark
  // pencil tip repeats the lowest three corners of the amber body, so it has to be painted after
  // it.
  return (
    <Svg width={180} height={140} viewBox="0 0 180 140" aria-hidden>
      <Ellipse cx={90} cy={80} rx={82} ry={50} fill={inks.mist} />
      <Rect x={52} y={22} width={76} height={98} rx={8} fill={inks.blue} />
      <Rect x={60} y={32} width={60} height={80} rx={4} fill="white" />
      <Rect x={74} y={15} width={32} height={15} rx={5} fill={inks.ink} />
      {[50, 71, 92].map((y) => (
        <Circle key={y} cx={71} cy={y} r={5} fill="white" stroke={inks.grey} strokeWidth={2.5} />
      ))}
      <Path d="M83 50h28M83 71h22M83 92h26" stroke={inks.sky} {...line} />
      {done ? (
        <>
          <Circle cx={128} cy={101} r={19} fill={inks.green} stroke="white" strokeWidth={3} />
          <Path d="M119.5 101.5l6 6 11-12" stroke="white" {...line} />
        </>
      ) : (
        <>
          <Path d="M112 112l4.5-13L147 68.5l8.5 8.5L125 107.5z" fill={inks.amber} />
          <Path d="M112 112l4.5-13 8.5 8.5z" fill={inks.ink} />
          <Path d="M140.5 75l8.5 8.5" stroke={inks.cream} {...line} />
        </>
      )}
    </Svg>
  );
}
