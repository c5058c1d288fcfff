import { View } from 'react-native';
import { NavBar } from '@/Components/NavBar';
import { useData } from '@/Data/withData';
import type { Screen } from '@/Store/nav';
import { navigate, paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { PickedRolls } from './PickedRolls';
import type { PickingKind } from './pickingKinds';
import { usePickedPage } from './usePickedPage';

export type LineToLookAt = {
  id: string;
  documentId?: string;
  /** What reads the rolls of such a line. */
  read: PickingKind<{ id: string }>['read'];
};

/** The rolls that are on a line of a document, for who may not enter any. */
export function RollsOnLine({ route }: Screen) {
  const { id, documentId, read } = paramsOf<'RollsOnLine'>(route);
  const { picked } = useData([read], {});
  const place = usePickedPage([{ id, documentId }], picked);
  return (
    <View style={FormScreenStyles.container}>
      <NavBar title="布匹列表" />
      <PickedRolls
        picking={place}
        hint="还没有布匹"
        onOpen={({ code }) => navigate('BatchClothDetail', { code })}
      />
    </View>
  );
}
