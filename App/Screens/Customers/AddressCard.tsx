/*
 * Shows one address as a card with two touch areas: the texts open the address for editing, the
 * side with the badges and the bin deletes it. The deletion is built once, as `remove`, and serves
 * both to find out whether it is on offer and as the handler of the side.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { LabelledRow } from '@/Components/Display/RecordCard';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import { useOffers } from '@/Components/useOffers';
import type { AddressFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { Colors } from '@/Theme/Themes';
import { bearers } from '@/Utilities/rights';
import { getAddressText } from '@/Utilities/texts';
import { deleteAddress } from './contactQueries';
import { partCardStyles as styles } from './partCardStyles';

type Props = {
  address: AddressFragment;
  isDefault?: boolean;
  /** Of whom it is; left out, of a customer. */
  of?: keyof typeof bearers;
  /** In an approval nothing is changed from here. */
  isAuditing?: boolean;
  /** Under the address. */
  children?: ReactNode;
};

/** An address of a customer, a factory or a supplier, to be changed or deleted. */
export const AddressCard = withData([deleteAddress, props<Props>()], function AddressCard(card) {
  const { address, of = 'Customer', isDefault, children } = card;
  const { voids } = useVoid({
    question: { title: '确定要删除该联系地址吗' },
    by: card.deleteAddress,
    success: '删除联系地址成功',
  });
  const remove = sends(bearers[of], voids(address.id));
  // `CreateCustomer` chooses its form by the parameters it gets: with an `address` and no
  // `customer` it shows the address form.
  const edit = opens('CreateCustomer', { address }, { change: 'updateAddress' });
  // The same flag disables the side and hides the bin, so a bin that is seen can be pressed. The
  // badges don't depend on it.
  const isOffered = useOffers()(remove) && !card.isAuditing;
  // The category is blanked in the text because a badge at the side shows it.
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Touchable onPress={edit} style={styles.texts}>
          <LabelledRow label="地址">{getAddressText({ ...address, category: null }, ' ')}</LabelledRow>
          <LabelledRow label="英文地址">{address.enAddress}</LabelledRow>
        </Touchable>
        <Touchable label="删除地址" disabled={!isOffered} onPress={remove} style={styles.side}>
          {isDefault && <Badge>默认</Badge>}
          {!!address.category && <Badge backgroundColor={Colors.label}>{address.category}</Badge>}
          {isOffered && <Icon name="ios-trash-outline" size={22} color={Colors.label} />}
        </Touchable>
      </View>
      {!!children && <View style={own.under}>{children}</View>}
    </View>
  );
});

const own = StyleSheet.create({
  under: { alignItems: 'flex-start', paddingBottom: 14, paddingTop: 2 },
});
