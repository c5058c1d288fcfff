import type { Press } from '@/Store/press';
import { Button } from '../Button';
import { ScreenFooter } from '../ScreenFooter';
import { useAskBeforeBack } from '../useAskBeforeBack';

type Props = {
  /** What is done to the selected records, such as "作废". */
  title: string;
  count: number;
  busy: boolean;
  onSubmit: Press<any>;
  /** Ends the selection. */
  onClose: () => void;
};

/** Below a list in which records are being selected. A step back ends only the selection. */
export function BatchBar({ title, count, busy, onSubmit, onClose }: Props) {
  useAskBeforeBack(!busy, async () => {
    onClose();
    return false;
  });
  return (
    <ScreenFooter>
      <Button title="取消" look="ghost" disabled={busy} onPress={onClose} />
      <Button title={`${title} ( ${count} )`} busy={busy} disabled={!count} onPress={onSubmit} />
    </ScreenFooter>
  );
}
