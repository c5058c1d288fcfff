/*
 * Offers its choices as a row of pills in a panel under the trigger, with a cancel row beneath
 * them. The chosen index is kept here; the owner hears of it through handler but can't move it
 * later. It outlives the closing of the menu, so the next opening shows the same pill checked.
 */
import { useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';
import { AnchoredMenu } from './AnchoredMenu';

type Props<Choice> = {
  data: readonly Choice[];
  /** Stands for the chosen one in the row that opens the menu. */
  label?: string;
  showIcon?: boolean;
  handler?: (index: number, choice: Choice) => void;
  /**
   * Read once, at mounting; a later change of it moves nothing.
   */
  defaultSelectIndex?: number;
  /**
   * Comes after bgColor, so a backgroundColor in it wins.
   */
  sectionStyle?: StyleProp<ViewStyle>;
  bgColor?: string;
};

/**
 * Takes undefined as well, since data[chosen] is undefined for empty data or an index past its
 * end; without a fixed label the trigger then has no text.
 */
const labelOf = (choice?: string | { label: string }) => (typeof choice === 'object' ? choice.label : choice);

/** A filter with a few short choices, side by side. */
export function PillDropdownMenu<Choice extends string | { label: string }>(props: Props<Choice>) {
  const { data, label, showIcon = false, handler, defaultSelectIndex = 0, bgColor = 'grey' } = props;
  const [chosen, setChosen] = useState(defaultSelectIndex);

  return (
    <AnchoredMenu
      dimmed
      triggerStyle={[styles.trigger, { backgroundColor: bgColor }, props.sectionStyle]}
      trigger={() => (
        <>
          {showIcon && <Icon name="filter" size={22} color={Shades.ash} />}
          <Text numberOfLines={1} style={styles.title}>
            {label ?? labelOf(data[chosen])}
          </Text>
        </>
      )}
    >
      {(close) => (
        <View style={styles.panel}>
          <ScrollView
            horizontal
            role="radiogroup"
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.pills}
          >
            {data.map((choice, index) => (
              <Touchable
                key={labelOf(choice)}
                role="radio"
                checked={index === chosen}
                onPress={() => {
                  // The handler hears of the touch before the menu has closed, and also when the
                  // pill was already chosen. The cancel row calls close alone and so leaves the
                  // choice as it was.
                  setChosen(index);
                  handler?.(index, choice);
                  close();
                }}
                style={[styles.pill, index === chosen && styles.chosen]}
              >
                <Text style={[styles.text, index === chosen && styles.chosenText]}>{labelOf(choice)}</Text>
              </Touchable>
            ))}
          </ScrollView>
          <Touchable onPress={() => close()} style={styles.cancel}>
            <Text>取消</Text>
          </Touchable>
        </View>
      )}
    </AnchoredMenu>
  );
}

/**
 * The panel's 108 is the 64 of the pills plus the 44 of the cancel row, so a change to one of them
 * needs a change to the panel.
 */
const styles = StyleSheet.create({
  trigger: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { flexShrink: 1, fontSize: 13, color: Shades.ash },
  panel: { height: 108, backgroundColor: Colors.snow },
  pills: { height: 64, paddingHorizontal: 12, alignItems: 'center', gap: 12 },
  pill: { paddingHorizontal: 18, paddingVertical: 7, borderRadius: 25, backgroundColor: '#F6FAFF' },
  chosen: { backgroundColor: Shades.toggle },
  text: { color: Colors.content },
  chosenText: { color: Colors.snow },
  cancel: {
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderTopColor: Shades.headerLine,
  },
});
