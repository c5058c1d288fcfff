import { fromJson } from './fromJson';

/** A person, customer, factory or supplier, with what its list tells of it. */
export type Member = {
  id: string;
  name: string;
  number?: string | null;
  phone?: string | null;
  mobile?: string | null;
  department_name?: string | null;
  role_name?: string | null;
  /** What a partner is owed, and was paid in advance. */
  remainder_amount?: string | number | null;
  deposit_amount?: string | number | null;
};

/** By the initial letter of their names. */
export type MemberGroups = Readonly<Record<string, readonly Member[]>>;

const nobody: MemberGroups = {};
const known: { text: string; groups: MemberGroups }[] = [];

/**
 * The people of a grouped list, which arrives as one JSON text; none for a missing or broken one. The text of thousands
 * of customers is read once, however often their screen draws.
 */
export function parseGroups(text: string | null | undefined): MemberGroups {
  if (!text) return nobody;
  const found = known.find((one) => one.text === text);
  if (found) return found.groups;
  const groups: MemberGroups = fromJson(text) || nobody;
  known.unshift({ text, groups });
  known.length = Math.min(known.length, 10);
  return groups;
}

/** Doubles may bear the very same name: then their codes or phone numbers tell them apart. */
export function toldApart(groups: MemberGroups): MemberGroups {
  const once = new Set<string>();
  const again = new Set<string>();
  for (const { name } of Object.values(groups).flat()) (once.has(name) ? again : once).add(name);
  const told = (member: Member) => {
    const sign = again.has(member.name) && (member.number || member.phone);
    return sign ? { ...member, name: `${member.name} - ${sign}` } : member;
  };
  return Object.fromEntries(Object.entries(groups).map(([letter, members]) => [letter, members.map(told)]));
}
