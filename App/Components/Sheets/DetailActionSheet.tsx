/*
 * Shows a record's actions in a sheet and runs the chosen one after the sheet is gone. A touch on
 * a tile stores the action in a ref and closes the sheet; when `SlidingSheet` reports that it is
 * hidden, `leave` tells the parent and then starts the action. Closing without a choice takes the
 * same path with nothing stored.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { IconName } from '@/Images/icons';
import { ifIphoneX } from '@/Platform/notch';
import { isRed, type Press } from '@/Store/press';
import { Colors, Metrics, Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';
import { SlidingSheet } from './SlidingSheet';
import { useVisible } from './useVisible';

/**
 * The label is also the React key of the tile, so labels must differ within one sheet.
 */
export type DetailAction = { label: string; icon: IconName; onPress?: Press };

type Props = { visible: boolean; data: readonly DetailAction[]; onModalHide?: () => void };

/** What can be done with a record, as tiles, five in a row. A step begins once the sheet has left the screen. */
export function DetailActionSheet({ visible, data, onModalHide }: Props) {
  const { width } = useWindowDimensions();
  const { open, close } = useVisible(visible);
  // 32 is the padding on both sides of `tiles`. At a width of 360, 328 / 5 gives 65 and the label
  // gets 46; at 390 it gives 71 for both. Rounding up would make five tiles wider than the row and
  // wrap the fifth.
  const tile = Math.floor((width - 32) / 5);
  // Six letters would touch those of the next tile: they break in the middle instead.
  const label = tile < 70 ? 46 : tile;
  // A ref, since nothing drawn depends on it and it has to outlast the renders while the sheet
  // closes.
  const chosen = useRef<DetailAction>(undefined);

  const choose = (action: DetailAction) => {
    // While the sheet leaves, a second touch may hit another tile.
    if (!open) return;
    chosen.current = action;
    close();
  };
  const leave = () => {
    const action = chosen.current;
    // Cleared so that a later closing without a choice doesn't run this action again.
    chosen.current = undefined;
    // Comes before the action, so the parent hears of the closing before the step begins.
    onModalHide?.();
    void action?.onPress?.();
  };

  return (
    <SlidingSheet visible={open} onPressBeside={close} onBack={close} onHidden={leave} style={styles.sheet}>
      <ScrollView role="menu" style={styles.scroll} contentContainerStyle={styles.tiles}>
        {data.map((action) => {
          // A red action colours both icon and label; otherwise each keeps its own usual colour.
          const color = isRed(action.onPress) ? Colors.fire : undefined;
          return (
            <Touchable
              key={action.label}
              role="menuitem"
              onPress={() => choose(action)}
              style={[styles.tile, { width: tile }]}
            >
              <View style={styles.disc}>
                <Icon name={action.icon} size={22} color={color ?? Colors.primary} />
              </View>
              <Text numberOfLines={2} style={[styles.label, { maxWidth: label }, !!color && { color }]}>
                {action.label}
              </Text>
            </Touchable>
          );
        })}
      </ScrollView>
      <Touchable label="关闭" onPress={close} style={styles.close}>
        <Icon name="close" size={20} color={Colors.label} />
      </Touchable>
    </SlidingSheet>
  );
}

/**
 * Added to both height and bottom padding of `close`, so the cross keeps its 56 above that strip.
 */
const notUsable = ifIphoneX(20, 0);

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 8, borderTopRightRadius: 8 },
  scroll: { flexGrow: 0 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', paddingTop: 32, paddingHorizontal: 16 },
  tile: { alignItems: 'center', marginBottom: 32 },
  disc: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: Shades.faintBlue,
  },
  label: { marginTop: 8, fontSize: 11, lineHeight: 15, textAlign: 'center', color: '#0C1C33' },
  close: {
    height: 56 + notUsable,
    paddingBottom: notUsable,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
});
