/** Refuses a step of a record that a colleague has led on since it was shown: it would undo or do more than its user sees. */
export function mustStand(record: string, shown: string, now?: { status: string } | null) {
  if (now && now.status !== shown) throw new Error(`${record}的状态已经变化，请核对后重试`);
}
