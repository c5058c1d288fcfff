import { StyleSheet, View } from 'react-native';
import { Tab } from '@/Components/Tabs/Tab';
import { Colors } from '@/Theme/Themes';

type Props<Id extends string> = {
  buttons: readonly { id: Id; title: string }[];
  selectStatus: Id;
  /** Hears of a touch; the screen may ask before it turns there. */
  onChange: (id: Id) => void;
};

/** What is being chosen: only one kind at a time. */
export const PackingTypeTabBar = <Id extends string>({ buttons, selectStatus, onChange }: Props<Id>) => (
  <View role="tablist" style={styles.bar}>
    {buttons.map(({ id, title }) => (
      <Tab
        key={id}
        title={title}
        active={id === selectStatus}
        onPress={() => id !== selectStatus && onChange(id)}
        buttonStyle={styles.tab}
      />
    ))}
  </View>
);

/** Rolls by themselves, or packed ones. */
export const packingTypes = [
  { title: '选择布匹', id: 'batchCloth' },
  { title: '选择包', id: 'package' },
] as const;

export type PackingType = (typeof packingTypes)[number]['id'];

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', backgroundColor: Colors.snow },
  tab: { flex: 1, height: 44 },
});
