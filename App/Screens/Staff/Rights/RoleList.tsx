/*
 * Draws one tappable row per role and hands the chosen role to the caller. A tap doesn't pass on
 * the role the row was drawn from: it goes through `useLookup`, refetches the query and picks the
 * role with the same id from the fresh answer.
 */
import { StyleSheet, Text } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import type { RolesQuery } from '@/Data/generated/graphql';
import { roleText } from '@/Data/permits';
import type { Data } from '@/Data/withData';
import { useLookup } from '@/Forms/records/useLookup';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';
import type { roles } from '../queries';

export type Role = RolesQuery['roles'][number];

type Props = { query: Data<[typeof roles]>['roles']; onPress: (role: Role) => void };

/** The roles whose rights can be changed. */
export function RoleList({ query, onPress }: Props) {
  const lookUp = useLookup();
  // Rights are saved as a whole: from an old list, that would undo what was changed since.
  const open = (id: string) =>
    lookUp(async () => {
      const { roles } = await query.refetch();
      const role = roles.find((each) => each.id === id);
      // A role missing from the fresh answer gives `undefined` instead of a function, so `onPress`
      // isn't called for it.
      return role && (() => onPress(role));
    });
  // Until the query has roles there is nothing to map, and nothing is drawn.
  return query.roles?.map((role) => (
    <Touchable key={role.id} onPress={() => open(role.id)} style={styles.row}>
      <Text style={styles.name}>{roleText(role)}</Text>
      <Icon name="ios-arrow-forward" size={18} color={Colors.rightArrow} />
    </Touchable>
  ));
}

const styles = StyleSheet.create({
  row: ListScreenStyles.row,
  name: { ...Texts.body, flex: 1 },
});
