/*
 * Declares the queries on `viewer` that tell screens about the signed-in person. Seven wrappers
 * come from one helper and send the same document under different properties; the others have
 * documents of their own, with further fields or settings. The `currentStaff` fragment is spread
 * by name and joined to the operation by `documentOf` before sending, so a field added to it
 * enlarges each answer that spreads it.
 */
import { graphql } from './graphql';
import { query } from './query';

// The signed-in staff member, whom the server calls the viewer. Screens take the wrapper whose use its name tells;
// what one of them has loaded is there for the others, so that only the first asks the server.

export const currentStaffFragment = graphql(`
  fragment currentStaff on Employee {
    id name mobile
    role { id name appMenu appMenuAllowed permissions { resource permits { name value } } }
    company { id name defaultFactory { id } }
    currentCompany { id }
  }
`);

/**
 * `pendingRepayPayablesCount` stands outside the fragment: the seven wrappers below all ask for
 * it, whatever their names say, while the company setting and profile queries don't.
 */
const document = graphql(`query currentStaff { viewer { ...currentStaff pendingRepayPayablesCount } }`);

/**
 * The `const` type parameter keeps the literal type, so a property such as `currentStaffSimple`
 * isn't widened to `string`.
 */
const currentStaff = <const P extends string>(property: P) =>
  query({ property, document, fetchPolicy: 'cache-a-while' });

export const fetchCurrentStaffSimple = currentStaff('currentStaffSimple');
export const fetchCurrentStaffWithMobile = currentStaff('currentStaffWithMobile');
export const fetchCurrentStaffWithMenu = currentStaff('currentStaffWithMenu');
export const fetchCurrentStaffWithRole = currentStaff('currentStaffWithRole');
export const fetchCurrentStaffWithRoleCompany = currentStaff('currentStaffWithRoleCompany');
export const fetchCurrentStaffWithCompany = currentStaff('currentStaffWithCompany');
export const fetchCurrentStaffWithRolePendingRepayPayablesCount = currentStaff(
  'currentStaffWithRolePendingRepayPayablesCount',
);

export const fetchCurrentStaffForCompanySetting = query({
  property: 'currentStaffForCompanySetting',
  document: graphql(`
    query currentStaffForCompanySetting {
      viewer { ...currentStaff otherRoles { id company { id name } builtInNameLabel { ...label } } }
    }
  `),
});

/**
 * `role` is selected twice, in the fragment and here. GraphQL merges both selections, so
 * `builtInNameLabel` comes beside the menu and the permits.
 */
export const fetchCurrentStaff = query({
  document: graphql(`
    query currentStaffProfile {
      viewer {
        ...currentStaff
        avatar
        positionLabel { ...label }
        department { id name }
        role { id builtInNameLabel { ...label } }
      }
    }
  `),
  fetchPolicy: 'cache-and-network',
});

export const fetchCurrentStaffSettingVisibility = query({
  property: 'viewerVisibility',
  document: graphql(`query viewerVisibility { viewer { id setting { visibility { name value } } } }`),
  fetchPolicy: 'cache-and-network',
});

export const fetchCurrentStaffNoticationSetting = query({
  document: graphql(`query viewerNotification { viewer { id setting { notification { name value } } } }`),
});
