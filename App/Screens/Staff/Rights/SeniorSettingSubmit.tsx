import { forgetAnswers } from '@/Data/connection/request';
import type { PermissionResource } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { createOrUpdatePermissions } from '../queries';
import { RightsScreen } from './RightsScreen';
import type { Role } from './RoleList';

export type SeniorRights = { role: Role; name: string };

/** What can be permitted for one kind of record. */
type PermitSet = {
  description: string;
  resource: PermissionResource;
  resourceLabel?: Label | null;
  permits: readonly { name: string; label: string; value: boolean }[];
};

/** Everything that can be permitted, with what the role has laid over it; what only the role has comes last. */
function permitSetsOf(role: Role) {
  const all = (role.allPermissionsJson ?? []) as readonly PermitSet[];
  const sets = new Map<string, PermitSet>([...all, ...role.permissions].map((set) => [set.description, set]));
  return [...sets.values()].map((set) => ({
    ...set,
    permits: set.permits.map((permit) => ({ ...permit, id: `${set.description} ${permit.name}` })),
  }));
}

/** What one role may do with the records of each kind. */
export const SeniorSettingSubmit = withData(
  [createOrUpdatePermissions],
  function SeniorSettingSubmit({ createOrUpdatePermissions, route }) {
    const { role, name } = paramsOf<'SeniorSettingSubmit'>(route);
    return (
      <RightsScreen
        title={name}
        role={role}
        sectionsOf={(role) =>
          permitSetsOf(role).map(({ description, resourceLabel, permits }) => ({
            id: description,
            title: typeToLabel(resourceLabel),
            rows: permits.map(({ id, label, value }) => ({ id, text: label, ticked: value })),
          }))
        }
        save={async (now, wants) => {
          const permissions = permitSetsOf(now)
            .filter(({ permits }) => permits.some(({ id, value }) => wants(id, value) !== value))
            .map(({ resource, permits }) => ({
              resource,
              permits: permits.map(({ id, name, value }) => ({ name, value: wants(id, value) })),
            }));
          await createOrUpdatePermissions({ variables: { input: { roleId: role.id, permissions } } });
          // One's own role may be among those that change.
          forgetAnswers();
        }}
      />
    );
  },
);
