/** A browser keeps pictures in its memory, until the page is loaded anew. */
export const picturesLast = false;

export const keepPicture = async (uri: string) => uri;

export const findPicture = async (uri: string): Promise<string | undefined> =>
  !uri.startsWith('blob:')
    ? uri
    : fetch(uri).then(
        () => uri,
        () => undefined,
      );

export async function dropPictures(_readDrafts: () => Promise<string[]>) {}
