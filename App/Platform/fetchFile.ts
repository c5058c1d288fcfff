import { uuid } from 'expo';
import { type DownloadOptions, File, Paths } from 'expo-file-system';

/** A file of its own from the network: whole, or none at all. Android keeps what came of a broken download. */
export async function fetchFile(url: string, extension: string, options?: DownloadOptions): Promise<File> {
  const file = new File(Paths.cache, `${uuid.v4()}.${extension}`);
  try {
    return await File.downloadFileAsync(url, file, options);
  } catch (error) {
    if (file.exists) file.delete();
    throw error;
  }
}
