import { Image } from 'react-native';
import { DefaultAvatar } from '@/Images/DefaultAvatar';
import { qiniuSuffix, scaledTo } from './qiniuSuffix';

type Props = { url?: string | null; size: number };

/** The round photo of a staff member, or a drawn one. */
export function Avatar({ url, size }: Props) {
  if (!url) return <DefaultAvatar size={size} />;
  const source = { uri: qiniuSuffix(url, scaledTo(2 * size)) };
  return (
    <Image testID="avatar" source={source} style={{ width: size, height: size, borderRadius: size / 2 }} />
  );
}
