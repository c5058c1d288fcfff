/*
 * Shows a full-screen search whose text and matches belong to the parent: typing goes out through
 * `onSearchText`, and fitting choices come back as `data`. The one state kept here is whether the
 * long list of matches is unfolded. Picking a choice closes the search and then runs that choice's
 * own action.
 */
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SearchBar } from '@/Components/SearchBar';
import { FullScreenModal } from '@/Components/Sheets/FullScreenModal';
import { Touchable } from '@/Components/Touchable';
import { ColorSet, Texts } from '@/Theme/Themes';
import { searchHint } from './WorkHeader';

type Choice = { label: string; onPress: () => void };

type Props = {
  visible: boolean;
  onClose: () => void;
  searchText: string;
  onSearchText: (text: string) => void;
  /** What fits the text. */
  data: readonly Choice[];
};

/**
 * With 14 matches, ten chips and the toggle show; with exactly ten, all of them show and there is
 * no toggle.
 */
const atFirst = 10;

/** Covers the screen with a search over the menu. */
export function WorkSearchHeader({ visible, onClose, searchText, onSearchText, data }: Props) {
  // Lasts as long as the component stays mounted, so a new search text doesn't fold the list
  // again.
  const [expanded, setExpanded] = useState(false);

  // Unlike the other ways out (leaving the modal, picking a choice, pressing the empty space
  // below), this one also clears the text, which would otherwise stay with the parent.
  const cancel = () => {
    onSearchText('');
    onClose();
  };

  return (
    <FullScreenModal visible={visible} onLeave={onClose}>
      <SearchBar
        value={searchText}
        onChange={onSearchText}
        placeholder={searchHint}
        onCancel={cancel}
        alwaysCancel
        autoFocus
      />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.found}>
        <View style={styles.chips}>
          {data.slice(0, expanded ? undefined : atFirst).map(({ label, onPress }, index) => (
            <Touchable
              key={`${index} ${label}`}
              onPress={() => {
                // The modal is told to close before the choice acts, so that a choice that opens
                // another screen doesn't do so from beneath an open search.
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
        <Pressable aria-hidden onPress={onClose} style={styles.beside} />
      </ScrollView>
    </FullScreenModal>
  );
}

const styles = StyleSheet.create({
  found: { flexGrow: 1, padding: 15 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  chip: {
    minHeight: 36,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: ColorSet.border,
  },
  chipText: Texts.text,
  toggle: { alignSelf: 'center', paddingVertical: 14 },
  toggleText: { fontSize: 14, color: ColorSet.primary },
  nothing: { ...Texts.label, marginTop: 30, textAlign: 'center' },
  beside: { flex: 1, minHeight: 100 },
});
