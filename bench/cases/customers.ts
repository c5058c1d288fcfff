import { openApp, see, signIn, tapOn } from '../../e2e/openApp.ts';
import { seed } from '../../server/seed/company.ts';
import type { Case } from '../measure.ts';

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
    /**
     * From the moment the app holds the customers' answer until they show in the filter's window. To parse the text of
     * 5,000 takes longer than to draw a screen of them, and nothing can spare it: `drawing` is what the app adds to it,
     * `parsed` how often it parses so long a text.
     */
    openPicker: async () => {
      await tapOn(see(page, '大货订单').first());
      await see(page, /^展开/).first().waitFor();
      const measured = await page.evaluate(async () => {
        const { fetch } = globalThis;
        const { parse } = JSON;
        let start = 0;
        let parsing = 0;
        let parsed = 0;
        JSON.parse = (...given) => {
          const begun = performance.now();
          if (given[0].includes('customersGrouped')) [start, parsing] = [begun, 0];
          const value = parse(...given);
          parsing += performance.now() - begun;
          if (given[0].length > 1_000_000) parsed += 1;
          return value;
        };
        globalThis.fetch = async (...request) => {
          const response = await fetch(...request);
          if (!response.url.endsWith('/graphql')) return response;
          const answer = await response.text();
          // By then the window has slid open, however long the server took.
          if (answer.includes('customersGrouped')) await new Promise((opened) => setTimeout(opened, 1000));
          return new Response(answer, response);
        };
        document.querySelector<HTMLElement>('[aria-label^="客户："]')!.click();
        while (!document.querySelector('[role=radio]')) await new Promise(requestAnimationFrame);
        return { drawing: performance.now() - start - parsing, parsed };
      });
      await page.reload();
      await see(page, /跳过/).click();
      return measured;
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
  const ofMany: Awaited<ReturnType<typeof many.openPicker>>[] = [];
  const ofFew: typeof ofMany = [];
  for (let round = 0; round < 9; round += 1) {
    ofMany.push(await many.openPicker());
    ofFew.push(await few.openPicker());
  }
  // So short a time doubles when the machine is busy elsewhere: the quickest of each tell what the app does.
  const quickest = (rounds: typeof ofMany) => Math.min(...rounds.map(({ drawing }) => drawing));
  const elements = (await many.drawContacts()) / (await few.drawContacts());
  await Promise.all([many.close(), few.close()]);
  return [
    {
      name: 'Showing 5,000 customers once they are parsed, compared with 50',
      value: quickest(ofMany) / quickest(ofFew),
      limit: 3,
    },
    {
      name: 'Long texts parsed for them: the answer and the list in it',
      value: Math.max(...ofMany.map(({ parsed }) => parsed)),
      limit: 2,
    },
    { name: 'Elements for 5,000 contacts, compared with 50', value: elements, limit: 1.5 },
  ];
};
