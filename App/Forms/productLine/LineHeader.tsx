/*
 * Draws the navigation bar of a line's screen, with one button that runs the caller's `onSubmit`.
 * The route's `goBackAfterSubmit` decides whether title and button speak of editing or adding, and
 * `useArriving` can disable the button.
 */
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { useArriving } from '@/Data/connection/arriving';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import type { Press } from '@/Store/press';

type Props = Pick<Screen, 'route'> & { onSubmit: Press<any> };

export function LineHeader({ route, onSubmit }: Props) {
  const edits = paramsOf<'product'>(route).goBackAfterSubmit;
  const isArriving = useArriving();
  return (
    <NavBar
      title={edits ? '编辑产品' : '添加产品'}
      rightElement={<TextButton title={edits ? '保存' : '提交'} disabled={isArriving} onPress={onSubmit} />}
    />
  );
}
