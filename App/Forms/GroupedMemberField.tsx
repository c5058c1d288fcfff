import { type ComponentProps, useRef, useState } from 'react';
import { MemberSelectField } from '@/Components/Pickers/MemberSelectField';

/** A query that answers with everyone by their initials, as one text. */
export type GroupedList<Field extends string> = {
  ask: (variables?: any) => Promise<{ [K in Field]?: string | null }>;
  refetch: () => Promise<unknown>;
} & { [K in Field]?: string | null };

type Props<Field extends string> = Omit<
  ComponentProps<typeof MemberSelectField>,
  'members' | 'searchData' | 'search' | 'onOpen'
> & {
  list: GroupedList<Field>;
  /** The field of the answer that holds the text. */
  field: Field;
  /** The variables of a search; by name or its pinyin when left out. */
  searchBy?: (text: string) => object;
};

const byName = (pyNameCont: string) => ({ pyNameCont });

/** Chooses staff, customers, factories or suppliers from a query. It is asked when the field is first opened. */
export function GroupedMemberField<Field extends string>(props: Props<Field>) {
  const { list, field, searchBy = byName, ...others } = props;
  const [found, setFound] = useState<string | null>();
  const newest = useRef(0);

  async function search(text: string) {
    const number = ++newest.current;
    try {
      const answer = text ? await list.ask(searchBy(text)) : undefined;
      if (number === newest.current) setFound(answer?.[field]);
    } catch {
      // What was found before stays.
    }
  }

  return (
    <MemberSelectField
      {...others}
      members={list[field]}
      searchData={found}
      search={search}
      onOpen={() => list[field] == null && list.refetch()}
    />
  );
}
