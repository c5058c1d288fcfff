/*
 * Keeps one choice by its index and shows it as the title of an AnchoredMenu. The choice is state
 * of this component, yet the owner can move it through selectIndex. A touched row sets the choice,
 * reports its index to handler and closes the menu; after any closing, callback gets the title
 * then shown.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { MoreBelow } from '../MoreBelow';
import { Touchable } from '../Touchable';
import { AnchoredMenu } from './AnchoredMenu';
import { MenuTitle, type MenuTitleProps } from './MenuTitle';

type Props = MenuTitleProps & {
  data: readonly (string | { label: string })[];
  /**
   * Read at mounting, and just if selectIndex is undefined then.
   */
  defaultSelectIndex?: number;
  /** Moves the choice whenever it changes; -1 for none. */
  selectIndex?: number;
  /** Shown while nothing is chosen. */
  placeholder?: string;
  /**
   * Runs on each touch of a row, even of the one already chosen.
   */
  handler?: (index: number) => void;
  /** The list has closed, with or without a choice. */
  callback?: (shown: { title: string }) => void;
  /** The list scrolls in this height when its rows need more. */
  maxHeight?: number;
  selectItemColor?: string;
};

const rowHeight = 44;

const labelOf = (row: string | { label: string }) => (typeof row === 'string' ? row : row.label);

/** The chosen one of several titles, which opens the list of them. */
export function DropdownMenu(props: Props) {
  const {
    data,
    defaultSelectIndex = 0,
    selectIndex,
    handler,
    callback,
    maxHeight,
    selectItemColor = 'red',
  } = props;
  // `given` holds the last selectIndex seen, so a choice by touch stands until the owner passes a
  // different one: with 0 passed and row 1 touched, the state is given 0, at 1. Setting state
  // while rendering makes React render again before the old title is shown. A change to undefined
  // keeps the choice.
  const [{ given, at }, setChosen] = useState({ given: selectIndex, at: selectIndex ?? defaultSelectIndex });
  if (selectIndex !== given) setChosen({ given: selectIndex, at: selectIndex ?? at });

  // With three rows left, an index of 5 becomes 2. Empty data gives -1, which finds no row, so the
  // placeholder shows.
  const chosen = Math.min(at, data.length - 1);
  const title = labelOf(data[chosen] ?? props.placeholder ?? '');
  return (
    <AnchoredMenu
      dimmed
      trigger={(open) => <MenuTitle {...props} title={title} open={open} />}
      onClosed={() => callback?.({ title })}
    >
      {(close) => (
        <MoreBelow role="radiogroup" style={{ maxHeight }}>
          {data.map((row, index) => (
            <Touchable
              key={labelOf(row)}
              role="radio"
              checked={index === chosen}
              onPress={() => {
                setChosen({ given, at: index });
                handler?.(index);
                close();
              }}
              style={styles.row}
            >
              <Text style={[styles.label, index === chosen && { color: selectItemColor }]}>
                {labelOf(row)}
              </Text>
              {index === chosen && <Icon name="tick" size={20} color={Colors.primary} />}
            </Touchable>
          ))}
        </MoreBelow>
      )}
    </AnchoredMenu>
  );
}

const styles = StyleSheet.create({
  row: {
    height: rowHeight,
    marginLeft: 15,
    paddingRight: 15,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderBottomColor: '#F6F6F6',
  },
  label: { fontSize: 14, color: Colors.black },
});
