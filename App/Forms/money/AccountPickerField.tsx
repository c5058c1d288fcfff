/*
 * Lets the user pick one of the company's accounts, which the picker queries itself and labels by
 * name and holder. The field object at the end wraps the picker for use in a form.
 */
import { SelectField } from '@/Components/Pickers/SelectField';
import { useData } from '@/Data/withData';
import { fetchAccounts } from '@/Screens/Receivables/accountQueries';
import { getTextWithPrefix } from '@/Utilities/texts';
import type { Choice, Input } from '../defineForm';
import { pagedOptions, whenOpened } from '../queryOptions';

type Account = { id: string; name: string; accountName?: string | null };

/** An account by its name and that of its holder. */
export const accountText = ({ name, accountName }: Omit<Account, 'id'>) =>
  name + getTextWithPrefix(accountName);

/**
 * The id is the value, so a renamed account still counts as the same choice when records are
 * compared.
 */
const accountOption = (account: Account) => ({ value: account.id, label: accountText(account) });

/** The company's account that money comes into or goes out of. */
export function AccountPickerField(input: Input<Choice | null | undefined>) {
  const { accounts } = useData([whenOpened(fetchAccounts)], {});
  return (
    <SelectField
      {...input}
      {...pagedOptions(accounts, 'accounts', accountOption, 'nameOrNumberCont')}
      required
    />
  );
}

/**
 * A plain object, so that a form can spread it and add conditions, as moneyAccount does for
 * deductions.
 */
export const accountField = {
  name: 'account',
  label: '账户',
  placeholder: '请填写账户',
  required: true,
  render: ({ input }: { input: Input<Choice | null | undefined> }) => <AccountPickerField {...input} />,
} as const;
