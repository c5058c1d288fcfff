import { memo } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CheckMark } from '@/Components/CheckMark';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import { goBack } from '@/Store/navigation';
import { listRow, screen } from '@/Theme/screenParts';
import { Colors, Texts } from '@/Theme/Themes';

type Row = { name: string; text: string; ticked: boolean };

export type Section = { id: string; title: string; rows: readonly Row[] };

type Props = {
  title: string;
  sections: readonly Section[];
  /** Must stay the same function, so that only the row that was touched is drawn anew. */
  onToggle: (section: string, name: string) => void;
  onSave: () => unknown;
  busy: boolean;
};

/** What one role has, to tick and to save. */
export function RightsScreen({ title, sections, onToggle, onSave, busy }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.page}>
      <NavBar
        title={title}
        leftClick={goBack}
        rightElement={<TextButton title={busy ? '更新中…' : '保存'} busy={busy} onPress={onSave} />}
      />
      <ScrollView contentContainerStyle={{ paddingBottom: 35 + bottom }}>
        {sections.map(({ id, title, rows }) => (
          <View key={id}>
            <Text role="heading" style={styles.title}>
              {title}
            </Text>
            {rows.map(({ name, text, ticked }) => (
              <Right key={name} section={id} name={name} text={text} ticked={ticked} onToggle={onToggle} />
            ))}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const Right = memo(function Right({
  section,
  name,
  text,
  ticked,
  onToggle,
}: Row & { section: string } & Pick<Props, 'onToggle'>) {
  return (
    <Touchable role="checkbox" checked={ticked} onPress={() => onToggle(section, name)} style={styles.row}>
      <Text style={styles.text}>{text}</Text>
      <CheckMark checked={ticked} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  page: screen,
  title: { paddingTop: 16, paddingBottom: 8, paddingHorizontal: 15, fontSize: 13, color: Colors.description },
  row: listRow,
  text: { ...Texts.body, flex: 1 },
});
