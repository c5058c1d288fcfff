import type { StyleProp, TextStyle } from 'react-native';
import { Badge } from './Badge';

type Props = { text?: string | null; backgroundColor?: string; textStyle?: StyleProp<TextStyle> };

/** A chip for a text that may be missing. */
export function Tag({ text, ...look }: Props) {
  const shown = text?.trim();
  return shown ? <Badge {...look}>{shown}</Badge> : null;
}
