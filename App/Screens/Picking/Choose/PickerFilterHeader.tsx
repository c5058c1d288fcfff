/*
 * Sets the shared filter header on a snow-coloured band with 10 above and below, and passes its
 * props through unchanged.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import { Colors } from '@/Theme/Themes';

/** The two filters above what a picker offers. */
export const PickerFilterHeader = (props: ComponentProps<typeof FilterHeader>) => (
  <View style={styles.band}>
    <FilterHeader {...props} />
  </View>
);

const styles = StyleSheet.create({ band: { paddingVertical: 10, backgroundColor: Colors.snow } });
