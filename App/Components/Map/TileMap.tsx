/*
 * Shows a draggable, zoomable map with named markers. The view is held as a zoom and the point in
 * the middle of the frame, counted in map points at that zoom. Dragging and the two buttons change
 * only this view; pieces and markers are placed anew from it at each render. Markers that would
 * overlap are gathered into piles before they are drawn.
 */
import { useState } from 'react';
import { Image, PanResponder, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { Colors, Shades } from '@/Theme/Themes';
import { useNewest } from '@/Utilities/useNewest';
import { type Place, piecesAround, pointOf } from './mercator';

export type Marker = Place & { id: string; title: string };

type Props = {
  /** Of the pieces, with `{x}`, `{y}` and `{z}` in it. */
  address: string;
  /** What the map shows first. */
  centre: Place;
  markers: readonly Marker[];
};

/**
 * The zoom buttons go dead at these two levels.
 */
const [farthest, nearest] = [3, 18];
/** The height of a name. */
const line = 22;

/** Names that would cover each other stand one above the other, over the place of the first. */
function stacked(markers: readonly (Marker & { left: number; top: number })[]) {
  const piles: (typeof markers)[number][][] = [];
  for (const marker of markers) {
    // Only the first of a pile is compared, so a pile doesn't creep along a row of neighbours, and
    // the order of the markers decides who leads. With a first name at left 100, top 50, one at
    // 150, 60 joins it (50 < 60, 10 < 22), while one at 165, 60 starts a pile of its own.
    const near = piles.find(
      ([first]) => Math.abs(first!.left - marker.left) < 60 && Math.abs(first!.top - marker.top) < line,
    );
    if (near) near.push(marker);
    else piles.push([marker]);
  }
  return piles;
}

/** A map to drag, made of the pictures of a map service. */
export function TileMap({ address, centre, markers }: Props) {
  // Zero until the first layout; only then do markers and pieces stand around the true middle.
  const [frame, setFrame] = useState({ width: 0, height: 0 });
  // Read once: a later change of `centre` doesn't move a map that is already shown.
  const [{ zoom, ...middle }, setView] = useState(() => ({ zoom: 15, ...pointOf(centre, 15) }));
  // Where the middle was when the present drag began.
  const [start, setStart] = useState(middle);

  // `dx` and `dy` count from the start of the drag, so they are taken from `start`; taken from the
  // present middle they would add up with each move. A finger 30 to the right turns an x of 1000
  // into 970, and the picture follows the finger.
  const dragTo = useNewest((dx: number, dy: number) => setView({ zoom, x: start.x - dx, y: start.y - dy }));
  const begin = useNewest(() => setStart(middle));
  // Made once and kept through all renders, so handlers closing directly over `zoom` or `middle`
  // would keep the values of the first render.
  const [drag] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: () => true,
      onPanResponderGrant: begin,
      onPanResponderMove: (_, { dx, dy }) => dragTo(dx, dy),
    }),
  );

  const turn = (by: 1 | -1) => {
    // One zoom further doubles every map point, so the middle must be scaled along to stay on the
    // same place: x 1000 becomes 2000, or 500 on the way out. The limits are not checked here but
    // by the buttons.
    const scale = 2 ** by;
    setView({ zoom: zoom + by, x: middle.x * scale, y: middle.y * scale });
  };

  // From map points to points in the frame: with the middle at x 1000 and a frame 300 wide, a
  // marker at 1040 gets left 190.
  const placed = markers.map((marker) => {
    const { x, y } = pointOf(marker, zoom);
    return { ...marker, left: x - middle.x + frame.width / 2, top: y - middle.y + frame.height / 2 };
  });

  return (
    <View
      {...drag.panHandlers}
      onLayout={({ nativeEvent }) => setFrame(nativeEvent.layout)}
      // In a browser the page itself would answer the finger.
      style={[styles.map, { touchAction: 'none' } as ViewStyle]}
    >
      {piecesAround(middle, zoom, frame).map(({ key, column, row, left, top }) => (
        <Image
          key={key}
          source={{
            uri: address
              .replace('{x}', String(column))
              .replace('{y}', String(row))
              .replace('{z}', String(zoom)),
          }}
          style={[styles.piece, { left, top }]}
        />
      ))}
      {stacked(placed).map((pile) => (
        <View key={pile[0]!.id} style={[styles.pile, { left: pile[0]!.left - 60, top: pile[0]!.top - 200 }]}>
          <View style={styles.names}>
            {pile.map(({ id, title }) => (
              <Text key={id} numberOfLines={1} style={styles.name}>
                {title}
              </Text>
            ))}
          </View>
          <View style={styles.tip} />
        </View>
      ))}
      <View style={styles.zoom}>
        <IconButton
          name="plus"
          size={24}
          label="放大"
          style={styles.button}
          disabled={zoom >= nearest}
          onPress={() => turn(1)}
        />
        <IconButton
          name="minus"
          size={24}
          label="缩小"
          style={styles.button}
          disabled={zoom <= farthest}
          onPress={() => turn(-1)}
        />
      </View>
    </View>
  );
}

/**
 * Some sizes here are tied to numbers elsewhere: a piece is as large as `pieceSize` in mercator,
 * and a pile's 120 by 200 match the shifts of 60 and 200 above, half its width and its full
 * height. Change them together.
 */
const styles = StyleSheet.create({
  map: { flex: 1, overflow: 'hidden', backgroundColor: Shades.track },
  piece: { position: 'absolute', width: 256, height: 256, pointerEvents: 'none' },
  // The foot of a pile stands on the place.
  pile: {
    position: 'absolute',
    width: 120,
    height: 200,
    alignItems: 'center',
    justifyContent: 'flex-end',
    pointerEvents: 'none',
  },
  names: { paddingHorizontal: 8, borderRadius: 4, backgroundColor: Colors.primary },
  name: { lineHeight: line, fontSize: 13, textAlign: 'center', color: Colors.snow },
  tip: {
    borderLeftWidth: 6,
    borderRightWidth: 6,
    borderTopWidth: 8,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderTopColor: Colors.primary,
  },
  button: { width: 44, height: 44 },
  zoom: {
    position: 'absolute',
    right: 15,
    bottom: 40,
    borderRadius: 8,
    backgroundColor: Colors.snow,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.2)',
  },
});
