import type { StyleProp, ViewStyle } from 'react-native';
import { TabRow } from './TabRow';
import type { TabButton } from './tabButtons';

type Props = {
  buttons: readonly Omit<TabButton, 'isSelected'>[];
  /** The `id` of the active button. */
  selectStatus?: string | null;
  buttonActiveView?: StyleProp<ViewStyle>;
};

/** A scrolling row of states, of which the screen says which one is active. */
export function StatusButtonGroup({ buttons, selectStatus, buttonActiveView }: Props) {
  return (
    <TabRow
      buttons={buttons}
      isActive={({ id }) => id === selectStatus}
      onPress={({ id, onClick }) => onClick(id)}
      activeStyle={buttonActiveView}
    />
  );
}
