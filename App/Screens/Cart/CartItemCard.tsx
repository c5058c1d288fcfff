/*
 * Draws one editable line of a cart and keeps none of its values itself. Each keystroke builds a
 * whole new item from the `item` prop and hands it upwards with the cart's kind; the card shows it
 * once the parent passes it down again. Which fields appear depends on the kind's `texts` in
 * `carts`, on whether prices may be seen and, for offers, on the attributes that the query
 * returns. A change of unit goes through `soldIn`, which files the former prices under their own
 * unit.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { IconButton } from '@/Components/IconButton';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { SelectField } from '@/Components/Pickers/SelectField';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import { useData } from '@/Data/withData';
import { plainOptions } from '@/Forms/queryOptions';
import { enumOptions, variantText } from '@/Forms/recordOptions';
import { offerCustomAttrs } from '@/Screens/Offers/queries';
import type { CartItem } from '@/Store/shoppingCart';
import { Colors, Texts } from '@/Theme/Themes';
import { type CartKind, carts, type SharedField, soldIn } from './carts';

/**
 * The unit is left out because its value is an object picked from a list, while `entry` writes
 * plain text.
 */
type TypedField = Exclude<SharedField, 'quantityUnit'>;

type Props = {
  item: CartItem;
  kind: CartKind;
  showsPrice: boolean;
  /**
   * Takes the complete changed item, not one field, so whoever stores it can replace the entry
   * under `item.id` without merging.
   */
  onChange: (kind: CartKind, item: CartItem) => void;
  onDelete: (kind: CartKind, item: CartItem) => void;
};

/** A variant in a cart, with how much of it is wanted and for what price. */
export const CartItemCard = memo(function CartItemCard({
  item,
  kind,
  showsPrice,
  onChange,
  onDelete,
}: Props) {
  const { quantityUnitTypes } = useData([fetchQuantityUnitTypes], {});
  const { quantityUnit: unit, variantTypeLabel, variantCode } = item;
  // Stays undefined until a unit is chosen, so no lone slash is shown; a unit labelled 米 gives "/
  // 米".
  const perUnit = unit && `/ ${unit.label}`;
  const units: Partial<Record<SharedField, string>> = {
    quantity: unit?.label,
    lowestQuantity: unit?.label,
    price: perUnit,
    bulkPrice: perUnit,
    tax_rate: '%',
  };
  // The text is stored as typed, so an unfinished "12." survives while the user goes on typing.
  // Turning it into a number and refusing bad input is left to `problemIn`, before a record is
  // made.
  const entry = (name: TypedField) => ({
    value: item[name],
    unit: units[name],
    onChange: (text: string) => onChange(kind, { ...item, [name]: text }),
  });
  // The chosen unit's value is made a string because `soldIn` uses it as a key of `inUnits` and
  // `lendFirst` compares it with `===`: 3 and "3" would count as different units there. An empty
  // choice is ignored, so a unit can be changed but not cleared.
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <ImageGallery images={(item.availableImages ?? []).map(({ url }: { url: string }) => url)} border />
        <View style={styles.names}>
          <Text numberOfLines={1} style={styles.name}>
            {item.name}
          </Text>
          <Text style={styles.colour}>{variantText({ variantTypeLabel, variantCode })}</Text>
        </View>
        <IconButton name="trash" color={Colors.label} onPress={() => onDelete(kind, item)} />
      </View>
      <View style={styles.fields}>
        <TextInputField label="数量" placeholder="请输入数量" keyboardType="numeric" {...entry('quantity')} />
        <SelectField
          label="单位"
          placeholder="请选择单位"
          value={unit}
          onChange={(choice) =>
            choice && onChange(kind, soldIn(item, { ...choice, value: String(choice.value) }))
          }
          {...plainOptions(quantityUnitTypes, enumOptions(quantityUnitTypes))}
        />
        {showsPrice && (
          <TextInputField label="单价" placeholder="请输入单价" keyboardType="numeric" {...entry('price')} />
        )}
        {(Object.entries(carts[kind].texts) as [TypedField, string][]).map(
          ([name, label]) =>
            (showsPrice || name !== 'bulkPrice') && (
              <TextInputField
                key={name}
                label={label}
                placeholder={`请输入${label}`}
                keyboardType={name === 'note' ? undefined : 'numeric'}
                {...entry(name)}
              />
            ),
        )}
        {kind === 'offer' && <OwnTexts item={item} onChange={(changed) => onChange(kind, changed)} />}
      </View>
    </Card>
  );
});

/** What the company asks for beside that with each line of an offer. */
function OwnTexts({ item, onChange }: { item: CartItem; onChange: (item: CartItem) => void }) {
  // Runs for offers only, since no other kind mounts this component; a hook can't be called under
  // a condition inside `CartItemCard`.
  const { customAttrs } = useData([offerCustomAttrs], {});
  const { customValues = [] } = item;
  return customAttrs.customAttrs?.nodes.map(({ id, name, placeholder }) => (
    <TextInputField
      key={id}
      label={name}
      placeholder={placeholder || `请输入${name}`}
      value={customValues.find(({ customAttrId }) => customAttrId === id)?.value}
      onChange={(value) => {
        // The old entry is dropped before the new one is appended, which keeps one value for each
        // attribute. With a=1 and b=2, typing 3 for a gives b=2, a=3; the changed order doesn't
        // show, since values are found by id.
        const others = customValues.filter(({ customAttrId }) => customAttrId !== id);
        onChange({ ...item, customValues: [...others, { customAttrId: id, value }] });
      }}
    />
  ));
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: 0, paddingBottom: 5 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 20, paddingBottom: 8 },
  fields: { paddingRight: 20 },
  names: { flex: 1, gap: 4 },
  name: Texts.name,
  colour: Texts.quiet,
});
