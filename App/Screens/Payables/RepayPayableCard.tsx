/*
 * Turns one claim into the labelled rows and images of a `RecordCard`. Rows for the type, order
 * number and reason depend on their value; `!!` makes an empty text `false`, so that no bare
 * string ends up among the rows.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import type { RepayPayableFragment } from '@/Data/generated/graphql';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

type Props = { data: RepayPayableFragment };

/** What a staff member laid out for the company. */
export const RepayPayableCard = ({ data }: Props) => (
  <RecordCard
    record={data}
    rows={[
      ['报销单号：', data.number],
      ['日期：', formatDate(data.createdAt)],
      ['应还款日：', formatDate(data.debtAt)],
      data.payableType && ['报销类型：', data.payableType.name],
      ['报销金额：', figure(data, 'amount')],
      !!data.payeeNumber && ['关联订单：', data.payeeNumber],
      !!data.reason && ['原因：', data.reason],
      ['审核状态：', typeToLabel(data.creationAuditing?.statusLabel)],
    ]}
    images={data.images}
  />
);
