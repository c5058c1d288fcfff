import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { sendChange } from '@/Data/mutation';
import { withData } from '@/Data/withData';
import type { Blocked } from '@/Forms/showBlockers';
import { useVoid } from '@/Forms/useVoid';
import { leave } from '@/Store/navigation';
import { Colors, Fonts } from '@/Theme/Themes';
import { BlockerGroup } from './BlockerGroup';
import { blockerKind } from './blockerKinds';
import { destroyDependencies } from './deleteListQueries';

/** The records that keep another one from being voided. Once they are gone, that one can go from here, too. */
export const DeleteList = withData(
  [destroyDependencies],
  function DeleteList({ destroyDependencies: query, navigation, route }) {
    const { id, destroyingType, onRefetch, OtherDeleteList, lineOnly } = route.params as Blocked;
    const { label = '数据', destroy } = blockerKind(destroyingType);
    const [chosen, setChosen] = useState<string | null>();
    const groups = query.destroyDependencies;
    // The second group is the one that is open at first.
    const open = chosen === undefined ? groups?.[1]?.model : chosen;
    const refetch = () => Promise.all([query.refetch(), onRefetch?.()]);
    const isFree = groups?.every(({ dependencies }) => dependencies.length === 0);

    const whole = useVoid({
      question: {
        title: `作废${label}`,
        message: `您确认要作废当前${label}吗？`,
        confirm: '确认作废',
      },
      send: (voided) =>
        sendChange(destroy!.document, { routeKey: route.key })({ variables: { input: { id: voided } } }),
      success: '作废单项成功',
      refetch: onRefetch,
      // Another blocker may have come meanwhile.
      reload: () => query.refetch(),
      // Below the first list stands the screen of the record that is gone now.
      leave: () => leave(route.key, OtherDeleteList ? 0 : 1),
    });

    return (
      <View style={styles.screen}>
        <NavBar title="关联数据" leftClick={navigation.goBack} />
        {!groups ? (
          <MissingRecord query={query} />
        ) : (
          <ScrollView contentContainerStyle={styles.content}>
            {groups.map((group, index) => (
              <BlockerGroup
                key={group.model}
                group={group}
                color={colors[index]}
                open={group.model === open}
                onToggle={() => setChosen(group.model === open ? null : group.model)}
                refetch={refetch}
              />
            ))}
            {isFree && (
              <Text style={styles.free}>
                {`已没有关联数据，${lineOnly ? '可返回重新作废单项' : `现在可以作废该${label}`}`}
              </Text>
            )}
            {isFree && !lineOnly && destroy && (
              <Button title="作废数据" onPress={() => whole.destroy(id)} style={styles.button} />
            )}
          </ScrollView>
        )}
      </View>
    );
  },
);

const palette = ['#57A2FF', '#5760FF', '#FF7121', '#00A74E', '#F14444'];
const colors = [...palette, ...palette, palette[0]];

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  content: { paddingVertical: 10, gap: 10 },
  free: { padding: 15, fontSize: Fonts.size.small, color: Colors.description, textAlign: 'center' },
  button: { marginHorizontal: 15, marginTop: 10 },
});
