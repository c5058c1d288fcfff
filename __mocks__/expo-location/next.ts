/** A phone that knows where it is, until a test says otherwise. */
export const Location = {
  requestForegroundPermissions: jest.fn(async () => ({ granted: true })),
  getPosition: jest.fn(async () => ({
    timestamp: Date.now(),
    coordinates: { longitude: 120.5, latitude: 30.1 },
  })),
};
