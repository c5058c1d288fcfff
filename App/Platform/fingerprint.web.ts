/** A page can't ask for a fingerprint that the server doesn't know. */
export const recogniseOwner = async (_reason: string) => false;
