import type { Screen } from '@/Store/nav';
import { ChooseFromStock } from './ChooseFromStock';
import { PickedOfLine } from './PickedOfLine';

/** The rolls that a line could have, or those that were picked for it. */
export const PickedBatchClothDetail = ({ route }: Screen) =>
  route.params?.mode === 'outOfStock' ? <ChooseFromStock /> : <PickedOfLine />;
