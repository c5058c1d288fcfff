/*
 * Shows the favourites in a sortable grid, and below it the permitted menu entries that aren't
 * favourites yet. Adding, removing and sorting each build a complete new list and save it to the
 * store, from which `useWorkMenu` derives both parts again. Three queries feed the menu, and the
 * screen already draws while some are unanswered; until then sorting is locked and a notice for
 * the first missing one stands at the end.
 */
import { uuid } from 'expo';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { IconButton } from '@/Components/IconButton';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { Touchable } from '@/Components/Touchable';
import { fetchCurrentStaffWithMenu } from '@/Data/currentStaffQueries';
import { withData } from '@/Data/withData';
import { fetchOrderTypes } from '@/Screens/Orders/queries';
import { fetchProductionCategories } from '@/Screens/Productions/queries';
import shoppingCart, { type WorkTabItem } from '@/Store/shoppingCart';
import { useAppDispatch } from '@/Store/store';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { Toast } from '@/Utilities/Toast';
import type { MenuEntry } from '@/Utilities/workTab';
import { MenuTile } from './MenuTile';
import { SortableGrid } from './SortableGrid';
import { isSameEntry, useWorkMenu } from './useWorkMenu';

const most = 12;

/** Where the user picks the favourites of the Work tab and puts them in order. */
export const WorkTabSetting = withData(
  [fetchCurrentStaffWithMenu, fetchOrderTypes, fetchProductionCategories],
  function WorkTabSetting({ currentStaffWithMenu, orderTypes, productionCategories }) {
    // `stored` is the full list in the store, `favourites` the part of it that has a menu entry
    // now. Whatever is saved must start from `stored`, or favourites that are out of sight get
    // lost.
    const { sections, favourites, stored } = useWorkMenu({
      orderTypesList: orderTypes,
      productionCategoriesList: productionCategories,
      viewer: currentStaffWithMenu,
    });
    // The first that hasn't answered. Until all have, favourites may be missing from the grid, and its order is not all.
    const missing = [
      !currentStaffWithMenu.viewer && currentStaffWithMenu,
      !orderTypes.orderTypes && orderTypes,
      !productionCategories.productionCategories && productionCategories,
    ].find((query) => !!query);
    // True while a tile is held. The page then stops scrolling, which would otherwise compete with
    // the drag for the same finger.
    const [sorting, setSorting] = useState(false);
    const dispatch = useAppDispatch();
    // Replaces the whole stored list, so callers pass every item that is to remain.
    const save = (items: WorkTabItem[]) => dispatch(shoppingCart.addOftenUsedWorkTabItems(items));

    // The limit counts all stored items, also those that the grid doesn't show: with eleven stored
    // a twelfth is added, with twelve the user gets the message and nothing is saved. Params are
    // not stored, as they come from the menu entry once the favourite is matched to it. The fresh
    // id is what removing and sorting go by.
    const add = ({ route, text }: MenuEntry) => {
      if (stored.length >= most) return Toast.fail('超过最大限制，请删除部分后重试');
      save([...stored, { id: uuid.v4(), route, text }]);
    };

    // The grid reports its order as ids of `favourites`, each taken from a stored item, so the
    // lookup in `onOrder` finds every one. Stored items that the grid doesn't show are not among
    // these ids and drop out on saving, which is why the grid is fixed while an answer is missing.
    // Removing filters `stored` by id and leaves hidden ones alone. A section whose entries are
    // all favourites keeps its heading above an empty grid.
    return (
      <View style={FormScreenStyles.container}>
        <NavBar title="我的工作编辑" />
        <ScrollView scrollEnabled={!sorting} contentContainerStyle={styles.content}>
          <View style={styles.section}>
            <Text role="heading" style={styles.title}>
              我的常用{!missing && <Text style={styles.hint}>（长按拖动排序）</Text>}
            </Text>
            {favourites.length === 0 && !missing && (
              <Text style={styles.none}>点击对应的功能即可添加到常用</Text>
            )}
            <SortableGrid
              items={favourites}
              fixed={!!missing}
              onHold={setSorting}
              onOrder={(ids) => save(ids.map((id) => stored.find((item) => item.id === id)!))}
              renderItem={(favourite) => (
                <View style={styles.favourite}>
                  <MenuTile entry={favourite} />
                  <IconButton
                    name="minusCircle"
                    label={`移除${favourite.text}`}
                    size={18}
                    color={Colors.redDot}
                    onPress={() => void save(stored.filter(({ id }) => id !== favourite.id))}
                    style={styles.mark}
                  />
                </View>
              )}
            />
          </View>
          {sections.map(({ name, data }) => (
            <View key={name} style={styles.section}>
              <Text role="heading" style={styles.title}>
                {name}
              </Text>
              <View style={styles.grid}>
                {data
                  .filter((entry) => !stored.some((favourite) => isSameEntry(entry, favourite)))
                  .map((entry) => (
                    <Touchable
                      key={`${entry.route} ${entry.text}`}
                      label={`添加${entry.text}`}
                      onPress={() => add(entry)}
                      style={styles.entry}
                    >
                      <MenuTile entry={entry} />
                      <View style={styles.mark}>
                        <Icon name="plusCircle" size={18} color={Colors.primary} />
                      </View>
                    </Touchable>
                  ))}
              </View>
            </View>
          ))}
          {missing && <MissingRecord query={missing} />}
        </ScrollView>
      </View>
    );
  },
);

/**
 * An entry takes a quarter of the width, so four stand in a row. `mark` is taken out of the layout
 * and lies over the tile's top right corner.
 */
const styles = StyleSheet.create({
  content: { gap: 10, paddingBottom: 40 },
  section: { paddingBottom: 6, backgroundColor: Colors.snow },
  title: { ...Texts.name, padding: 14 },
  hint: { fontSize: 12, fontWeight: 'normal', color: Colors.label },
  none: { paddingVertical: 24, fontSize: 13, color: Colors.label, textAlign: 'center' },
  favourite: { flex: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  entry: { width: '25%', height: 100 },
  mark: { position: 'absolute', top: 8, right: 10 },
});
