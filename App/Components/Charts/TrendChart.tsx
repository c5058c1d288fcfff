/*
 * Draws one or more lines against a shared vertical scale in SVG, once the layout has told how
 * wide the chart is. The values of all the series give the ticks, and two functions turn a point's
 * index and value into pixels for grid, lines, dots and labels alike. Where the caller wants tips,
 * a layer over the drawing takes the touches and finds the nearest point with the same function
 * for x. The touched point is state of that layer, so a moving finger redraws the layer and not
 * the chart.
 */
import { type ReactNode, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { Circle, G, Line, Path, Svg, Text } from 'react-native-svg';
import { Colors, Shades } from '@/Theme/Themes';
import { abbreviateNumber } from '@/Utilities/money';
import { roundSteps } from './scale';

/**
 * The color is also the React key of the drawn line, so two series in one chart need different
 * ones.
 */
type Series = { color: string; values: readonly number[] };

type Props = {
  /** The first one lies on top. One that is all zeros isn't drawn, but counts for the scale. */
  series: readonly Series[];
  /** One for each point; the empty ones leave room for the others. */
  labels: readonly string[];
  height?: number;
  /** Fills what lies below the line, and marks all its points with small dots. */
  area?: boolean;
  /** What a finger on the chart reads of the point beside it. */
  tip?: (index: number) => ReactNode;
};

const axisWidth = 47;
const inset = 5;
const top = 12;
const bottom = 28;
/**
 * The cursor needs this width before the tip is laid out, to choose its side. In a chart 357 wide,
 * a point at 152 has its tip to the right, at 157; one at 252 would need 375, so its tip goes
 * left, to 129.
 */
const tipWidth = 118;

/** Values over time as lines on one scale. */
export function TrendChart({ series, labels, height = 240, area, tip }: Props) {
  // Stays 0 until the first layout, and nothing is drawn until then.
  const [width, setWidth] = useState(0);
  const ticks = roundSteps(series.flatMap(({ values }) => values));
  // The longest series sets the spacing. Without any values it is still 1, so the divisions below
  // have a point to work with.
  const count = Math.max(1, ...series.map(({ values }) => values.length));
  const room = width - axisWidth - 2 * inset;
  // With a width of 357 the room is 300, and four points stand at 52, 152, 252 and 352. A single
  // point goes to the middle, as `count - 1` would divide by zero.
  const xOf = (index: number) => axisWidth + inset + (count === 1 ? room / 2 : (room * index) / (count - 1));
  // SVG counts y downwards, hence the `1 -`. At a height of 240, zero lies at 212 and the highest
  // tick at 12. That tick is above zero even if all values are zero, since `roundSteps` then takes
  // 1000 as the top.
  const yOf = (value: number) => top + (height - top - bottom) * (1 - value / ticks.at(-1)!);
  const lineOf = (values: readonly number[]) =>
    values.map((value, index) => `${index ? 'L' : 'M'}${xOf(index)} ${yOf(value)}`).join('');
  // Drawn in reverse further down: SVG paints later shapes over earlier ones, so the first series
  // has to come last.
  const drawn = series.filter(({ values }) => area || values.some((value) => value !== 0));

  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={{ height }}>
      {width > 0 && (
        <Svg width={width} height={height}>
          {ticks.map((tick) => (
            <G key={tick}>
              <Line
                x1={axisWidth}
                x2={width}
                y1={yOf(tick)}
                y2={yOf(tick)}
                stroke={Colors.black}
                strokeOpacity={tick ? 0.08 : 0.2}
              />
              <Text x={axisWidth - 6} y={yOf(tick) + 4} textAnchor="end" {...axisText}>
                {abbreviateNumber(tick)}
              </Text>
            </G>
          ))}
          {labels.map((label, index) => {
            if (!label) return null;
            // The first and the last one would reach beyond the chart.
            const isLast = index === count - 1 && count > 1;
            return (
              <Text
                key={index}
                x={isLast ? width : xOf(index)}
                y={height - 8}
                textAnchor={isLast ? 'end' : index ? 'middle' : 'start'}
                {...axisText}
              >
                {label}
              </Text>
            );
          })}
          {drawn.toReversed().map(({ color, values }) => (
            <G key={color}>
              {area && values.length > 1 && (
                <Path
                  d={`${lineOf(values)}L${xOf(values.length - 1)} ${yOf(0)}L${xOf(0)} ${yOf(0)}Z`}
                  fill={color}
                  fillOpacity={0.1}
                />
              )}
              <Path d={lineOf(values)} fill="none" stroke={color} strokeWidth={2} strokeLinejoin="round" />
              {values.map(
                (value, index) =>
                  (area || value !== 0) && (
                    <Circle
                      key={index}
                      cx={xOf(index)}
                      cy={yOf(value)}
                      r={area ? 1.5 : 3.5}
                      fill={color}
                      stroke="white"
                      strokeWidth={area ? 0.5 : 1.2}
                    />
                  ),
              )}
            </G>
          ))}
        </Svg>
      )}
      {tip && width > 0 && <Cursor count={count} xOf={xOf} right={width} height={height} tip={tip} />}
    </View>
  );
}

