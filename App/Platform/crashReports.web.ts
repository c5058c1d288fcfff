/** In the browser errors stay in its console. */
export const crashReports = {
  start() {},
  setUser(_user?: { id: string; name: string; mobile?: string | null }) {},
  setContext(_name: string, _value: unknown) {},
  report: (error: unknown) => console.error(error),
};
