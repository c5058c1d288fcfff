/*
 * Shows one address of a customer, with its English form and any children beneath. The text leads
 * to the CreateCustomer screen with the address as a parameter, while the side area holds the
 * badges and the bin and reports a deletion to the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { LabelledRow } from '@/Components/Display/RecordCard';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import type { AddressFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { getAddressText } from '@/Utilities/texts';
import { partCardStyles as styles } from './partCardStyles';

type Props = {
  address: AddressFragment;
  isDefault: boolean;
  isAuditing: boolean;
  /**
   * Travels along as the refetch parameter, so the screen opened from here can have the customer
   * read anew.
   */
  customerRefetch: () => unknown;
  /**
   * The card sends no request of its own; deleting is left to whoever renders it.
   */
  onDelete: () => void;
  /** Under the address. */
  children?: ReactNode;
};

/**
 * The category is blanked in the address text because it appears as a badge at the side. While
 * auditing, the side area is disabled and the bin hidden, but the badges stay.
 */
export function AddressCard({ address, isDefault, isAuditing, customerRefetch, onDelete, children }: Props) {
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Touchable
          onPress={() => navigate('CreateCustomer', { address, refetch: customerRefetch })}
          style={styles.texts}
        >
          <LabelledRow label="地址">{getAddressText({ ...address, category: null }, ' ')}</LabelledRow>
          <LabelledRow label="英文地址">{address.enAddress}</LabelledRow>
        </Touchable>
        <Touchable label="删除地址" disabled={isAuditing} onPress={onDelete} style={styles.side}>
          {isDefault && <Badge>默认</Badge>}
          {!!address.category && <Badge backgroundColor={Colors.label}>{address.category}</Badge>}
          {!isAuditing && <Icon name="ios-trash-outline" size={22} color={Colors.label} />}
        </Touchable>
      </View>
      {!!children && <View style={own.under}>{children}</View>}
    </View>
  );
}

/**
 * Kept apart from the imported partCardStyles, which already go by the name styles here.
 */
const own = StyleSheet.create({
  under: { alignItems: 'flex-start', paddingBottom: 14, paddingTop: 2 },
});
