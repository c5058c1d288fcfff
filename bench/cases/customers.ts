import { openApp, see, signIn } from '../../e2e/openApp.ts';
import { seed } from '../../server/seed/company.ts';
import { type Case, ratio } from '../measure.ts';

const parts = {
  Contact: 'contactableId',
  Address: 'addressableId',
  CurrencyAccount: 'customerId',
  Receivable: 'customerId',
  ReceivableItem: 'customerId',
};

/** The company with so many customers: some of its own, or all and copies of them. */
const withCustomers = (count: number) => (company: Parameters<typeof seed>[0]) => {
  seed(company);
  const { records } = company;
  const own = company.all('Customer');
  for (const customer of own.slice(count)) records.put({ ...customer, deletedAt: company.now() });
  for (let at = own.length; at < count; at += 1) {
    const { id: model, ...customer } = own[at % own.length]!;
    const { id } = records.put({ ...customer, id: company.newId(), name: `${customer.name} ${at}` });
    for (const [type, owner] of Object.entries(parts)) {
      for (const part of records.leadingTo(type, owner, model)) {
        records.put({ ...part, id: company.newId(), [owner]: id });
      }
    }
  }
};

async function openList(customers: number) {
  const app = await openApp({ company: withCustomers(customers) });
  const { page } = app;
  await signIn(app);
  return {
    ...app,
    /** From the answer with the customers until they stand still in the window of the filter. */
    openPicker: async () => {
      await see(page, '大货订单').first().click();
      await see(page, /^展开/).first().waitFor();
      const time = await page.evaluate(async () => {
        performance.clearResourceTimings();
        document.querySelector<HTMLElement>('[aria-label^="客户："]')!.click();
        const place = () => document.querySelector('[role=radio]')?.getBoundingClientRect().top;
        for (let before = innerHeight; ; ) {
          await new Promise(requestAnimationFrame);
          const now = place() ?? innerHeight;
          if (now === before && now < innerHeight) break;
          before = now;
        }
        const answers = performance.getEntriesByName(`${location.origin}/graphql`, 'resource');
        return performance.now() - (answers.at(-1) as PerformanceResourceTiming).responseEnd;
      });
      await page.reload();
      await see(page, /跳过/).click();
      return time;
    },
    /** How much of the page the contacts tab takes. */
    drawContacts: async () => {
      await page.getByRole('tab', { name: '通讯' }).click();
      await see(page, /共 \d+ 位客户/).waitFor();
      return page.evaluate(() => document.querySelectorAll('*').length);
    },
  };
}

export const run: Case = async () => {
  const many = await openList(5000);
  const few = await openList(50);
  const time = await ratio(many.openPicker, few.openPicker, 7);
  const elements = (await many.drawContacts()) / (await few.drawContacts());
  await Promise.all([many.close(), few.close()]);
  return [
    { name: 'Picker of 5,000 customers, compared with one of 50', value: time, limit: 1.5 },
    { name: 'Elements for 5,000 contacts, compared with 50', value: elements, limit: 1.5 },
  ];
};
