import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { Colors, Texts } from '@/Theme/Themes';
import { type LineByLength, ManualOutStorage } from './ManualOutStorage';
import { PickedRolls } from './PickedRolls';
import type { Picking } from './usePicking';

type Props = Omit<Parameters<typeof PickedRolls>[0], 'picking' | 'header'> & {
  picking: Picking;
  byLength: LineByLength;
  /** Stands in the place of the entry once that is ended. */
  card: { images: readonly { url: string }[]; texts: readonly string[] };
  /** How much is picked; stays in sight. */
  progress?: ReactNode;
  /** Opens a list of rolls to choose from. */
  onChoose?: () => void;
  /** Belongs to the entry, and waits with it. */
  children?: ReactNode;
};

/** Picks for one line. While no roll is entered, the screen tells what the line is. */
export function EntryScreen(props: Props) {
  const { picking, byLength, card, progress, onChoose, children, ...rolls } = props;
  const { codes } = picking;
  const [isEntering, setEntering] = useState(true);
  const [isManual, setManual] = useState(false);
  /** Of a roll that was made and then refused, for another try. */
  const [refused, setRefused] = useState<string>();

  const canChoose = isEntering && !codes.cameraOpen;

  return (
    <View style={styles.page}>
      <ScanNavBar
        codes={codes}
        title="配货"
        link={{ title: isEntering ? '结束录入' : '录入布匹', onPress: () => setEntering(!isEntering) }}
      />
      {isEntering ? (
        <ScanInput
          codes={codes}
          placeholder="使用码枪或手动输入布匹编号"
          value={refused}
          onChangeText={(text) => refused && setRefused(text || undefined)}
        >
          {/* Where a new roll is to lie is known with the line. */}
          {canChoose && (
            <TextButton title="手动出仓" disabled={!picking.shown} onPress={() => setManual(true)} />
          )}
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
      <PickedRolls picking={picking} {...rolls} />
      {canChoose && onChoose && (
        <ScreenFooter>
          <Button look="ghost" title="选择布匹" onPress={onChoose} />
        </ScreenFooter>
      )}
      <ManualOutStorage
        {...byLength}
        open={isManual}
        onClose={() => setManual(false)}
        onRefused={setRefused}
        picking={picking}
      />
      {isEntering && children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  card: { flexDirection: 'row', gap: 12, padding: 14, backgroundColor: Colors.snow },
  texts: { flex: 1, justifyContent: 'center', gap: 4 },
  text: Texts.body,
});
