import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { goBack } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';

type Props = PropsWithChildren<{
  title: string;
  /** What the way on is called, such as "下一步". */
  next: string;
  onNext: () => unknown;
  /** Stays in sight below the form, as a `ClearDraftButton` does. */
  below?: ReactNode;
}>;

/** A step of a create flow that is a form: with the ways back and on above it. */
export function StepScreen({ title, next, onNext, below, children }: Props) {
  return (
    <View style={styles.page}>
      <NavBar title={title} leftClick={goBack} rightElement={<TextButton title={next} onPress={onNext} />} />
      <KeyboardScrollView contentContainerStyle={styles.form}>{children}</KeyboardScrollView>
      {below}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  form: { paddingVertical: 10 },
});
