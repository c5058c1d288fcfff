import { useData } from '@/Data/withData';
import { useColourMarks } from '@/Forms/records/useColourMarks';
import { batchUpdateBatchCloths } from './changeQueries';

/** Marks rolls in a colour for which it asks. The screen draws `colourMenu`. */
export function useRollMarks() {
  const { batchUpdateBatchCloths: update } = useData([batchUpdateBatchCloths], {});
  const { mark, colourMenu } = useColourMarks<readonly { id: string }[]>({
    send: (rolls, colorTag) => update({ variables: { input: { ids: rolls.map(({ id }) => id), colorTag } } }),
  });
  return { markRolls: mark, colourMenu };
}
