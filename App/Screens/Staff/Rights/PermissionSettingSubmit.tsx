/*
 * Lets the pages of one role be ticked, for the app or for the web. The list itself and the wishes
 * live in `RightsScreen`; this gives it the sections to draw and the way to save. Both take the
 * role as a parameter, so they work on whichever copy the screen passes.
 */
import { withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import { readNames } from '@/Utilities/menu';
import { updateRole } from '../queries';
import { modules, type pagesOf, type Side } from './pages';
import { RightsScreen } from './RightsScreen';
import type { Role } from './RoleList';

/**
 * Both catalogues are optional; a missing one leaves every section without rows.
 */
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
    const openedBy = (role: Role) => readNames(isApp ? role.appMenuAllowed : role.menuAllowed);
    const pages = (isApp ? appRoute : webRoute) ?? {};
    // The parameter hides the outer `role`, so the ticks follow the copy passed in.
    const sectionsOf = (role: Role) => {
      const opened = openedBy(role);
      return modules[type].map(([group, title]) => ({
        id: group,
        title,
        rows: (pages[group] ?? []).map(({ route, text }) => ({
          id: route,
          text,
          ticked: opened.includes(route),
        })),
      }));
    };
    return (
      <RightsScreen
        title={name}
        role={role}
        sectionsOf={sectionsOf}
        save={(now, wants) => {
          // Pages the role had but that aren't offered here must survive. Had a and x, offered a
          // and b, with a unticked and b ticked: the union a, x, b becomes x, b. The `Set` keeps a
          // page listed in several groups from going out twice. Only the menu of the side shown is
          // sent.
          const had = openedBy(now);
          const offered = sectionsOf(now).flatMap(({ rows }) => rows.map(({ id }) => id));
          const menu = [...new Set([...had, ...offered])].filter((page) => wants(page, had.includes(page)));
          return updateRole({
            variables: { input: { id: role.id, ...(isApp ? { appMenu: menu } : { menu }) } },
          });
        }}
      />
    );
  },
);
