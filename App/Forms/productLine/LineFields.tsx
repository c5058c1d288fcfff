import { type ComponentRef, type PropsWithChildren, useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import type { Press } from '@/Store/press';
import type { Form } from '../form';

type Props = PropsWithChildren<{
  form: Form<any>;
  /** What a line is about, as in "继续添加产品". */
  kind?: string;
  /** Writes the line and starts a fresh one. Without it this line is all there is to enter. */
  onNext?: Press<any>;
  hidesNext?: boolean;
  /** Opens the screen on which what is missing can be created. */
  onCreate: Press;
}>;

/** The fields of a line, and under them the ways to go on. */
export function LineFields({ form, kind = '产品', onNext, hidesNext, onCreate, children }: Props) {
  const { bottom } = useSafeAreaInsets();
  // A fresh line begins at the top, wherever the last one was left.
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  useEffect(() => scroll.current?.scrollTo({ y: 0, animated: false }), [form]);
  return (
    <>
      <KeyboardScrollView ref={scroll}>{children}</KeyboardScrollView>
      {onNext && (
        <View style={[styles.bar, { paddingBottom: bottom }]}>
          {!hidesNext && (
            <Button
              look="ghost"
              icon="ios-add-circle-outline"
              title={`继续添加${kind}`}
              onPress={onNext}
              foot
              style={styles.button}
            />
          )}
          <Button title={`创建${kind}`} onPress={onCreate} foot style={styles.button} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', backgroundColor: 'white' },
  button: { flex: 1 },
});
