import { StyleSheet, Text } from 'react-native';
import type { Press } from '@/Store/press';
import DraftDetailStyles from '@/Theme/DraftDetailStyles';
import { Colors } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';
import { useOffers } from '../useOffers';
import { FieldItem } from './FieldItem';

type Props = {
  /** What the value is called. */
  children: string;
  value?: string | number | null;
  /** Stands where there is no value yet. */
  empty: string;
  /** What a touch does, such as "编辑备注". */
  action: string;
  onPress: Press;
  /** Nobody should miss it. */
  important?: boolean;
};

/** A value of a record that can be changed at once. */
export function EditableItem({ children, value, empty, action, onPress, important }: Props) {
  if (!useOffers()(onPress)) return <FieldItem extra={value}>{children}</FieldItem>;
  return (
    <FieldItem
      extra={
        <Touchable label={action} onPress={onPress} hitSlop={10} style={styles.edit}>
          <Text
            style={[
              DraftDetailStyles.fieldItem.extraText,
              styles.value,
              important && styles.important,
              !value && styles.empty,
            ]}
          >
            {value || empty}
          </Text>
          <Icon name="edit" size={16} color={Colors.primary} />
        </Touchable>
      }
    >
      {children}
    </FieldItem>
  );
}

const styles = StyleSheet.create({
  edit: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  value: { flexShrink: 1 },
  important: { color: Colors.fire },
  empty: { color: Colors.label },
});
