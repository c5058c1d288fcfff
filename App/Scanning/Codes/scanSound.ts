import { playQuantitySound, playSoundNewPda } from '@/Platform/sounds';
import store from '@/Store/store';

const setting = () => store.getState().printSetting.payload;

/** What is heard after a scan, as the user has set it. */
export const scanSound = {
  /** `index` counts the rolls scanned so far. */
  success({ quantity, index }: { quantity?: number | string | null; index?: number }) {
    const { soundSetting, soundSettingNewPda } = setting();
    const wanted = (soundSetting?.value ?? 'quantity') as 'quantity' | 'index' | 'no';
    const spoken = { quantity, index, no: undefined }[wanted];
    if (soundSettingNewPda?.value) playSoundNewPda();
    else if (spoken != null) playQuantitySound(spoken);
  },
  failure() {
    if (setting().soundSettingNewPda?.value) playSoundNewPda(true);
  },
};
