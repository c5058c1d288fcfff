/*
 * Shows a window with the details of a factory as rows of name and value. Fixed facts come first,
 * then the deposit for those permitted to see amounts, then the company's own properties.
 */
import { InfoWindow } from '@/Components/Display/InfoWindow';
import type { FactoryFragment } from '@/Data/generated/graphql';
import { factoryPermission } from '@/Data/settingQueries';
import { useIsPermitted } from '@/Data/sight';
import { unknown } from '@/Forms/stockLine/stockTexts';
import { formatDate } from '@/Utilities/dates';

type Props = { factory: FactoryFragment; visible: boolean; onClose: () => void };

/** All that is known of a factory beside what its page shows. */
export function FactoryInfo({ factory, ...window }: Props) {
  const { billingInterval, properties } = factory;
  const seesAmounts = useIsPermitted(factoryPermission, 'view_amounts');
  // Values may be empty here, since the mapping to `rows` puts `unknown` in place of whatever is
  // falsy. A billing interval of 30 reads "30 天", while null gives false and so ends as `unknown`,
  // not as "null 天".
  const facts: [string, string | number | null | undefined | false][] = [
    ['创建人', factory.creator?.name],
    ['创建时间', formatDate(factory.createdAt, 'YYYY-MM-DD HH:mm')],
    ['联系方式', factory.phone],
    ['传真', factory.fax],
    ['Email', factory.email],
    ['营业范围', factory.businessScope],
    ['账期时间', !!billingInterval && `${billingInterval} 天`],
    ['备注', factory.note],
    ...(seesAmounts ? [['定金池', factory.depositAmount] as [string, number | null]] : []),
    ...properties.map(({ name, value }): [string, string | null] => [name ?? '', value]),
  ];
  return (
    <InfoWindow
      {...window}
      title={factory.name}
      rows={facts.map(([name, value]) => [name, value || unknown])}
    />
  );
}
