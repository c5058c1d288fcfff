/*
 * Shows one directory of contacts at a time, with tabs to switch between them. The viewer's
 * permits narrow the segments, the touched value picks one of those left, and that segment
 * supplies the directory. Until the viewer is known, a loading overlay or a retry view takes the
 * directory's place.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListFailedView } from '@/Components/Lists/ListFailedView';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { NoAccess } from '@/Components/NoAccess';
import { fetchCurrentStaffWithMenu } from '@/Data/currentStaffQueries';
import { isDenied } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { Colors } from '@/Theme/Themes';
import { ContactsTabHeader } from './ContactsTabHeader';
import { contactSegments } from './contactSegments';

/** Everybody the company deals with, in a directory for each kind. */
export const ContactsTab = withData(
  [fetchCurrentStaffWithMenu],
  function ContactsTab({ currentStaffWithMenu: staff }) {
    const { viewer } = staff;
    // Only the value is kept; the segment is looked up again on each render, against the permits
    // of that moment.
    const [chosen, setChosen] = useState<string>();
    // A segment without a `page` is tied to no permit and always stays.
    const segments = contactSegments.filter(({ page }) => !page || !isDenied(viewer, page));
    // What was touched before the role was known may be denied.
    const active = segments.find(({ value }) => value === chosen) ?? segments[0];

    const drawDirectory = () => {
      // No directory is mounted before the viewer is known, so none can request data that the role
      // may be denied.
      if (!viewer) {
        return staff.loading ? (
          <LoadingOverlay loading />
        ) : (
          <ListFailedView error={staff.error} onRetry={() => staff.refetch()} />
        );
      }
      if (!active) return <NoAccess />;
      const Directory = active.getComponent();
      // The key makes each segment mount afresh, so no state carries over from one to the next.
      return <Directory key={active.value} />;
    };

    // The header comes last because it is positioned absolutely and has to lie on top of the
    // directory.
    return (
      <View style={styles.page}>
        {drawDirectory()}
        <ContactsTabHeader menuData={segments} active={active} onChange={({ value }) => setChosen(value)} />
      </View>
    );
  },
);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.snow } });
