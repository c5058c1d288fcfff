import { useCallback, useState } from 'react';
import { forgetAnswers } from '@/Data/connection/request';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';
import { createOrUpdatePermissions } from '../queries';
import { changedSets, permitSetsOf, togglePermit } from './permitSets';
import { RightsScreen } from './RightsScreen';
import type { Role } from './RoleList';

export type SeniorRights = { role: Role; name: string };

/** What one role may do with the records of each kind. */
export const SeniorSettingSubmit = withData(
  [createOrUpdatePermissions],
  function SeniorSettingSubmit({ createOrUpdatePermissions, route }) {
    const { role, name } = paramsOf<'SeniorSettingSubmit'>(route);
    const [opened] = useState(() => permitSetsOf(role));
    const [saved, setSaved] = useState(opened);
    const [sets, setSets] = useState(opened);
    const toggle = useCallback(
      (description: string, permit: string) => setSets((now) => togglePermit(now, description, permit)),
      [],
    );

    const { submit, submitting } = useSubmit({
      send: async () => {
        const permissions = changedSets(sets, opened, saved);
        await createOrUpdatePermissions({ variables: { input: { roleId: role.id, permissions } } });
        // One's own role may be among those that change.
        forgetAnswers();
        setSaved(sets);
      },
      success: '更新配置成功',
      // Each set goes out whole.
      doubt: false,
    });

    const sections = sets.map(({ description, resourceLabel, permits }) => ({
      id: description,
      title: typeToLabel(resourceLabel),
      rows: permits.map((permit) => ({ name: permit.name, text: permit.label, ticked: permit.value })),
    }));
    return (
      <RightsScreen title={name} sections={sections} onToggle={toggle} onSave={submit} busy={submitting} />
    );
  },
);
