/*
 * Shows a screen that gathers rolls from the codes of a gun, with a lookup that answers inside the
 * page instead of asking a server. Performance marks record when a code was answered and when a
 * list ending with it was rendered, so the time between the two can be read.
 */
import { useEffect } from 'react';
import { Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { ScannedRolls } from '@/Components/Rolls/ScannedRolls';
import { useCollected } from '@/Scanning/Codes/useCollected';
import { GunListener } from '@/Scanning/Gun/GunListener';
import { StoreNavigator } from '@/Shell/Navigator';
import store from '@/Store/store';
import { noop } from '@/Utilities/noop';

async function lookUp(code: string) {
  // Waits from 10 to just under 100 ms, so a later code may be answered before an earlier one.
  await new Promise((resolve) => setTimeout(resolve, 10 + Math.random() * 90));
  performance.mark(`answer ${code}`);
  return { id: code, code, unifieldLabelValue: 50, unifieldLabelUnitLabel: null };
}

/**
 * One array for each drawing, since a new `[]` would look like a changed prop.
 */
const none: [] = [];

function Collecting() {
  const { codes, rolls } = useCollected({ find: lookUp });
  useEffect(() => {
    // Marks the last roll alone: of two that arrive in one render, the earlier gets no mark.
    const last = rolls.at(-1);
    if (last) performance.mark(last.code);
  }, [rolls]);
  return (
    <View style={{ flex: 1 }}>
      <GunListener onRead={codes.read} isWhole={codes.isWhole} />
      <Text>{`${rolls.length} 匹`}</Text>
      <ScannedRolls given={none} scanned={rolls} onOpen={noop} />
    </View>
  );
}

/** Gathers rolls, as for voiding them. */
export const CollectCodes = () => (
  <Provider store={store}>
    <StoreNavigator routes={{ Collecting: { getComponent: () => Collecting } }} />
  </Provider>
);
