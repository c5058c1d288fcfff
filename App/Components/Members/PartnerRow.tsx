import type { Member } from '@/Utilities/memberGroups';
import { DebtBadges } from './DebtBadges';
import { DirectoryRow } from './DirectoryRow';

type Props = {
  /** As grouped lists hold it. */
  partner: Member;
  /** Roles that may not know what is owed see none of it. */
  showsAmounts: boolean;
  /** Of its letter: no line parts it from the letter above. */
  first: boolean;
  onPress: () => void;
};

/** A factory or a supplier in a directory, with what the company owes it and has paid in advance. */
export const PartnerRow = ({ partner, showsAmounts, first, onPress }: Props) => (
  <DirectoryRow
    // Some are called by their codes.
    member={{ ...partner, number: partner.number === partner.name ? null : partner.number }}
    phone={partner.phone}
    height={81}
    first={first}
    onPress={onPress}
  >
    {showsAmounts && <DebtBadges owed={partner.remainder_amount} deposit={partner.deposit_amount} />}
  </DirectoryRow>
);
