/*
 * Draws cloths from their names and asks `looksLike` whether they match an attachment, whose
 * address alone is enough to draw its picture again.
 */
import { createServer } from './createServer';
import { looksLike } from './likeness';
import { drawCloth } from './pictures';

const { company } = createServer({ seed: () => undefined });
/**
 * Says JPEG though the bytes are PNG: `decode` goes by the first byte, 0x89.
 */
const photoOf = (name: string) => `data:image/jpeg;base64,${drawCloth(name, 200)!.toString('base64')}`;

test.each([
  ['the same cloth in another size', 'satin-dot-c62828-1f4fa3', true],
  ['a cloth in other colours', 'satin-dot-f4f1ea-1f4fa3', false],
])('%s', (_, cloth, alike) => {
  const picture = company.create('Attachment', { url: '/files/cloth-satin-dot-c62828-1f4fa3.png' });
  expect(looksLike(company, [picture], photoOf(`cloth-${cloth}.png`))).toBe(alike);
});

test('what is no picture is like nothing', () => {
  const picture = company.create('Attachment', { url: '/files/cloth-satin-dot-c62828-1f4fa3.png' });
  // Three zero bytes don't decode, so only the very same bytes would match.
  expect(looksLike(company, [picture], 'data:image/jpeg;base64,AAAA')).toBe(false);
});
