/*
 * Lays out a name and its value in one row; EditableItem and LinkedItem pass an element as the
 * value to make it touchable.
 */
import type { ReactElement } from 'react';
import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import DraftDetailStyles from '@/Theme/DraftDetailStyles';
import { withUnits } from './withUnits';

type Props = {
  /** What the value is called. */
  children: string | ReactElement;
  extra?: string | number | readonly string[] | ReactElement | null;
  isLast?: boolean;
  labelStyle?: StyleProp<TextStyle>;
  extraStyle?: StyleProp<TextStyle>;
};

/**
 * EditableItem takes its text style from this same set, so a change here shows there too.
 */
const styles = DraftDetailStyles.fieldItem;

/** A value of a record, beside its name. */
export function FieldItem({ children, extra, isLast, labelStyle, extraStyle }: Props) {
  // A list is an object to typeof, hence the second check. Null counts as an element and draws
  // nothing.
  const isText = typeof extra !== 'object' || Array.isArray(extra);
  return (
    <View style={[styles.container, isLast && styles.last]}>
      <View style={styles.label}>
        {typeof children === 'string' ? (
          <Text style={[styles.labelText, labelStyle]}>{children}</Text>
        ) : (
          children
        )}
      </View>
      <View style={styles.extra}>
        {isText ? <Text style={[styles.extraText, extraStyle]}>{withUnits(extra)}</Text> : extra}
      </View>
    </View>
  );
}
