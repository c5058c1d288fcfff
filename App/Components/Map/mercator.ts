/** A map of the world in squares: at zoom 0 it is one piece of this many points, at each further one twice as wide. */
const pieceSize = 256;

export type Place = { longitude: number; latitude: number };

const degrees = (value: number, [positive, negative]: [string, string]) =>
  `${value < 0 ? negative : positive} ${Math.abs(value).toFixed(4)}°`;

export const inDegrees = ({ longitude, latitude }: Place) =>
  `${degrees(longitude, ['东经', '西经'])}  ${degrees(latitude, ['北纬', '南纬'])}`;

export type Point = { x: number; y: number };

/** The map ends short of the poles. */
const northmost = 85.0511;

export function pointOf({ longitude, latitude }: Place, zoom: number): Point {
  const width = pieceSize * 2 ** zoom;
  const angle = (Math.max(-northmost, Math.min(northmost, latitude)) * Math.PI) / 180;
  return {
    x: ((longitude + 180) / 360) * width,
    y: ((1 - Math.asinh(Math.tan(angle)) / Math.PI) / 2) * width,
  };
}

export type Piece = { key: string; column: number; row: number; left: number; top: number };

/** The pieces that fill a frame around its centre, and where they lie in it. */
export function piecesAround(centre: Point, zoom: number, frame: { width: number; height: number }): Piece[] {
  const count = 2 ** zoom;
  const [left, top] = [centre.x - frame.width / 2, centre.y - frame.height / 2];
  const pieces: Piece[] = [];
  const [firstColumn, firstRow] = [Math.floor(left / pieceSize), Math.floor(top / pieceSize)];
  for (let row = firstRow; row * pieceSize < top + frame.height; row++) {
    if (row < 0 || row >= count) continue;
    for (let column = firstColumn; column * pieceSize < left + frame.width; column++) {
      pieces.push({
        key: `${zoom}/${column}/${row}`,
        // East of the last piece the first one follows.
        column: ((column % count) + count) % count,
        row,
        left: column * pieceSize - left,
        top: row * pieceSize - top,
      });
    }
  }
  return pieces;
}
