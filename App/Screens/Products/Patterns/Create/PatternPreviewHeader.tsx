/*
 * Lists the base data of the draft as labelled rows in a card, above two links that call onEdit
 * and onAdd. It reads nothing from the store itself: the caller passes the draft in and decides
 * where the links lead.
 */
import { StyleSheet, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import { TextButton } from '@/Components/TextButton';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { type PatternBase, typedName } from './patternDraft';

type Props = { base: Partial<PatternBase>; onEdit: () => void; onAdd: () => void };

/** What the first step took down, with the ways back to change it and to add a colour. */
export function PatternPreviewHeader({ base, onEdit, onAdd }: Props) {
  // Undefined while the name is to be generated, even if one was typed before the switch, so a
  // leftover name gets no row.
  const name = typedName(base);
  // The || also catches an empty text, so a field that was filled in and cleared again reads 未填.
  const rows: [label: string, value: string][] = [
    ['机器号：', base.storeMachineId || '未填'],
    ['存储路径：', base.storeDetail || '未填'],
    ['描稿人员：', base.drafterId?.label || '未填'],
    ['设计人员：', base.designerId?.label || '未填'],
    ['标签：', base.tags?.map(({ label }) => label).join('，') ?? ''],
  ];
  if (name) rows.unshift(['花型名称：', name]);
  return (
    <Card bodyStyle={styles.body}>
      <InfoRows rows={rows} />
      <View style={styles.links}>
        <TextButton title="修改基础信息" fontSize={Fonts.size.small} onPress={onEdit} />
        <TextButton title="继续添加颜色" fontSize={Fonts.size.small} onPress={onAdd} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  body: { marginTop: -10, marginBottom: -15 },
  links: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
});
