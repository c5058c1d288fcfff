/** The photos of a phone for tests, by the addresses that they were saved from. */
export const album: string[] = [];

export const requestPermissionsAsync = async () => ({ granted: true });

export const Asset = { create: async (uri: string) => album.push(uri) };
