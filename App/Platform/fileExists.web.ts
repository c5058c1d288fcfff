/** Whether a picked file is still there: a browser keeps it until the page is loaded anew. */
export async function fileExists(uri: string): Promise<boolean> {
  return (
    !uri.startsWith('blob:') ||
    fetch(uri).then(
      () => true,
      () => false,
    )
  );
}
