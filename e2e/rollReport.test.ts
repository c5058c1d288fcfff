import { readFileSync } from 'node:fs';
import { appForTests, see, signIn, tapOn, told, until } from './openApp';

const app = appForTests({ width: 360 });

/** Width and height, as the frame header of a JPEG tells them. */
function sizeOf(jpeg: Buffer) {
  let at = 2;
  while (!(jpeg[at + 1]! >= 0xc0 && jpeg[at + 1]! <= 0xc2)) at += 2 + jpeg.readUInt16BE(at + 2);
  return [jpeg.readUInt16BE(at + 7), jpeg.readUInt16BE(at + 5)] as const;
}

test("the day's rolls become a picture that can be printed, and a shared one lies on the server", async () => {
  const { page, company } = app;
  await signIn(app);
  await tapOn(see(page, '打卷日报').first());
  await see(page, /^NO\./).first().waitFor();
  await tapOn(see(page, '查看报告'));
  await see(page, /^打印日期/).waitFor();

  const [download] = await Promise.all([
    page.waitForEvent('download'),
    told(page, '打印版图片保存成功'),
    tapOn(see(page, '生成打印版')),
  ]);
  const picture = readFileSync(await download.path());
  const [width, height] = sizeOf(picture);
  // As wide as all columns together, and as high as a printed page at least.
  expect(width).toBeGreaterThan(2000);
  expect(height).toBeGreaterThanOrEqual(1950);
  // A blank one of this size is a tenth of it.
  expect(picture.length).toBeGreaterThan(150_000);

  await tapOn(see(page, '生成分享版'));
  await tapOn(see(page, '好友'));
  await until(() => company.all('Attachment').some(({ filename }) => filename?.startsWith('YardDocument-')));
});
