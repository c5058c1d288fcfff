import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { LargeTabs } from '@/Components/Tabs/LargeTabs';
import type { ContactSegment } from './contactSegment';

/** The kinds of contacts. It lies over the left part of the row in which each directory has its menu. */
export const ContactsTabHeader = (tabs: ComponentProps<typeof LargeTabs<ContactSegment>>) => (
  <LargeTabs {...tabs} style={styles.header} />
);

const styles = StyleSheet.create({ header: { position: 'absolute', top: 0, left: 0 } });
