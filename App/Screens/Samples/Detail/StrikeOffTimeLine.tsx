/*
 * Shows the activities of one sampling task, with adding comments hidden; `withData` runs
 * `fetchStrikeOff` for the id in the route and hands the result in as `strikeOff`.
 */
import { View } from 'react-native';
import { NavBar } from '@/Components/NavBar';
import { withData } from '@/Data/withData';
import { ActivityTimelineWithComment } from '@/Forms/records/ActivityTimelineWithComment';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { fetchStrikeOff } from '../queries';

/** What has happened to a sampling task. */
export const StrikeOffTimeLine = withData([fetchStrikeOff], function StrikeOffTimeLine({ strikeOff, route }) {
  // A task that comes back null gives an empty timeline rather than an error.
  return (
    <View style={FormScreenStyles.container}>
      <NavBar title="S/O 样动态" />
      <ActivityTimelineWithComment
        timeline={strikeOff.strikeOff?.activities ?? []}
        id={route.params?.strikeOffId as string}
        commentableType="StrikeOff"
        hideAddComment
      />
    </View>
  );
});
