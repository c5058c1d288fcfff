type Variables = Record<string, unknown>;

export type Page = {
  nodes?: { id?: string }[];
  pageInfo?: { currentPage?: number; totalPages?: number; totalCount?: number };
};
export type Answer = Record<string, Page | null | undefined>;

/** A list may lie one level down, as an order's rolls do: `order.batchCloths`. */
export const listIn = (answer: object | undefined, place: string) =>
  place.split('.').reduce<any>((part, name) => part?.[name], answer) as Page | null | undefined;

export function withList(answer: Answer | undefined, place: string, list: Page): Answer {
  const [first, ...rest] = place.split('.') as [string, ...string[]];
  const inner = rest.length ? withList(answer?.[first] as Answer, rest.join('.'), list) : list;
  return { ...answer, [first]: inner as Page };
}

export function addPage(held: Page | null | undefined, next: Page): Page {
  const known = new Set(held?.nodes?.map(({ id }) => id));
  const added = next.nodes!.filter(({ id }) => id === undefined || !known.has(id));
  return { ...next, nodes: [...(held?.nodes ?? []), ...added] };
}

/** How many rows a list may ask for at once. */
const mostRows = 100;

/** Several pages came as one, or as a few larger ones. */
function inPages([first, ...others]: Page[], perPage: number): Page {
  const list = others.reduce(addPage, first!);
  const pagesOf = (rows = 0) => Math.ceil(rows / perPage);
  const places = { currentPage: pagesOf(list.nodes?.length), totalPages: pagesOf(list.pageInfo?.totalCount) };
  return { ...list, pageInfo: { ...list.pageInfo, ...places } };
}

/** So many pages of a list at once, from the first one on. `ask` sends a request. */
export async function askPages(
  ask: (variables: Variables) => Promise<Answer>,
  variables: Variables,
  place: string,
  pages: number,
): Promise<Answer> {
  const perPage = Number(variables.perPage);
  const joined = Math.min(pages, Math.floor(mostRows / perPage) || 1);
  const answers = await Promise.all(
    Array.from({ length: Math.ceil(pages / joined) }, (_, at) =>
      ask({ ...variables, perPage: perPage * joined, page: at + 1 }),
    ),
  );
  const lists = answers.flatMap((one) => listIn(one, place) ?? []);
  return lists.length ? withList(answers[0], place, inPages(lists, perPage)) : answers[0]!;
}
