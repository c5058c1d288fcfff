import { isOpen, leave, reset } from '@/Store/navigation';

type Opened = {
  /** "relatedOrder": the order was chosen on a screen that closes with the form. */
  data?: { mode?: string };
  /** The route of that screen. */
  from?: string;
};

/** Closes the form in which something was made for an order. */
export function leaveOrderForm({ key, params }: { key: string; params?: object }) {
  // Whoever has gone back meanwhile may be at the next order.
  if (!isOpen(key)) return;
  const { data, from }: Opened = params ?? {};
  const isFromChooser = data?.mode === 'relatedOrder';
  if (isFromChooser && !from) return reset('Root');
  leave(key);
  if (isFromChooser) leave(from!);
}
