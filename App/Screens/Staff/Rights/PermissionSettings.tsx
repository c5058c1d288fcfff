/*
 * Shows two folding panels, one for the app and one for the web, each with the list of roles. One
 * state holds the open side, so at most one panel is unfolded, and the list of a closed one isn't
 * rendered at all. Pressing a role leads to the screen where its pages are ticked. Until there are
 * roles, `MissingRecord` stands in for both panels.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { Touchable } from '@/Components/Touchable';
import { roleText } from '@/Data/permits';
import { withData } from '@/Data/withData';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { roles } from '../queries';
import { pagesOf, type Side } from './pages';
import { type Role, RoleList } from './RoleList';

/**
 * `side` is the React key, the value compared with `open` and the `type` handed on to the next
 * screen.
 */
const panels: { side: Side; title: string }[] = [
  { side: 'app', title: 'App 配置' },
  { side: 'web', title: 'Web 配置' },
];

/** Which pages each role may open, in the app and on the web. */
export const PermissionSettings = withData(
  [roles],
  function PermissionSettings({ roles: query, navigation }) {
    // Undefined means that both are folded, which is what pressing the open panel leads to.
    const [open, setOpen] = useState<Side | undefined>('app');

    // Works in two steps: the side is fixed when the panel is rendered, the role arrives with the
    // press. Both catalogues of pages go along whatever the side, and the next screen picks its
    // own by `type`.
    const openRole = (side: Side) => (role: Role) =>
      navigation.navigate('PermissionSettingSubmit', {
        type: side,
        role,
        name: roleText(role),
        appRoute: pagesOf(role.appRoutes),
        webRoute: pagesOf(role.webRoutes),
      });

    return (
      <View style={FormScreenStyles.container}>
        <NavBar title="权限配置" />
        {query.roles ? (
          <ScrollView>
            {panels.map(({ side, title }) => (
              <View key={side}>
                <Touchable
                  expanded={side === open}
                  onPress={() => setOpen(side === open ? undefined : side)}
                  style={styles.panel}
                >
                  <Text style={styles.title}>{title}</Text>
                  <Icon name={side === open ? 'up' : 'down'} size={16} color={Colors.label} />
                </Touchable>
                {side === open && <RoleList query={query} onPress={openRole(side)} />}
              </View>
            ))}
          </ScrollView>
        ) : (
          <MissingRecord query={query} />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  panel: { ...ListScreenStyles.row, backgroundColor: Colors.background },
  title: { ...Texts.title, flex: 1 },
});
