/*
 * Draws the title row shared by the two views of rolls, with a back button and a menu. The menu
 * switches to the other view with the same route parameters, opens the form for a new roll or
 * opens the voiding of several. Title and form both take their scope from the default filters of
 * the route.
 */
import { StyleSheet, Text, View } from 'react-native';
import { HeaderSide } from '@/Components/HeaderSide';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import type { Screen } from '@/Store/nav';
import { goBack, opens } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { Texts } from '@/Theme/Themes';
import { openRollView, rollViews } from '../openRollView';
import { kindOf } from './rollKinds';

/** The kind of rolls that a list was opened for. */
export type RollScope = { variantCategory?: string; sample?: boolean };

/**
 * A position goes before a kind, and a sample before its category. A scope without either gives
 * just 布匹, as kindOf returns an empty text.
 */
const titleOf = ({ variantCategory, sample }: RollScope, position?: string) =>
  position ? `仓位 ${position}` : `${sample ? '样品' : kindOf(variantCategory)}布匹`;

type Props = { route: Screen['route']; view: keyof typeof rollViews };

/** The title row above the rolls of a kind, with the other view of them and what is done to rolls one after another. */
export function RollListHeader({ route, view }: Props) {
  const scope: RollScope = route.params?.defaultFilterValue ?? {};
  // The default serves the creation form alone. The title reads scope itself and names no kind
  // when none was given.
  const { variantCategory = 'finished', sample } = scope;
  // There are two views, so the menu offers the one that is not on screen.
  const other = view === 'BatchCloths' ? 'RawBatchCloths' : 'BatchCloths';

  // The form gets the category and also a flag for each special kind; for finished rolls that are
  // no samples all three flags are false.
  const create = opens('CreateBatchCloth', () => ({
    variantCategory,
    createRawCloth: variantCategory === 'raw',
    createSampleBatchCloth: !!sample,
    createIntermediaryBatchCloth: variantCategory === 'intermediary',
  }));

  return (
    <View style={orderListStyles.header}>
      <HeaderSide left element="back" onPress={goBack} />
      <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
        {titleOf(scope, route.params?.data?.stockPositionName)}
      </Text>
      <PopoverMenu
        data={[
          { label: rollViews[other], onPress: () => openRollView(other, route.key, route.params) },
          { label: '创建布匹', onPress: create },
          { label: '作废布匹', onPress: opens('BulkVoidBatchCloths') },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  title: { ...Texts.heading, flex: 1 },
});
