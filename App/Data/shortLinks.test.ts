/*
 * Checks which scanned texts are looked up on the server, and what becomes of them, with a spy in
 * place of `fetch`.
 */
import { fetchQrcodeUrl } from './shortLinks';

const asked = jest.spyOn(globalThis, 'fetch');
const answer = (body: object) => asked.mockResolvedValueOnce(new Response(JSON.stringify(body)));

// The tests look at the first call, or at none, so calls of an earlier test must not count.
beforeEach(() => asked.mockClear());

test.each(['', 'P$1', '2026030912'])('%p stands for itself', async (text) => {
  expect(await fetchQrcodeUrl(text)).toBe(text);
  expect(asked).not.toHaveBeenCalled();
});

test('what was scanned cannot change the request', async () => {
  answer({ longUrl: 'https://suolan.example/?Shipment$7' });
  expect(await fetchQrcodeUrl('https://s.example/kvr?a=1&url=x#y')).toBe(
    'https://suolan.example/?Shipment$7',
  );
  // Escaped, the `&url=` and `#` of the scanned text stay part of one value.
  expect(asked.mock.calls[0]?.[0]).toBe(
    '/s_restore?=&url=https%3A%2F%2Fs.example%2Fkvr%3Fa%3D1%26url%3Dx%23y',
  );
});

test('a link that leads nowhere fails, so that its reader keeps the last code', async () => {
  answer({ message: 'gone' });
  await expect(fetchQrcodeUrl('kvr1')).rejects.toThrow('当前二维码没有相匹配的信息');
});
