import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { ToggleRow } from '@/Components/Inputs/ToggleRow';
import { MissingRecord } from '@/Components/MissingRecord';
import { fetchCurrentStaffNoticationSetting } from '@/Data/currentStaffQueries';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { Colors, Fonts } from '@/Theme/Themes';
import { updateEmployee } from '../queries';

const kinds = [
  ['order_update_sub_status', '接收订单子状态切换推送'],
  ['order_pass', '接收订单状态切换推送'],
  ['order_overdue', '接受订单延期推送'],
  ['receivable_item_create', '接受回款类推送'],
] as const;

type Entry = { name: string; value?: string | null };

/** Which changes the signed-in staff member's phone is told of. */
export const NotificationManager = withData(
  [fetchCurrentStaffNoticationSetting, updateEmployee],
  function NotificationManager({ viewer: staff, updateEmployee }) {
    const { viewer } = staff;
    /** What was saved last, until the server has told what it holds now. */
    const [sent, setSent] = useState<Entry[]>();
    const entries: readonly Entry[] = sent ?? viewer?.setting?.notification ?? [];
    const isOn = (name: string) => entries.some((entry) => entry.name === name && entry.value === 'enable');

    const { submit: turn } = useSubmit<{ name: string; on: boolean }, void>({
      send: async ({ name, on }) => {
        const notification = kinds.map(([kind]) => ({
          name: kind,
          value: (kind === name ? on : isOn(kind)) ? 'enable' : 'disable',
        }));
        await updateEmployee({ variables: { input: { id: viewer!.id, setting: { notification } } } });
        setSent(notification);
        await staff.refetch().then(
          () => setSent(undefined),
          () => undefined,
        );
      },
      reload: staff.refetch,
      busy: '保存中...',
      doubt: false,
    });

    if (!viewer) return <MissingRecord query={staff} />;
    return (
      <ScrollView style={styles.page}>
        {kinds.map(([name, title]) => (
          <ToggleRow
            key={name}
            title={title}
            titleSize={Fonts.size.regular}
            labelColor={Colors.content}
            checked={isOn(name)}
            onChange={(on) => turn({ name, on })}
          />
        ))}
      </ScrollView>
    );
  },
);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.background } });
