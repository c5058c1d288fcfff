import { type PropsWithChildren, type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import type { Codes } from '@/Scanning/Codes/useCodes';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';

type Props = PropsWithChildren<{
  codes: Codes;
  title?: string;
  /** Opens the window for a roll without a label. */
  manual?: { title: string; disabled?: boolean; onPress: () => void };
  /** Stands in the place of the entry once that is ended. */
  card: { images: readonly { url: string }[]; texts: readonly string[] };
  /** How much is there; stays in sight. */
  progress?: ReactNode;
  /** A code for another try: see `ScanInput`. */
  value?: string;
  onChangeText?: (text: string) => void;
  notice?: string;
  /** What there is only while rolls are entered, and no camera covers them. */
  whileEntering?: (canChoose: boolean) => ReactNode;
}>;

/** The frame of a screen that enters rolls for one line. While none is entered, it tells what the line is. */
export function EntryFrame({
  codes,
  title = '配货',
  manual,
  card,
  progress,
  whileEntering,
  children,
  ...field
}: Props) {
  const [isEntering, setEntering] = useState(true);
  const canChoose = !codes.cameraOpen;
  return (
    <View style={FormScreenStyles.container}>
      <ScanNavBar
        codes={codes}
        title={title}
        link={{ title: isEntering ? '结束录入' : '录入布匹', onPress: () => setEntering(!isEntering) }}
      />
      {isEntering ? (
        <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" {...field}>
          {canChoose && manual && <TextButton {...manual} />}
        </ScanInput>
      ) : (
        <View style={styles.card}>
          <ImageGallery images={card.images.map(({ url }) => url)} />
          <View style={styles.texts}>
            {card.texts.map((text) => (
              <Text key={text} style={styles.text}>
                {text}
              </Text>
            ))}
          </View>
        </View>
      )}
      {progress}
      {children}
      {isEntering && whileEntering?.(canChoose)}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 12, padding: 14, backgroundColor: Colors.snow },
  texts: { flex: 1, justifyContent: 'center', gap: 4 },
  text: Texts.body,
});
