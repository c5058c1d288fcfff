import { type BrowserContext, chromium, type Locator, type Page } from 'playwright-core';
import { app } from '../scripts/build.ts';
import { chromium as installed } from '../scripts/chromium.ts';
import { createServer } from '../server/createServer.ts';
import { listen } from '../server/listen.ts';
import { seed } from '../server/seed/company.ts';

type Options = {
  /** Fills the company; the whole seeded one by default. */
  company?: typeof seed;
  width?: number;
  height?: number;
  /** What Chromium is started with, such as a film for the camera. */
  args?: string[];
};

/**
 * Opens the app in a browser as on a new phone, with a company server of its own. `company` holds the records and
 * `hooks` what the server was asked. `problems` are errors that no one caught.
 */
export async function openApp({ company = seed, width = 390, height = 844, args = [] }: Options = {}) {
  const server = createServer({ seed: company });
  let code = '';
  server.company.sessions.sms = (_mobile, sent) => {
    code = sent;
  };
  const { url, close } = await listen(server, { app });
  const phone = {
    viewport: { width, height },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    geolocation: { longitude: 120.58, latitude: 30.0 },
    permissions: ['geolocation'],
  };
  const problems: string[] = [];
  async function start(context: BrowserContext) {
    context.setDefaultTimeout(60_000);
    const page = context.pages()[0] ?? (await context.newPage());
    page.on('pageerror', (error) => problems.push(error.message));
    await page.goto(url);
    return { context, page };
  }
  const { context, page } = await start(
    await chromium.launchPersistentContext('', { executablePath: installed(), args, ...phone }),
  );
  return {
    ...server,
    url,
    page,
    context,
    problems,
    smsCode: () => code,
    /** A colleague's, on which nobody has signed in yet. */
    openPhone: async () => start(await context.browser()!.newContext(phone)),
    async close() {
      await context.close();
      await close();
    },
  };
}

export type App = Awaited<ReturnType<typeof openApp>>;

/**
 * The app for the tests of a file. Each test begins with a new phone and a fresh company. On a busy machine a journey may
 * take its time.
 */
export function appForTests(options?: Options | (() => Promise<Options>)): App {
  jest.setTimeout(300_000);
  const app = {} as App;
  beforeEach(async () => {
    Object.assign(app, await openApp(typeof options === 'function' ? await options() : options));
  });
  afterEach(() => expect(app.problems).toEqual([]));
  afterEach(() => app.close());
  return app;
}

/** Covered screens stay in the page, so only what can be seen counts. */
export const see = (page: Page, text: string | RegExp) =>
  page.getByText(text, { exact: typeof text === 'string' }).filter({ visible: true });

/** Of several the one on top: on a busy machine a window is still fading when the next one opens. */
export const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();

/**
 * What is tapped while its list still moves hears nothing of it. And a list that is scrolled may push its header together,
 * which moves everything once more: so it is brought into sight first, and tapped once it has stood still for some frames.
 */
export async function tapOn(target: Locator) {
  await target.scrollIntoViewIfNeeded();
  await target.evaluate(
    (element) =>
      new Promise<void>((stands) => {
        let place = Number.NaN;
        let still = 0;
        const look = () => {
          const { top } = element.getBoundingClientRect();
          still = top === place ? still + 1 : 0;
          place = top;
          if (still < 5) requestAnimationFrame(look);
          else stands();
        };
        look();
      }),
  );
  await target.click();
}

/**
 * Waits until the user is told that. Call it before what brings the report: it stays for a moment only, so the page
 * itself has to look out for it.
 */
export const told = (page: Page, text: string) =>
  page.waitForFunction((report) => document.body.textContent!.includes(report), text);

/** Waits until something has happened that no page shows. */
export async function until(happened: () => unknown) {
  while (!happened()) await new Promise((passed) => setTimeout(passed, 50));
}

/** The splash leaves by itself, and a busy machine may miss it. */
export const skipSplash = (page: Page) =>
  page
    .getByText(/跳过/)
    .click({ timeout: 5000 })
    .catch(() => {});

/** The code gun is a keyboard that doesn't wait for the app. */
export const press = (page: Page, code: string, ...after: 'Enter'[]) =>
  Promise.all(
    [...Array.from(code), ...after].flatMap((key) => [page.keyboard.down(key), page.keyboard.up(key)]),
  );

/** Most guns end each code with enter. */
export async function shoot(page: Page, ...codes: string[]) {
  await see(page, /^码枪监听中/)
    .first()
    .waitFor();
  await Promise.all(codes.map((code) => press(page, code, 'Enter')));
}

/** Goes from the first start to the Work tab, as a new member of staff does. */
export async function signIn(
  { page, company, smsCode }: Pick<App, 'page' | 'company' | 'smsCode'>,
  mobile = company.all('Employee')[0]!.mobile,
) {
  await skipSplash(page);
  await page.getByLabel('第 4 页').click();
  await tapOn(see(page, '进入梭澜'));
  await page.getByLabel('手机号', { exact: true }).fill(mobile);
  await tapOn(see(page, '获取验证码'));
  await see(page, '短信发送成功！').waitFor();
  await page.getByLabel('短信验证码', { exact: true }).fill(smsCode());
  await tapOn(see(page, '阅读并同意'));
  await tapOn(see(page, '安全登录'));
  await see(page, '工作').first().waitFor();
}
