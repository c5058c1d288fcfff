/*
 * Lets the user link this phone to one of the company's devices and connect a paired Bluetooth
 * printer. The two choices are independent, so a row of each kind can be checked at once. A tap on
 * a company device stores it through linkDevice, whose event makes useLinkedDevice read storage
 * again, and that moves the check mark. Which printer is connected is kept in the state of
 * usePairedPrinters, not in storage. The row at the top opens the linked device's own screen.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { ListFailedView } from '@/Components/Lists/ListFailedView';
import { RefreshControl } from '@/Components/Lists/RefreshControl';
import { usePull } from '@/Components/Lists/usePull';
import { NavBar } from '@/Components/NavBar';
import { SettingRow } from '@/Components/SettingRow';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import type { IconName } from '@/Images/icons';
import { isAndroid } from '@/Platform/platform';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { Toast } from '@/Utilities/Toast';
import { devices } from '../deviceQueries';
import { SectionTitle } from '../SectionTitle';
import { DeviceRow } from './DeviceRow';
import { linkDevice, updateLinkedDevice, useLinkedDevice } from './linkedDevice';
import { StatusDot } from './StatusDot';
import { usePairedPrinters } from './usePairedPrinters';

/** Devices may offer what this version doesn't know yet. */
const serviceIcons: Record<string, IconName | undefined> = {
  measure_length: 'ruler',
  measure_weight: 'scale',
  printer: 'printer',
};

/** Where the user chooses the device on which this phone prints. */
export const DevicesManager = withData([devices], function DevicesManager({ devices, navigation }) {
  // Undefined until a list is there, which is not the same as an empty list: isGone, the effect
  // and the error view below all depend on the difference.
  const nodes = devices.devices?.nodes;
  const { printDeviceId, printDeviceName } = useLinkedDevice();
  const linkedName = printDeviceName || '梭澜';
  const { printers, scanning, chosen, scan, connect } = usePairedPrinters();
  // Without a list nothing is known about the linked device, so it isn't called deleted. An empty
  // list does count: a stored id that is in none of its nodes is gone.
  const isGone = !!nodes && !nodes.some(({ id }) => id === printDeviceId);
  const pull = usePull(devices.refetch);

  // Compares the stored link with each new list, and again after another device was linked. The
  // update writes to storage without emitting the name event, so printDeviceId stays as it is and
  // the effect doesn't set itself off again.
  useEffect(() => {
    if (!nodes) return;
    // The result is true only if an address or status was written, so an unchanged device gives no
    // toast. A failure is only logged.
    updateLinkedDevice(nodes).then((isNew) => isNew && Toast.short('连接设备状态已更新'), console.warn);
  }, [nodes, printDeviceId]);

  return (
    <View style={FormScreenStyles.container}>
      <NavBar
        title="设备管理"
        rightElement={isAndroid && <TextButton title={scanning ? '扫描中…' : '扫描蓝牙'} onPress={scan} />}
      />
      <ScrollView refreshControl={<RefreshControl {...pull} />}>
        {!!printDeviceId && (
          <View style={styles.linked}>
            <SettingRow
              icon="link"
              text="当前已链接"
              value={isGone ? `${linkedName}（已删除，请重新选取）` : linkedName}
              onPress={() =>
                navigation.navigate('DevicesLinkManager', { title: linkedName, id: printDeviceId })
              }
            />
          </View>
        )}
        <Text style={styles.caption}>选取设备…</Text>
        {!!nodes?.length && (
          <>
            <SectionTitle>梭澜X</SectionTitle>
            {nodes.map((device) => (
              <DeviceRow
                key={device.id}
                name={device.name}
                mark={<StatusDot status={device.status} />}
                checked={device.id === printDeviceId}
                onPress={() => linkDevice(device)}
              >
                {device.services.map(({ serviceType: type }) => {
                  // A type without an entry gives undefined, so the row is drawn without an icon
                  // for it.
                  const icon = serviceIcons[type];
                  return icon && <Icon key={type} name={icon} size={18} color={Colors.label} />;
                })}
              </DeviceRow>
            ))}
          </>
        )}
        {devices.error && !nodes && (
          <ListFailedView error={devices.error} onRetry={() => devices.refetch()} />
        )}
        {printers.length > 0 && (
          <>
            <SectionTitle>蓝牙打印机</SectionTitle>
            {printers.map((printer) => {
              // While connecting, the tapped row is busy and not yet checked; on success it is
              // checked. After a failure chosen is undefined, so no printer row is either.
              const isChosen = chosen?.mac === printer.mac;
              return (
                <DeviceRow
                  key={printer.mac}
                  name={printer.name || printer.mac}
                  checked={isChosen && chosen.connected}
                  busy={isChosen && !chosen.connected}
                  onPress={() => connect(printer)}
                >
                  {!!printer.name && (
                    <Text numberOfLines={1} style={styles.mac}>
                      {printer.mac}
                    </Text>
                  )}
                </DeviceRow>
              );
            })}
          </>
        )}
      </ScrollView>
    </View>
  );
});

const styles = StyleSheet.create({
  linked: { marginTop: 10, backgroundColor: Colors.snow },
  caption: { ...Texts.label, paddingHorizontal: 15, paddingTop: 18 },
  mac: Texts.note,
});
