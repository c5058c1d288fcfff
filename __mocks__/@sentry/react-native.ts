// Tests report no crashes, and would load the package's many modules for each file.
export const init = () => {};
export const setUser = () => {};
export const setExtra = () => {};
export const captureException = () => {};
