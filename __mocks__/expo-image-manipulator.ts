export const SaveFormat = { JPEG: 'jpeg' };

/** Makes of each photo a file that holds the photo's name. */
export const ImageManipulator = {
  manipulate: (uri: string) => ({
    release() {},
    renderAsync: async () => ({
      release() {},
      saveAsync: async () => {
        const base64 = Buffer.from(uri).toString('base64');
        return { uri: `data:image/jpeg;base64,${base64}`, base64 };
      },
    }),
  }),
};
