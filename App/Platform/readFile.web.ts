type Picked = { uri: string; name: string; type: string };

export async function readFile({ uri, name, type }: Picked): Promise<Blob> {
  const response = await fetch(uri);
  return new File([await response.blob()], name, { type });
}
