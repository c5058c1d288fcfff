/*
 * Lets staff switch each kind of push message on or off, and saves at every turn without a button.
 * A tap shows at once through `show`, while `save` waits its turn in a chain of promises. Choices
 * made here lie over what the server said, until a failed save drops them.
 */
import { useRef, useState } from 'react';
import { ScrollView } from 'react-native';
import { ToggleRow } from '@/Components/Inputs/ToggleRow';
import { MissingRecord } from '@/Components/MissingRecord';
import { fetchCurrentStaffNoticationSetting } from '@/Data/currentStaffQueries';
import { tellFailure } from '@/Data/refusals';
import { withData } from '@/Data/withData';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Fonts } from '@/Theme/Themes';
import { noop } from '@/Utilities/noop';
import { updateEmployee } from '../queries';

/**
 * The names are what is stored in the setting. Since `save` builds its list from these, a kind
 * must stand here to be sent.
 */
const kinds = [
  ['order_update_sub_status', '接收订单子状态切换推送'],
  ['order_pass', '接收订单状态切换推送'],
  ['order_overdue', '接受订单延期推送'],
  ['receivable_item_create', '接受回款类推送'],
] as const;

/** Which changes the signed-in staff member's phone is told of. */
export const NotificationManager = withData(
  [fetchCurrentStaffNoticationSetting, updateEmployee],
  function NotificationManager({ viewer: staff, updateEmployee }) {
    const { viewer } = staff;
    /** The switches as they were turned here, saved already or not yet. */
    const newest = useRef<Record<string, boolean>>({});
    // The state draws the switches, the ref serves `save` and quick taps: it has the latest choice
    // even before the next render.
    const [turned, setTurned] = useState(newest.current);
    const saved = useRef(Promise.resolve());
    // A choice made here wins, even `false`, as `??` passes over only null and undefined. A kind
    // found in neither place is off.
    const isOn = (name: string, choice = turned) =>
      choice[name] ??
      viewer?.setting?.notification?.some((entry) => entry.name === name && entry.value === 'enable') ??
      false;

    const show = (choice: Record<string, boolean>) => {
      newest.current = choice;
      setTurned(choice);
    };
    const save = async () => {
      // With only `order_pass` stored as `enable` and `order_overdue` just turned on, these two go
      // out as `enable` and the other two as `disable`.
      const notification = kinds.map(([name]) => ({
        name,
        value: isOn(name, newest.current) ? 'enable' : 'disable',
      }));
      try {
        await updateEmployee({ variables: { input: { id: viewer!.id, setting: { notification } } } });
      } catch (error) {
        // Without local choices the switches fall back to the loaded record.
        show({});
        tellFailure(error);
      }
      // A failed refetch is swallowed: a rejection would stay in the chain and keep later saves
      // from running.
      await staff.refetch().catch(noop);
    };
    const turn = (name: string, on: boolean) => {
      show({ ...newest.current, [name]: on });
      // Each sends all kinds, so the last one must also be the last to arrive.
      saved.current = saved.current.then(save);
    };

    if (!viewer) return <MissingRecord query={staff} />;
    return (
      <ScrollView style={FormScreenStyles.container}>
        {kinds.map(([name, title]) => (
          <ToggleRow
            key={name}
            title={title}
            titleSize={Fonts.size.regular}
            labelColor={Colors.content}
            checked={isOn(name)}
            onChange={(on) => turn(name, on)}
          />
        ))}
      </ScrollView>
    );
  },
);
