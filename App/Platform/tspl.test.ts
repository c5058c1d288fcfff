/*
 * Checks every byte that `tspl` makes of a tiny picture. Ten dots take two bytes a line, whose
 * last six bits are filler and stay set. Grey 4 becomes 112, below 128, and prints; grey 5 becomes
 * 140 and doesn't.
 */
import { tspl } from './tspl';

test('a picture becomes the commands of a label printer', () => {
  // Two lines of ten dots, from black (0) over greys to white (9).
  const greys = Uint8Array.from('0999999490' + '0059999999', (grey) => Number(grey) * 28);
  const bytes = tspl({ width: 62.4, height: 40, x: 8, y: 0, greys, across: 10, copies: '2' });
  const text = (content: string) => [...Buffer.from(content, 'latin1')];
  expect([...bytes]).toEqual([
    ...text('SIZE 62.4 mm,40 mm\r\nCLS\r\nBITMAP 8,0,2,2,0,'),
    0b01111110,
    0b10111111,
    0b00111111,
    0b11111111,
    ...text('\r\nPRINT 1,2\r\n'),
  ]);
});
