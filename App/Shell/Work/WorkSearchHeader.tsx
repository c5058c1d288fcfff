import { type ComponentRef, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { Modal } from '@/Components/Modal';
import { Touchable } from '@/Components/Touchable';
import { statusBarOfAndroid } from '@/Platform/notch';
import { Colors, ColorSet } from '@/Theme/Themes';
import { SearchBox, searchHint } from './SearchBox';
import { TopBar } from './TopBar';

type Choice = { label: string; onPress: () => void };

type Props = {
  visible: boolean;
  onClose: () => void;
  searchText: string;
  onSearchText: (text: string) => void;
  /** What fits the text. */
  data: readonly Choice[];
};

const atFirst = 10;

/** Covers the screen with a search over the menu. */
export function WorkSearchHeader({ visible, onClose, searchText, onSearchText, data }: Props) {
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const [expanded, setExpanded] = useState(false);

  return (
    <Modal visible={visible} onClose={onClose} onShow={() => input.current?.focus()}>
      <View style={styles.page}>
        <TopBar>
          <SearchBox>
            <TextInput
              ref={input}
              defaultValue={searchText}
              onChangeText={onSearchText}
              placeholder={searchHint}
              placeholderTextColor={Colors.label}
              returnKeyType="search"
              style={styles.input}
            />
          </SearchBox>
          <Touchable
            hitSlop={12}
            onPress={() => {
              onSearchText('');
              onClose();
            }}
          >
            <Text style={styles.cancel}>取消</Text>
          </Touchable>
        </TopBar>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.found}>
          <View style={styles.chips}>
            {data.slice(0, expanded ? undefined : atFirst).map(({ label, onPress }, index) => (
              <Touchable
                key={`${index} ${label}`}
                onPress={() => {
                  onClose();
                  onPress();
                }}
                style={styles.chip}
              >
                <Text style={styles.chipText}>{label}</Text>
              </Touchable>
            ))}
          </View>
          {data.length > atFirst && (
            <Touchable hitSlop={10} onPress={() => setExpanded(!expanded)} style={styles.toggle}>
              <Text style={styles.toggleText}>{expanded ? '收起' : '更多'}</Text>
            </Touchable>
          )}
          {data.length === 0 && <Text style={styles.nothing}>没有找到相关功能</Text>}
          <Pressable aria-hidden onPress={onClose} style={styles.backdrop} />
        </ScrollView>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: statusBarOfAndroid, backgroundColor: Colors.snow },
  input: { flex: 1, height: 45, padding: 0, outlineWidth: 0, fontSize: 14, color: Colors.content },
  cancel: { fontSize: 15, color: Colors.charcoal },
  found: { flexGrow: 1, padding: 14 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  chip: {
    minHeight: 36,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: ColorSet.border,
  },
  chipText: { fontSize: 14, color: Colors.content },
  toggle: { alignSelf: 'center', paddingVertical: 14 },
  toggleText: { fontSize: 14, color: ColorSet.primary },
  nothing: { marginTop: 30, fontSize: 14, color: Colors.label, textAlign: 'center' },
  backdrop: { flex: 1, minHeight: 100 },
});
