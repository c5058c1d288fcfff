/** The phone's camera and photo library. A test lets the user take or choose photos; otherwise they are left at once. */
const left = { canceled: true, assets: null };

export const requestCameraPermissionsAsync = jest.fn(async () => ({ granted: true }));
export const launchCameraAsync = jest.fn(async (): Promise<object> => left);
export const launchImageLibraryAsync = jest.fn(async (_options?: object): Promise<object> => left);

const photos = (names: string[]) => ({ canceled: false, assets: names.map((uri) => ({ uri })) });

export const take = (name: string) => launchCameraAsync.mockResolvedValueOnce(photos([name]));
export const choose = (...names: string[]) => launchImageLibraryAsync.mockResolvedValueOnce(photos(names));
