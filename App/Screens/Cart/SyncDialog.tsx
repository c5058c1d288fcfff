/*
 * Offers the fields of a cart as tick boxes and reports the chosen ones when confirmed. The ticks
 * live in this component, apart from `visible`, while the list of rows is derived from `fields` at
 * each render. The caller does the copying and decides when the dialog is shown.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { DialogCard } from '@/Components/Inputs/DialogCard';
import { Modal } from '@/Components/Modal';
import { OptionRow } from '@/Components/OptionRow';
import { Texts } from '@/Theme/Themes';
import type { SharedField } from './carts';

type Props = {
  visible: boolean;
  fields: Partial<Record<SharedField, string>>;
  onClose: () => void;
  /**
   * Gets at least one field, in the order of `fields` and not in that of ticking.
   */
  onSync: (fields: SharedField[]) => void;
};

/** Asks what all items of a cart take over from the first. What was ticked stays so for the next time. */
export function SyncDialog({ visible, fields, onClose, onSync }: Props) {
  const [ticked, setTicked] = useState<readonly string[]>([]);
  // A field whose label is undefined or empty is left out, so a caller can switch one off without
  // removing its key.
  const names = (Object.keys(fields) as SharedField[]).filter((name) => fields[name]);
  // Ticks may include fields that the present cart lacks. With price and note ticked and a cart
  // that doesn't share notes, only price is passed on, while the hidden tick is kept.
  const chosen = names.filter((name) => ticked.includes(name));
  const toggle = (name: string) =>
    setTicked(ticked.includes(name) ? ticked.filter((other) => other !== name) : [...ticked, name]);
  return (
    <Modal visible={visible} onClose={onClose}>
      <DialogCard
        width={310}
        title="选择要同步的数据"
        header={<Text style={styles.title}>选择要同步的数据</Text>}
        onPressBeside={onClose}
      >
        {names.map((name) => (
          <OptionRow
            key={name}
            label={fields[name]!}
            multiple
            checked={ticked.includes(name)}
            onPress={() => toggle(name)}
          />
        ))}
        <Text style={styles.warning}>
          该操作会将第一个产品所填信息同步给其他产品，点击【确定】后，不可撤回请谨慎操作。
        </Text>
        <View style={styles.buttons}>
          <Button title="取 消" look="ghost" onPress={onClose} style={styles.button} />
          <Button
            title="确 认"
            disabled={!chosen.length}
            onPress={() => {
              // Closing first loses nothing: `chosen` was fixed by the render in which the button
              // was pressed.
              onClose();
              onSync(chosen);
            }}
            style={styles.button}
          />
        </View>
      </DialogCard>
    </Modal>
  );
}

const styles = StyleSheet.create({
  title: { ...Texts.large, flex: 1, textAlign: 'center' },
  warning: { ...Texts.quietParagraph, padding: 15 },
  buttons: { flexDirection: 'row', gap: 10, padding: 15, paddingTop: 0 },
  button: { flex: 1 },
});