const axisText = { fontSize: 11, fill: 'rgba(0, 0, 0, 0.45)' } as const;

type CursorProps = {
  count: number;
  xOf: (index: number) => number;
  right: number;
  height: number;
  tip: NonNullable<Props['tip']>;
};

/** Follows a finger that moves sideways over the chart; up and down it scrolls the page. */
function Cursor({ count, xOf, right, height, tip }: CursorProps) {
  const [at, setAt] = useState<number>();
  const start = useRef<readonly [x: number, y: number]>([0, 0]);

  // Picks the point with the smallest distance; halfway between two, `indexOf` takes the earlier.
  // `locationX` counts from the touched view, which is why the line and the tip let touches
  // through to this layer.
  const follow = ({ nativeEvent }: GestureResponderEvent) => {
    const points = Array.from({ length: count }, (_, index) => Math.abs(xOf(index) - nativeEvent.locationX));
    setAt(points.indexOf(Math.min(...points)));
  };
  // Measures from where the touch began, not from the last move. 30 across and 10 down moves the
  // cursor and refuses to hand over the touch; 10 across and 30 down lets a scroll view take it. A
  // touch that hasn't moved counts as sideways.
  const isSideways = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
    Math.abs(pageX - start.current[0]) >= Math.abs(pageY - start.current[1]);
  // The series can get shorter while a finger rests on the chart; a point that is gone shows no
  // tip.
  const index = at !== undefined && at < count ? at : undefined;
  const x = xOf(index ?? 0);
  return (
    <View
      accessibilityLabel="趋势图"
      onStartShouldSetResponder={() => true}
      onResponderGrant={(event) => {
        // Has to be set before the first move, which is compared with it.
        start.current = [event.nativeEvent.pageX, event.nativeEvent.pageY];
        follow(event);
      }}
      onResponderMove={(event) => isSideways(event) && follow(event)}
      onResponderTerminationRequest={(event) => !isSideways(event)}
      onResponderRelease={() => setAt(undefined)}
      onResponderTerminate={() => setAt(undefined)}
      style={[StyleSheet.absoluteFill, sideways]}
    >
      {index !== undefined && (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          <View style={[styles.line, { left: x, height: height - bottom }]} />
          <View style={[styles.tip, { left: x + tipWidth + 5 > right ? x - tipWidth - 5 : x + 5 }]}>
            {tip(index)}
          </View>
        </View>
      )}
    </View>
  );
}

/** Lets a browser scroll the page by the moves that aren't for the chart. */
const sideways = { touchAction: 'pan-y' } as object;

const styles = StyleSheet.create({
  line: { position: 'absolute', top: 0, width: 1, backgroundColor: Shades.shade },
  tip: {
    position: 'absolute',
    top: 12,
    width: tipWidth,
    padding: 6,
    borderRadius: 4,
    borderWidth: 1,
    borderColor: 'rgba(0, 0, 0, 0.1)',
    backgroundColor: Colors.snow,
  },
});
