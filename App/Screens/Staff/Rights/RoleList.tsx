import { StyleSheet, Text } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import type { RolesQuery } from '@/Data/generated/graphql';
import { roleText } from '@/Data/permits';
import { listRow } from '@/Theme/screenParts';
import { Colors, Fonts } from '@/Theme/Themes';

export type Role = RolesQuery['roles'][number];

type Props = { roles: readonly Role[]; onPress: (role: Role) => void };

/** The roles whose rights can be changed. */
export const RoleList = ({ roles, onPress }: Props) =>
  roles.map((role) => (
    <Touchable key={role.id} onPress={() => onPress(role)} style={styles.row}>
      <Text style={styles.name}>{roleText(role)}</Text>
      <Icon name="ios-arrow-forward" size={18} color={Colors.rightArrow} />
    </Touchable>
  ));

const styles = StyleSheet.create({
  row: listRow,
  name: { flex: 1, fontSize: Fonts.size.regular, color: Colors.content },
});
