/** In the browser errors stay in its console. */
export const crashReports = {
  setContext(_name: string, _value: unknown) {},
  report: (error: unknown) => console.error(error),
};
