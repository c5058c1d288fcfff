import { StyleSheet } from 'react-native';
import ListScreenStyles from './ListScreenStyles';

/** For form and detail screens. */
const FormScreenStyles = StyleSheet.create({
  container: ListScreenStyles.container,
  /** Lies over the content. */
  headerView: { ...ListScreenStyles.header, zIndex: 1 },
});

export default FormScreenStyles;
