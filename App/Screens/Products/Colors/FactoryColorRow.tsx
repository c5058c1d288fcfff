/*
 * Draws one factory code of a colour as lines of text with a delete button beside them. It deletes
 * nothing itself: a touch only calls onDelete, so asking for confirmation and removing the record
 * are up to the parent.
 */
import { StyleSheet, Text, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import type { ColorQuery } from '@/Data/generated/graphql';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';

/**
 * Taken from the query's result, so the row's type follows the fields that the query selects.
 */
type FactoryColor = NonNullable<ColorQuery['color']>['factoryColors'][number];
type Props = { data: FactoryColor; onDelete: () => void };

export function FactoryColorRow({ data: { code, factory, creator, createdAt }, onDelete }: Props) {
  // Each line is also its React key; the differing labels keep the keys apart even if two values
  // are equal. A missing creator leaves only the label.
  const lines = [
    `色号：${code}`,
    `工厂：${factory.name}`,
    `创建人：${creator?.name ?? ''}`,
    `创建时间：${formatDate(createdAt)}`,
  ];
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        {lines.map((line) => (
          <Text key={line} style={styles.text}>
            {line}
          </Text>
        ))}
      </View>
      <IconButton
        name="ios-trash-outline"
        size={25}
        label={`删除工厂色号${code}`}
        color={Colors.label}
        onPress={onDelete}
        style={styles.remove}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 12,
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  texts: { flex: 1, gap: 4 },
  text: Texts.paragraph,
  remove: { width: 44, height: 44 },
});
