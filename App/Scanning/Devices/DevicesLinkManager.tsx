/*
 * Shows one device with its facts and networks, and sends it commands. Each action goes through
 * `run`, which keeps a flag per task for the spinners and shows what went wrong. A restart and a
 * join then follow their command through `carriedOut`, whereas a scan waits a fixed time and an
 * upgrade ends once it is sent. Choosing a network leads either straight to `join` or first
 * through the password window. What has changed on the device is seen only after `found.refetch`.
 */
import { useEffect, useState } from 'react';
import { ScrollView } from 'react-native';
import { Icon } from '@/Components/Icon';
import { RefreshControl } from '@/Components/Lists/RefreshControl';
import { usePull } from '@/Components/Lists/usePull';
import { MissingRecord } from '@/Components/MissingRecord';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { WifiFragment } from '@/Data/generated/graphql';
import { hasRole } from '@/Data/permits';
import { withData } from '@/Data/withData';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { wait } from '@/Utilities/wait';
import {
  connectWifi,
  device,
  firmwares,
  sendDeviceCommand,
  updateWifi,
  upgradeFirmware,
} from '../deviceQueries';
import { followCommand } from '../followCommand';
import { SectionTitle } from '../SectionTitle';
import { ActionRow } from './ActionRow';
import { DeviceFacts } from './DeviceFacts';
import { updateLinkedDevice } from './linkedDevice';
import { WifiPasswordWindow } from './WifiPasswordWindow';
import { WifiRow } from './WifiRow';

/** The device needs this long to look for networks. */
const SCAN = 10_000;

/** Only the number at the start counts: 1.10 ranks below 1.9. */
const rank = (version?: string | null) => Number.parseFloat(version ?? '');

/**
 * A missing or empty type counts as `open`, so no password is asked for such a network.
 */
const isLocked = ({ encryptType }: WifiFragment) => (encryptType || 'open') !== 'open';

/** Waits until the device has carried out a command. False when the user has signed out meanwhile. */
async function carriedOut(command: { id: string } | null, running: string[], failure: string) {
  // 60 tries at 500 ms make about 30 seconds before it is given up.
  const manner = { every: 500, running, tries: 60 };
  const end = command?.id ? await followCommand(command.id, manner) : '';
  // No command at all gives the empty string and fails like a timeout. `ended` isn't a failure: it
  // returns false, and the callers stop without a message.
  if (['', 'timeout', 'error'].includes(end)) throw new Error(failure);
  return end !== 'ended';
}

type Task = 'restart' | 'upgrade' | 'scan' | 'join';

