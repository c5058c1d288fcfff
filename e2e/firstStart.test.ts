import { type App, openApp, see, signIn, skipSplash } from './openApp';

let app: App;
beforeAll(async () => {
  app = await openApp();
});
afterAll(() => app.close());

test('a new phone leads through intro and sign-in to Work, and a restart opens Work directly', async () => {
  const { page, problems } = app;
  await signIn(app);
  await page.reload();
  await skipSplash(page);
  await see(page, '工作').first().waitFor();
  expect(problems).toEqual([]);
});
