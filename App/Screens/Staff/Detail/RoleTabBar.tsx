/*
 * Draws a row of tabs and marks the selected one. It holds no state: a press only reports the id,
 * and the mark moves when the caller passes another `selectStatus`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { Colors, Fonts } from '@/Theme/Themes';

/**
 * `Id` carries the caller's own union of ids through to `onClick`. Without `selectStatus` no tab
 * is marked, and pressing the marked one reports it again.
 */
type Props<Id extends string> = {
  buttons: readonly { title: string; id: Id; onClick?: (id: Id) => void }[];
  selectStatus?: Id;
};

/** The kinds of work of a staff member, side by side. */
export const RoleTabBar = <Id extends string>({ buttons, selectStatus }: Props<Id>) => (
  <View role="tablist" style={styles.row}>
    {buttons.map(({ title, id, onClick }) => (
      <Touchable
        key={id}
        role="tab"
        selected={id === selectStatus}
        onPress={() => onClick?.(id)}
        style={styles.button}
      >
        <Text style={[styles.text, id === selectStatus && styles.active]}>{title}</Text>
      </Touchable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  button: { minWidth: 60, height: 44, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: Fonts.size.regular, color: Colors.label },
  active: { fontWeight: 'bold', color: Colors.primary },
});