/** Looks after the device that is linked on this phone: its firmware, its network, a restart. */
export const DevicesLinkManager = withData(
  [fetchCurrentStaffWithRole, device, sendDeviceCommand, updateWifi, connectWifi, upgradeFirmware, firmwares],
  function DevicesLinkManager({ route, currentStaffWithRole, device: found, firmwares, ...send }) {
    const id = route.params?.id as string;
    const { device } = found;
    const [running, setRunning] = useState<Partial<Record<Task, boolean>>>({});
    // The network chosen last. It stays set after the join, as it marks the joining row and is the
    // key of the password window, which starts afresh for another network.
    const [network, setNetwork] = useState<WifiFragment>();
    const [asksPassword, setAsksPassword] = useState(false);
    const pull = usePull(found.refetch);

    // Keeps what the phone has stored of the device up to date whenever it is loaded. A failure is
    // only logged, since the page doesn't depend on it.
    useEffect(() => {
      if (device) updateLinkedDevice([device]).catch(console.warn);
    }, [device]);

    const newest = firmwares.firmwares?.nodes[0];
    // A missing version ranks as NaN, and no comparison with NaN is true, so nothing is offered
    // unless both versions are known.
    const offersUpgrade = rank(newest?.version) > rank(device?.firmwareVersion);

    /** Shows that a task is under way, and why it failed. */
    const run = async (task: Task, steps: () => Promise<unknown>) => {
      // Tasks may overlap, so each changes only its own flag in the newest state. A copy taken
      // earlier could bring back the flag of another task.
      setRunning((all) => ({ ...all, [task]: true }));
      try {
        await steps();
      } catch (error) {
        // The error ends here, so callers may leave the promise unawaited.
        Toast.short(getErrorMessage(error));
      } finally {
        setRunning((all) => ({ ...all, [task]: false }));
      }
    };

    const ask = (message: string) => dialog.confirm({ title: '提示', message, confirm: '确定' });

    const restart = async () => {
      if (!(await ask('确定重启设备吗?'))) return;
      await run('restart', async () => {
        const { sendDeviceCommand } = await send.sendDeviceCommand({
          variables: { input: { id, command: 'restart' } },
        });
        // Only `pending` counts as still running here, whereas a join waits through `ack` as well.
        if (!(await carriedOut(sendDeviceCommand.command, ['pending'], '重启失败'))) return;
        Toast.short('重启成功');
        void found.refetch();
      });
    };

    const upgrade = async () => {
      // There is a newest one here: the row that calls this is drawn only when `offersUpgrade`
      // holds, which needs its version.
      const { version, id: firmwareId } = newest!;
      const question = `\n您确定要升级到 ${version} 固件版本吗？ \n\n注： 升级过程将持续 10 分钟左右。`;
      if (!(await ask(question))) return;
      await run('upgrade', async () => {
        // Only the sending is awaited, so the spinner stops long before the device has finished
        // upgrading.
        await send.upgradeFirmware({ variables: { input: { id, firmwareId } } });
        Toast.short('升级指令发送成功，设备将在 10分钟左右完成升级工作，请耐心等待');
      });
    };

    const scan = () =>
      run('scan', async () => {
        await send.sendDeviceCommand({ variables: { input: { id, command: 'scanWifi' } } });
        // The command isn't followed. The networks are loaded again once the device has had its
        // time to look.
        await wait(SCAN);
        void found.refetch();
      });

    const join = (wifiId: string, password?: string) =>
      run('join', async () => {
        if (password) {
          // The password is stored with the network first, because `connectWifi` is given nothing
          // but the two ids. If that fails, no connection is tried.
          const { updateWifi } = await send.updateWifi({ variables: { input: { id: wifiId, password } } });
          if (!updateWifi.wifi) throw new Error('连接 Wi-Fi 失败');
        }
        const { connectWifi } = await send.connectWifi({ variables: { input: { id, wifiId } } });
        if (await carriedOut(connectWifi.command, ['pending', 'ack'], '连接 Wi-Fi 失败'))
          void found.refetch();
      });

    const choose = (wifi: WifiFragment, changesPassword = false) => {
      if (!hasRole(currentStaffWithRole.viewer, 'root')) return Toast.short('您无权进行此项操作');
      // One join at a time: a second choice would move `network`, and with it the joining mark, to
      // another row.
      if (running.join) return;
      setNetwork(wifi);
      // An open network, or a locked one whose password is stored, is joined at once. A locked one
      // without a password opens the window, and so does a wish to change it.
      if (changesPassword || (isLocked(wifi) && !wifi.password)) setAsksPassword(true);
      else void join(wifi.id);
    };

    // Must stay below the hooks, which have to run in the same order whether or not there is a
    // device.
    if (!device) return <MissingRecord query={found} />;

    const current = device.currentWifi;
    // The current network has its own section. Without one, the id compared is undefined and the
    // whole list stays.
    const others = device.freshWifis.filter((wifi) => wifi.id !== current?.id);
    return (
      <ScrollView refreshControl={<RefreshControl {...pull} />} style={FormScreenStyles.container}>
        <SectionTitle>设备信息</SectionTitle>
        <DeviceFacts device={device} />

        <SectionTitle>设备操作</SectionTitle>
        <ActionRow title="设备重启" busy={!!running.restart} disabled={running.restart} onPress={restart} />
        {offersUpgrade && (
          <ActionRow title="设备升级" busy={!!running.upgrade} disabled={running.upgrade} onPress={upgrade}>
            <Icon name="upload" size={16} color={Colors.bloodOrange} />
          </ActionRow>
        )}
        <ActionRow title="扫描周边网络" busy={!!running.scan} disabled={running.restart} onPress={scan} />

        {current && (
          <>
            <SectionTitle>无线网络</SectionTitle>
            <WifiRow wifiName={current.ssid} linkStatus="linked" hasLock={isLocked(current)} />
          </>
        )}
        {others.length > 0 && (
          <>
            <SectionTitle>选取网络……</SectionTitle>
            {others.map((wifi) => (
              <WifiRow
                key={wifi.id}
                wifiName={wifi.ssid}
                linkStatus={running.join && wifi.id === network?.id ? 'joining' : undefined}
                hasLock={isLocked(wifi)}
                changePassword={isLocked(wifi) ? () => choose(wifi, true) : undefined}
                onClick={() => choose(wifi)}
              />
            ))}
          </>
        )}
        <WifiPasswordWindow
          key={network?.id}
          visible={asksPassword}
          ssid={network?.ssid ?? ''}
          onClose={() => setAsksPassword(false)}
          onJoin={(password) => {
            // The window closes before the join begins, so its progress shows in the row of the
            // network. `network` is set by then, as `choose` sets it before it opens the window.
            setAsksPassword(false);
            void join(network!.id, password);
          }}
        />
      </ScrollView>
    );
  },
);
