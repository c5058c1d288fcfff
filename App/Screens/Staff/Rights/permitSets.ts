import type { PermissionResource } from '@/Data/generated/graphql';
import type { Label } from '@/Utilities/labels';

/** What can be permitted for one kind of record. */
type PermitSet = {
  description: string;
  resource: PermissionResource;
  resourceLabel?: Label | null;
  permits: readonly { name: string; label: string; value: boolean }[];
};

/** Everything that can be permitted, with what the role has laid over it; what only the role has comes last. */
export function permitSetsOf(role: { permissions: readonly PermitSet[]; allPermissionsJson?: unknown }) {
  const all = (role.allPermissionsJson ?? []) as readonly PermitSet[];
  return [...new Map([...all, ...role.permissions].map((set) => [set.description, set])).values()];
}

export const togglePermit = (sets: readonly PermitSet[], description: string, name: string): PermitSet[] =>
  sets.map((set) =>
    set.description === description
      ? {
          ...set,
          permits: set.permits.map((permit) =>
            permit.name === name ? { ...permit, value: !permit.value } : permit,
          ),
        }
      : set,
  );

const valuesOf = ({ permits }: PermitSet) => permits.map(({ value }) => value).join();

/**
 * The sets to send: those that differ from what the role had when it was opened, or from what was saved last, so that
 * a permit that was given and saved can be taken away again.
 */
export const changedSets = (sets: readonly PermitSet[], ...known: readonly (readonly PermitSet[])[]) =>
  sets
    .filter((set, index) => known.some((before) => valuesOf(before[index]!) !== valuesOf(set)))
    .map(({ resource, permits }) => ({
      resource,
      permits: permits.map(({ name, value }) => ({ name, value })),
    }));
