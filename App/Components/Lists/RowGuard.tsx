import { Component, type ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { crashReports } from '@/Platform/crashReports';
import { Texts } from '@/Theme/Themes';

type Props = {
  /** What the row is drawn from: with a new answer it is tried again. */
  of: unknown;
  children: ReactNode;
};

type State = { failed: boolean; of: unknown };

/** A record that can't be drawn costs its own row, not the whole list. */
export class RowGuard extends Component<Props, State> {
  override state: State = { failed: false, of: this.props.of };

  static getDerivedStateFromProps = ({ of }: Props, state: State) =>
    of === state.of ? null : { failed: false, of };

  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown) {
    crashReports.report(error);
  }

  override render() {
    return this.state.failed ? <Text style={styles.failed}>此项无法显示</Text> : this.props.children;
  }
}

const styles = StyleSheet.create({ failed: { ...Texts.label, padding: 20, textAlign: 'center' } });
