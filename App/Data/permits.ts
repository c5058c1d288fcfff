import { fromJson } from '@/Utilities/fromJson';
import { typeToLabel } from '@/Utilities/labels';
import { readNames } from '@/Utilities/menu';
import { type Change, mayAsk as mayRoleAsk } from '@/Utilities/rights';

// What the company has switched on and what the signed-in staff member may see and do. All take an answer as the
// wrappers give it; while it is missing, settings are off and nothing is permitted.

type Setting = { setting?: { flag?: boolean; val?: string | null } | null };
type Permission = { permission?: { permits: readonly { name: string; value: boolean }[] } | null };
type Currencies = {
  multiCurrency?: { flag: boolean } | null;
  mainCurrencyUnit?: { val: string | null } | null;
};
type Names = Parameters<typeof readNames>[0];
type Permissions = readonly { resource: string; permits: readonly { name: string; value: boolean }[] }[];
type Role = { name?: string; appMenu?: Names; appMenuAllowed?: Names; permissions?: Permissions };
type Staff = { role?: Role | null } | null | undefined;

/** Whether the company has switched a setting on. */
export const isOn = (answer: Setting | undefined) => answer?.setting?.flag === true;

/** The list or object that a setting holds as JSON, else `empty`. */
export function settingValue<T extends object>(answer: Setting | undefined, empty: T): T {
  const value: unknown = fromJson(answer?.setting?.val);
  const fits = typeof value === 'object' && value !== null && Array.isArray(value) === Array.isArray(empty);
  return fits ? (value as T) : empty;
}

/** Whether the role holds a permit, such as `view_cost`, for the resource asked for. */
export const isPermitted = (answer: Permission | undefined, permit: string) =>
  answer?.permission?.permits.find(({ name }) => name === permit)?.value === true;

/** For the button of a step that needs a permit: grey until that is known, and from then on where it is for others. */
export function turnOf(answer: Permission | undefined, permit: string | undefined) {
  const disabled = !!permit && !isPermitted(answer, permit);
  return { disabled, others: disabled && !!answer?.permission };
}

/** Whether the role is refused a permit by name: what a server knows no such permit for is for everybody. */
export const isForbidden = (answer: Permission | undefined, permit: string) =>
  answer?.permission?.permits.find(({ name }) => name === permit)?.value === false;

/** The currency of a new money record: the picked one only where the company works in several. */
export const currencyToSend = (currencies: Currencies | undefined, picked?: string | null) =>
  (currencies?.multiCurrency?.flag && picked) || currencies?.mainCurrencyUnit?.val || undefined;

/** Whether the role may not see a page: `Dashboard`, `Todo`, `Customers`, `EmployeeList`, `Timeline`. */
export const isDenied = (staff: Staff, page: string) => readNames(staff?.role?.appMenu).includes(page);

/** Whether records show the names of their customers; not before the role is known. */
export const seesCustomers = (staff: Staff) => !!staff && !isDenied(staff, 'Customers');

/** Whether the role may open one of these routes from the Work menu. */
export const mayOpen = (staff: Staff, ...routes: string[]) =>
  readNames(staff?.role?.appMenuAllowed).some((allowed) => routes.includes(allowed));

/** Whether the role may ask for a change on any record. The server refuses by the same tables. */
export const mayAsk = (staff: Staff, change: Change) =>
  mayRoleAsk({ ...staff?.role, pages: readNames(staff?.role?.appMenuAllowed) }, change);

/** Whether the role is one of the built-in ones named. */
export const hasRole = (staff: Staff, ...names: ('root' | 'financial_officer' | 'warehouse_manager')[]) =>
  names.some((name) => name === staff?.role?.name);

/** Whether a record is the signed-in staff member's own. Nobody's record is nobody's, also before the viewer is known. */
export const isOwn = (staff: { id?: string } | null | undefined, owner: { id: string } | null | undefined) =>
  !!staff?.id && staff.id === owner?.id;

/** What a role is called. */
export const roleText = (
  role: { name?: string; builtInNameLabel?: Parameters<typeof typeToLabel>[0] } | null | undefined,
) => typeToLabel(role?.builtInNameLabel) || role?.name || '';
