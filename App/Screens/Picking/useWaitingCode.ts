import { useState } from 'react';
import type { WaitingRoll } from './usePicking';

/** The scan field offers the code of a roll that was made and then refused, and says what it is. */
export function useWaitingCode(waiting: WaitingRoll | undefined, verb = '配货') {
  const [text, setText] = useState<string>();
  const [offered, setOffered] = useState(waiting);
  if (offered !== waiting) {
    setOffered(waiting);
    setText(waiting?.code);
  }
  return {
    value: text,
    onChangeText: (typed: string) => text && setText(typed || undefined),
    notice:
      waiting &&
      `布匹 ${waiting.code}（${waiting.length} ${waiting.unitText}）已创建，还没有${verb}。扫描它，或再次录入相同数量，不会重复创建。`,
  };
}
