import { useState } from 'react';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { lengthUnit } from '@/Utilities/optionConstants';
import type { WaitingRoll } from './usePicking';

/** The scan field offers the code of a roll that was made and then refused, and says what it is. */
export function useWaitingCode(waiting: WaitingRoll | undefined, verb = '配货') {
  const [text, setText] = useState<string>();
  const [offered, setOffered] = useState(waiting);
  if (offered !== waiting) {
    setOffered(waiting);
    setText(waiting?.code);
  }
  const unit = lengthUnit.find(({ value }) => value === waiting?.unit)?.label ?? '';
  return {
    value: text,
    onChangeText: (typed: string) => text && setText(typed || undefined),
    notice:
      waiting &&
      `布匹 ${waiting.code}（${floatNumberToFixed(waiting.length)} ${unit}）已创建，还没有${verb}。扫描它，或再次录入相同长度，不会重复创建。`,
  };
}
