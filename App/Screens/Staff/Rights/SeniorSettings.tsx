/*
 * Lists the roles and opens `SeniorSettingSubmit` for the one that is tapped. As long as the query
 * has no roles, `MissingRecord` stands in for the list and is given the query itself. The role
 * goes along in the route's parameters as `RoleList` has just refetched it, with its text as
 * `name`.
 */
import { ScrollView, View } from 'react-native';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { roleText } from '@/Data/permits';
import { withData } from '@/Data/withData';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { roles } from '../queries';
import { RoleList } from './RoleList';

/** What each role may do with the records of each kind. */
export const SeniorSettings = withData([roles], function SeniorSettings({ roles: query, navigation }) {
  return (
    <View style={FormScreenStyles.container}>
      <NavBar title="高级配置" />
      {query.roles ? (
        <ScrollView>
          <RoleList
            query={query}
            onPress={(role) =>
              navigation.navigate('SeniorSettingSubmit', {
                role,
                name: roleText(role),
              })
            }
          />
        </ScrollView>
      ) : (
        <MissingRecord query={query} />
      )}
    </View>
  );
});
