import { useLayoutEffect, useState } from 'react';
import { useNewest } from '@/Utilities/useNewest';

/** A picture in the value of a field. */
export type PictureEntry = {
  /** Of a stored one. */
  id?: string;
  /** On the phone; edit forms put the address of a stored picture here, too. */
  uri?: string;
  /** On the server. */
  url?: string;
  fileName?: string;
  /** Tells the main picture once the user has chosen one. */
  isCover?: boolean;
};

export type PicturesProps = {
  value?: readonly PictureEntry[] | null;
  /** Pictures that are stored already: they become the value where there is none. */
  initialData?: readonly PictureEntry[] | null;
  onChange?: (pictures: PictureEntry[]) => void;
};

export const addressOf = ({ uri, url }: PictureEntry) => uri || url;

/** The pictures that a field shows, and how to change them. What was picked joins those held when it arrives. */
export function usePictures(props: PicturesProps) {
  const { value, initialData, onChange } = props;
  const [own, setOwn] = useState(initialData);
  const pictures = ('value' in props ? value : own) ?? [];

  const change = (next: PictureEntry[]) => {
    setOwn(next);
    onChange?.(next);
  };
  useLayoutEffect(() => {
    if (initialData && !value) onChange?.([...initialData]);
  }, []);

  const add = useNewest((picked: PictureEntry[]) => change([...pictures, ...picked]));
  return { pictures, add, change };
}
