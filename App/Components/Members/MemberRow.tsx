/*
 * Draws one person of a list in one of two forms. Where several may be checked, the row is a
 * taller checkbox with its mark in front; otherwise it is a radio row with a bold name, the number
 * behind it and a tick at the end once chosen. It keeps no state: the caller says who is checked
 * and acts on the press.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import type { Member } from '@/Utilities/memberGroups';
import { CheckMark } from '../CheckMark';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';

type Props = {
  /**
   * Its `number` is shown only in the single form, and only if it isn't empty.
   */
  member: Member;
  /** Of a letter: no line parts it from the letter above. */
  first: boolean;
  checked: boolean;
  /** Whether others may be checked beside it. */
  multiple?: boolean;
  onPress: () => void;
  /** Drawn at the right end. */
  children?: ReactNode;
};

export function MemberRow({ member, first, checked, multiple, onPress, children }: Props) {
  const { name, number } = member;
  return (
    <Touchable
      role={multiple ? 'checkbox' : 'radio'}
      checked={checked}
      onPress={onPress}
      style={[styles.row, multiple && styles.tall, !first && styles.parted]}
    >
      {multiple && <CheckMark checked={checked} />}
      <Text numberOfLines={2} style={[styles.name, !multiple && styles.bold]}>
        {number && !multiple ? `${name} - ${number}` : name}
      </Text>
      {children}
      {checked && !multiple && <Icon name="tick" size={20} color={Colors.primary} />}
    </Touchable>
  );
}

/**
 * `tall` must follow `row` in the style list to replace its height of 50 by 69. The 30 at the
 * right keep the row's content clear of the LetterIndex, whose column is 20 wide.
 */
const styles = StyleSheet.create({
  row: {
    height: 50,
    marginLeft: 15,
    paddingRight: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  tall: { height: 69 },
  parted: { borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.darkBorder },
  name: { ...Texts.body, flex: 1 },
  bold: { fontWeight: 'bold' },
});
