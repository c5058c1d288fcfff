/*
 * Catches errors thrown while a screen is drawn, reports them, and shows a page with two ways out
 * in its place. As each screen gets its own guard, the state of one doesn't touch the others.
 * React passes on errors from rendering here, but not those from event handlers or promises.
 */
import { Component, type ReactElement } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { BlockedPicture } from '@/Images/BlockedPicture';
import { crashReports } from '@/Platform/crashReports';
import { goBack } from '@/Store/navigation';
import { Colors, Fonts } from '@/Theme/Themes';

/** A screen that can't be drawn would take the whole app with it, and leave nothing but white. */
class ScreenGuard extends Component<{ children: ReactElement }> {
  override state = { failed: false };

  /**
   * React calls this while it is still rendering, so it may only give the new state; the report
   * waits for `componentDidCatch`.
   */
  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown) {
    crashReports.report(error);
  }

  /**
   * 重试 clears the flag and draws the children again; if they throw once more, this page returns
   * with a new report.
   */
  override render() {
    if (!this.state.failed) return this.props.children;
    return (
      <View style={styles.page}>
        <View style={styles.picture}>
          <BlockedPicture />
        </View>
        <Text style={styles.text}>页面出错了，我们已收到报告</Text>
        <Button title="重试" icon="refresh" onPress={() => this.setState({ failed: false })} />
        <Button title="返回" look="ghost" onPress={() => goBack()} />
      </View>
    );
  }
}

/** The layout that navigators put around each of their screens. */
export const guarded = ({ children }: { children: ReactElement }) => <ScreenGuard>{children}</ScreenGuard>;

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', gap: 16, padding: 40, backgroundColor: Colors.snow },
  picture: { alignItems: 'center' },
  text: { textAlign: 'center', fontSize: Fonts.size.regular, color: Colors.description },
});
