import { Badge } from './Badge';

type Props = { text?: string | null; backgroundColor?: string };

/** A chip for a text that may be missing. */
export function Tag({ text, backgroundColor }: Props) {
  const shown = text?.trim();
  return shown ? <Badge backgroundColor={backgroundColor}>{shown}</Badge> : null;
}
