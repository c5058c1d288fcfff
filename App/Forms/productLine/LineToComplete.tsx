/*
 * Shows a variant with its picture and facts, and offers to choose it or to open it for editing.
 * It holds no state of its own: whether the line is complete or selected comes from the caller, to
 * whom both buttons report back.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { useArriving } from '@/Data/connection/arriving';
import { Colors, Fonts, Texts } from '@/Theme/Themes';

type Props = {
  variant: { name: string; availableImages?: readonly { url: string }[] };
  facts: ComponentProps<typeof Facts>['facts'];
  /**
   * Decides whether the button for choosing is drawn at all, and whether the other one speaks of
   * editing or of completing.
   */
  isComplete: boolean;
  isSelected: boolean;
  /**
   * Called for choosing and for taking the choice back alike, so the caller has to toggle.
   */
  onSelect: () => void;
  onEdit: () => void;
};

/**
 * A finished element and not a component: it takes no props and can be put in wherever a value is
 * missing.
 */
export const notFilledIn = (
  <Text style={{ fontSize: Fonts.size.small, lineHeight: 20, color: Colors.label }}>未填写</Text>
);

/** A line of `useLinesToComplete`: only a complete one can be chosen. */
export function LineToComplete({ variant, facts, isComplete, isSelected, onSelect, onEdit }: Props) {
  // The page of the line is opened with what the document has learnt.
  const isArriving = useArriving();
  // A complete line that isn't selected is dimmed. An incomplete one keeps its full strength, and
  // its edit button gets the primary look, as filling it in is the only way on.
  return (
    <Card style={styles.card}>
      <View style={[styles.top, isComplete && !isSelected && styles.left]}>
        <ImageGallery images={variant.availableImages?.map(({ url }) => url) ?? []} photoWidth={50} />
        <View style={styles.texts}>
          <Text style={styles.name}>{variant.name}</Text>
          <Facts facts={facts} />
        </View>
      </View>
      <View style={styles.buttons}>
        {isComplete && (
          <Button
            title={isSelected ? '取消选择' : '选择该产品'}
            look="ghost"
            onPress={onSelect}
            style={styles.button}
          />
        )}
        <Button
          title={isComplete ? '编辑产品信息' : '完善产品信息'}
          look={isComplete ? 'ghost' : 'primary'}
          disabled={isArriving}
          onPress={onEdit}
          style={styles.button}
        />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 10 },
  left: { opacity: 0.6 },
  top: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 6 },
  name: Texts.name,
  buttons: { flexDirection: 'row', gap: 10, marginTop: 12 },
  button: { flex: 1, paddingHorizontal: 8 },
});
