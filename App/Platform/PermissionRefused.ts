/** The user, or the system on the user's behalf, doesn't let the app use a part of the phone. */
export class PermissionRefused extends Error {
  override readonly name = 'PermissionRefused';
  /** As in the browsers' position errors, by which the sign-in tells a refusal. */
  readonly PERMISSION_DENIED = 1;
}
