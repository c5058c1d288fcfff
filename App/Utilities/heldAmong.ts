type Roll = { allocStatus?: string | null };

/** Begins the question before rolls are voided, where an order or a shipment would miss what is held for it. */
export function heldAmong(rolls: readonly Roll[]) {
  const { length: count } = rolls.filter(({ allocStatus }) => allocStatus === 'holding');
  if (!count) return '';
  return rolls.length === 1 ? '该布匹已预占，' : `其中 ${count} 匹已预占，`;
}
