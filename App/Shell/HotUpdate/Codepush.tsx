import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { useAppSelector } from '@/Store/store';
import { startStyles } from '../Start/startStyles';
import { UploadPicture } from './UploadPicture';

const texts = ['正在采摘棉花', '正在准备染缸', '正在采购胚布', '正在抄码单', '数码印花中', '检测环境安全中'];

/** Entertains the user while a hot update downloads. */
export function Codepush() {
  const progress = useAppSelector(({ codepush }) => codepush.progress) || 0;
  const [shown, setShown] = useState(0);

  useEffect(() => {
    if (shown === texts.length) return;
    const timer = setTimeout(() => setShown(shown + 1), 1500);
    return () => clearTimeout(timer);
  }, [shown]);

  return (
    <View style={startStyles.container}>
      <View style={startStyles.logoTextWrap}>
        <UploadPicture />
        <Text role="status" style={startStyles.writer}>
          {texts[shown] ?? `正在检测环境安全  ${(100 * Number(progress)).toFixed(2)}% `}
        </Text>
      </View>
    </View>
  );
}
