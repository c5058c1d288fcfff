/*
 * Draws a sampling task as a `RecordCard`, with a press leading to its detail page. The task comes
 * in through `data`; the one thing asked for here is whether the user sees customers, which
 * decides the title. The item and its variant may be missing, so their parts are read with
 * optional chaining and fallbacks.
 */
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import type { OptionalInputFragment, StrikeOffCardFragment } from '@/Data/generated/graphql';
import { useSeesCustomers } from '@/Data/sight';
import { CustomFieldValues } from '@/Forms/customFields/CustomFieldValues';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { getFactoryPatternName, namesOf } from '@/Utilities/texts';
import { sampleUnit } from './sampleUnit';

/**
 * `optionalInputs` isn't part of the card fragment, so a caller that doesn't select it gets a card
 * with a count of 0 to unfold.
 */
type StrikeOff = StrikeOffCardFragment & {
  /** The company's own fields, where the list brings them along. */
  optionalInputs?: readonly OptionalInputFragment[];
};

type Props = Selection<StrikeOff> & {
  data: StrikeOff;
  /** On the page of an order that is followed without its customer. */
  hideCustomer?: boolean;
};

/** A sampling task: what is sampled for whom, by whom and until when. */
export function StrikeOffCard({ data, hideCustomer, ...selection }: Props) {
  // The hook must stand first: behind `!hideCustomer` it would be skipped on some renders, which
  // React forbids. Where customers aren't seen, the title is the task number instead.
  const seesCustomers = useSeesCustomers() && !hideCustomer;
  const { item, noticers } = data;
  const variant = item?.productVariant;
  // A variant with a colour is labelled by its code, such as 色号: C1; without one the label changes
  // to 花号 and the name comes from the factory pattern.
  const color = variant?.color;
  return (
    <RecordCard
      {...selection}
      record={data}
      title={seesCustomers ? data.customer?.name : data.number}
      badges={[[typeToLabel(data.statusLabel), 'blue']]}
      rows={[
        ['任务编号：', data.number],
        ['打样类型：', data.strikeOffType?.name],
        [color ? '色号: ' : '花号: ', color?.code ?? getFactoryPatternName(variant?.factoryPattern)],
        ['坯布：', variant?.rawCloth?.name],
        [
          ['数量：', `${item?.quantity ?? 0} ${sampleUnit(item, data.strikeOffType)}`],
          ['交付时间：', formatDate(data.dueAt)],
        ],
        ['生产负责人：', namesOf(data.producers, '/')],
        item?.factory && ['工厂：', item.factory.name],
        item?.factoryPatternCode && ['工厂花号：', item.factoryPatternCode],
        noticers.length > 0 && ['抄送人：', namesOf(noticers, '/')],
      ]}
      images={data.images}
      unfolds={{
        count: data.optionalInputs?.length ?? 0,
        draw: () => <CustomFieldValues values={data.optionalInputs ?? []} />,
      }}
      foot={`${formatDate(data.createdAt, 'YYYY-MM-DD HH:mm:ss')} ${data.creator?.name ?? ''}`}
      onPress={() => navigate('StrikeOffDetail', { strikeOffId: data.id })}
    />
  );
}
