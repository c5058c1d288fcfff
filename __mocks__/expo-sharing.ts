/** What was offered to other apps. */
export const offered: string[] = [];

export const shareAsync = async (uri: string) => {
  offered.push(uri);
};
