import { memo, useCallback, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CheckMark } from '@/Components/CheckMark';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { sendsHere } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { rolesNow } from '../queries';
import type { Role } from './RoleList';

/** Rows of the same id, which may stand in several sections, are ticked together. */
type Row = { id: string; text: string; ticked: boolean };

/** Whether the role is to have that right, which it `had` until now. */
type Wants = (id: string, had: boolean) => boolean;

type Props = {
  title: string;
  role: Role;
  sectionsOf: (role: Role) => readonly { id: string; title: string; rows: readonly Row[] }[];
  save: (now: Role, wants: Wants) => Promise<unknown>;
};

/** What one role has, to tick and to save. */
export const RightsScreen = withData(
  [rolesNow, props<Props>()],
  function RightsScreen({ rolesNow, ...shown }) {
    const { title, sectionsOf, save } = shown;
    const { bottom } = useSafeAreaInsets();
    const [role, setRole] = useState(shown.role);
    /** What was ticked since the role was read. */
    const [wishes, setWishes] = useState<Readonly<Record<string, boolean>>>({});
    const wants: Wants = (id, had) => wishes[id] ?? had;
    const wish = useCallback((id: string, to: boolean) => setWishes((all) => ({ ...all, [id]: to })), []);

    const readRole = async () => {
      const { roles } = await rolesNow.ask();
      return roles.find(({ id }) => id === role.id) ?? role;
    };
    const { submit, submitting } = useSubmit({
      // Rights go out as a whole, which mustn't take back what a colleague has changed meanwhile.
      send: async () => {
        await save(await readRole(), wants);
        return wishes;
      },
      // What was saved is no longer a wish: a colleague may take it back.
      callback: async (saved) => {
        setRole(await readRole());
        setWishes((all) => Object.fromEntries(Object.entries(all).filter(([id, to]) => saved[id] !== to)));
      },
      success: '更新配置成功',
      doubt: false,
    });
    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title={title}
          rightElement={
            <TextButton
              title={submitting ? '更新中…' : '保存'}
              busy={submitting}
              onPress={sendsHere(submit)}
            />
          }
        />
        <ScrollView contentContainerStyle={{ paddingBottom: 35 + bottom }}>
          {sectionsOf(role).map(({ id, title, rows }) => (
            <View key={id}>
              <Text role="heading" style={styles.title}>
                {title}
              </Text>
              {rows.map((row) => (
                <Right key={row.id} {...row} ticked={wants(row.id, row.ticked)} onWish={wish} />
              ))}
            </View>
          ))}
        </ScrollView>
      </View>
    );
  },
);

type RightProps = Row & { onWish: (id: string, to: boolean) => void };

/** Only the row that was touched is drawn anew. */
const Right = memo(function Right({ id, text, ticked, onWish }: RightProps) {
  return (
    <Touchable role="checkbox" checked={ticked} onPress={() => onWish(id, !ticked)} style={styles.row}>
      <Text style={styles.text}>{text}</Text>
      <CheckMark checked={ticked} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  title: { paddingTop: 16, paddingBottom: 8, paddingHorizontal: 15, fontSize: 13, color: Colors.description },
  row: ListScreenStyles.row,
  text: { ...Texts.body, flex: 1 },
});
