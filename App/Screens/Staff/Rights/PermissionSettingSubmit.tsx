import { useCallback, useState } from 'react';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { readNames } from '@/Utilities/menu';
import { updateRole } from '../queries';
import { modules, type pagesOf, type Side } from './pages';
import { RightsScreen } from './RightsScreen';
import type { Role } from './RoleList';

export type AppRights = {
  type?: Side;
  role: Role;
  name: string;
} & { [catalogue in 'appRoute' | 'webRoute']?: ReturnType<typeof pagesOf> };

/** The pages that one role may open, in the app or on the web. */
export const PermissionSettingSubmit = withData(
  [updateRole],
  function PermissionSettingSubmit({ updateRole, route }) {
    const { type = 'app', role, name, appRoute, webRoute } = paramsOf<'PermissionSettingSubmit'>(route);
    const isApp = type === 'app';
    const [allowed, setAllowed] = useState(() => readNames(isApp ? role.appMenuAllowed : role.menuAllowed));

    // A route may stand there twice: taken away, none of them stays.
    const toggle = useCallback(
      (_: string, page: string) =>
        setAllowed((now) => (now.includes(page) ? now.filter((each) => each !== page) : [...now, page])),
      [],
    );

    const { submit, submitting } = useSubmit({
      send: () => {
        const menu = [...allowed];
        return updateRole({
          variables: { input: { id: role.id, ...(isApp ? { appMenu: menu } : { menu }) } },
        });
      },
      success: '更新配置成功',
      // The whole list goes out each time.
      doubt: false,
    });

    const pages = (isApp ? appRoute : webRoute) ?? {};
    const sections = modules[type].map(([group, title]) => ({
      id: group,
      title,
      rows: (pages[group] ?? []).map(({ route, text }) => ({
        name: route,
        text,
        ticked: allowed.includes(route),
      })),
    }));
    return (
      <RightsScreen title={name} sections={sections} onToggle={toggle} onSave={submit} busy={submitting} />
    );
  },
);
