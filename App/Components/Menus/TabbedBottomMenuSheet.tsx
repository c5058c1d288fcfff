/*
 * Shows one group of actions at a time in a SlidingSheet, with tabs to switch between the groups.
 * useVisible takes the visible prop and onClose, and gives back the open state and the one close
 * function that a touch beside the sheet, the back key and SheetActions share.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { type SheetAction, SheetActions } from '../Sheets/SheetActions';
import { SlidingSheet } from '../Sheets/SlidingSheet';
import { useVisible } from '../Sheets/useVisible';
import { Touchable } from '../Touchable';

type Props = {
  data: readonly { title: string; data: readonly SheetAction[] }[];
  visible: boolean;
  /** Leaves the closing to the screen. */
  onClose?: () => void;
  /** The sheet has left the screen. */
  onModalHide?: () => void;
  /**
   * Without the tabs nothing switches groups, so a sheet that starts without them stays at the
   * first group.
   */
  isShowTitle?: boolean;
};

/** Actions in groups, each with a tab, at the bottom of the screen. */
export function TabbedBottomMenuSheet({ data, isShowTitle = true, ...props }: Props) {
  const { open, close } = useVisible(props.visible, props.onClose);
  const [wanted, setTab] = useState(0);
  // The wanted tab is kept while data shrinks: with 2 wanted and two groups left, tab 1 shows, and
  // 2 comes back with a third group. Empty data gives -1, hence the `?.` below.
  const tab = Math.min(wanted, data.length - 1);
  // Spread last, an action's own icon replaces the document icon.
  const actions = data[tab]?.data.map((action) => ({ icon: 'document' as const, ...action }));

  return (
    <SlidingSheet visible={open} onPressBeside={close} onBack={close} onHidden={props.onModalHide}>
      {isShowTitle && (
        <View role="tablist" style={styles.tabs}>
          {data.map(({ title }, index) => (
            <Touchable
              key={title}
              role="tab"
              selected={index === tab}
              onPress={() => setTab(index)}
              style={styles.tab}
            >
              <Text style={[styles.title, index === tab && styles.current]}>{title}</Text>
              {index === tab && <View style={styles.line} />}
            </Touchable>
          ))}
        </View>
      )}
      <SheetActions data={actions} close={close} style={styles.actions} />
    </SlidingSheet>
  );
}

const styles = StyleSheet.create({
  tabs: { height: 50, flexDirection: 'row' },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: 16, color: '#B7B9BB' },
  current: { color: '#12161F' },
  line: { position: 'absolute', bottom: 0, left: 50, right: 50, height: 2, backgroundColor: '#12161F' },
  actions: { height: 225, paddingTop: 20 },
});
