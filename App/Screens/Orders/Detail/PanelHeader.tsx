/*
 * Draws the row above a step's details, with two touch areas side by side: the box ticks the step,
 * the rest folds or unfolds it. It keeps no state of its own; both states come in as props, and
 * each press is only reported to the parent.
 */
import { StyleSheet, Text, View } from 'react-native';
import { CheckMark } from '@/Components/CheckMark';
import { Badge } from '@/Components/Display/Badge';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import { Colors, Shades, Texts } from '@/Theme/Themes';

type Props = {
  /** The step, and whether it is among the ticked ones. */
  id: string;
  values: readonly string[];
  /**
   * Gets the wanted state, not the present one: a press on an unticked box reports true.
   */
  onCheckBoxChanged: (checked: boolean, id: string) => void;
  name: string;
  /**
   * The label as shown, not the raw status. The badge's colour depends on its being exactly 已完成,
   * so a new wording of that label must be changed in the comparison, too.
   */
  status: string;
  open: boolean;
  onPress: () => void;
};

/** A step of work: how far it is, a box to tick it for an allocation, and what unfolds the rest. */
export function PanelHeader({ id, values, onCheckBoxChanged, name, status, open, onPress }: Props) {
  const checked = values.includes(id);
  return (
    <View style={styles.row}>
      <Touchable
        role="checkbox"
        label={`选择${name}`}
        checked={checked}
        onPress={() => onCheckBoxChanged(!checked, id)}
        style={styles.box}
      >
        <CheckMark checked={checked} size={22} />
      </Touchable>
      <Touchable expanded={open} onPress={onPress} style={styles.step}>
        <Badge
          backgroundColor={status === '已完成' ? Colors.lightPrimary : Colors.steel}
          borderRadius={5}
          style={styles.badge}
        >
          {status}
        </Badge>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Icon name={open ? 'up' : 'down'} size={16} color={Colors.rightArrow} />
      </Touchable>
    </View>
  );
}

/**
 * Both touch areas have the row's height of 45, so that a touch near its upper or lower edge still
 * counts.
 */
const styles = StyleSheet.create({
  row: {
    height: 45,
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 15,
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: Shades.rowLine,
  },
  box: { height: 45, width: 45, alignItems: 'center', justifyContent: 'center' },
  step: { flex: 1, height: 45, flexDirection: 'row', alignItems: 'center', gap: 8 },
  badge: { width: 50, height: 20, alignItems: 'center', justifyContent: 'center' },
  name: { ...Texts.title, flex: 1 },
});
