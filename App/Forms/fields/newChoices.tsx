import type { ComponentProps } from 'react';
import type { SelectOption } from '@/Components/Pickers/options';
import { PagedSelectField } from '@/Components/Pickers/PagedSelectField';
import { useData } from '@/Data/withData';
import { createInvoiceTitle, fetchInvoiceTitles } from '@/Screens/Receivables/queries';
import { createLogisticsCompany } from '@/Screens/Shipments/newShipmentQueries';
import { fetchAllLogisticsCompanies } from '@/Screens/Shipments/queries';
import { dialog } from '@/Utilities/dialog';
import type { Choice, Input } from '../defineForm';
import { pagedOptions, searching } from '../queryOptions';
import { namedOption } from '../recordOptions';

// Pickers that also take a typed text for a record that isn't there yet. It is made when the form is sent, and once.

type Held = Choice | null | undefined;
type Drawn = { input: Input<Held> };

/** Who types a part of a name and sees it found may well take "创建" for "完成". */
const isMeant = (name: string, found: readonly SelectOption[]) =>
  dialog.confirm({
    title: `新建“${name}”吗？`,
    message: `已有 ${found
      .slice(0, 3)
      .map(({ label }) => label)
      .join('、')}`,
    confirm: '新建',
    cancel: '重新选择',
  });

function NewChoiceField({
  input,
  ...list
}: Drawn & Partial<ComponentProps<typeof PagedSelectField<SelectOption>>>) {
  const choose = async (choice: SelectOption | Record<string, never>) => {
    if (choice.type !== 'new') return input.onChange('value' in choice ? (choice as Choice) : null);
    const name = choice.label.trim();
    const found = list.optionsData?.filter((option) => option.label.includes(name)) ?? [];
    const same = found.find((option) => option.label === name);
    if (same || !found.length || (await isMeant(name, found))) input.onChange((same ?? choice) as Choice);
  };
  return <PagedSelectField {...input} {...list} filedStyle="horizontal" onChange={choose} />;
}

function InvoiceTitleField(drawing: Drawn) {
  const { invoiceTitles: list } = useData([fetchInvoiceTitles], {});
  const search = searching(list, 'titleCont');
  return (
    <NewChoiceField
      {...drawing}
      optionsData={list.invoiceTitles?.map((data) => ({ value: data.id, label: data.title, data }))}
      isFetching={list.loading}
      error={list.error}
      onOpen={() => list.offerNow()}
      onChangeText={search}
      onSubmit={search}
      onCancel={() => search()}
    />
  );
}

function LogisticsCompanyField(drawing: Drawn) {
  const { logisticsCompanies } = useData([fetchAllLogisticsCompanies], {});
  return (
    <NewChoiceField
      {...drawing}
      {...pagedOptions(logisticsCompanies, 'logisticsCompanies', namedOption, 'pyNameCont')}
    />
  );
}

export const invoiceTitleField = {
  name: 'invoiceTitleId',
  label: '抬头',
  placeholder: '请选择抬头',
  render: ({ input }: Drawn) => <InvoiceTitleField input={input} />,
} as const;

export const logisticsCompanyField = {
  name: 'logisticsCompanyId',
  label: '物流公司',
  placeholder: '请选择物流公司',
  render: ({ input }: Drawn) => <LogisticsCompanyField input={input} />,
} as const;

type Logistics = { logisticsCompanyId?: Held; logisticsNumber?: string | null };

/** Why the logistics can't be sent as they are, for the `check` of a submission. */
export const problemOfLogistics = ({ logisticsCompanyId, logisticsNumber }: Logistics) =>
  logisticsNumber && !logisticsCompanyId?.value ? '请填写物流公司' : undefined;

/** The id of a choice, which is made first if it was typed. Who types the whole name of one that is there means that one. */
async function idOf(
  choice: Held,
  make: (text: string) => Promise<Choice | null | undefined>,
  keep: (made: Choice) => unknown,
) {
  if (choice?.type !== 'new') return choice?.value;
  const made = await make(choice.label.trim());
  if (!made) throw new Error('服务器没有返回新建的数据，请重新提交');
  keep(made);
  return made.value;
}

/**
 * Gives the ids to send, and first makes the records that were typed. `keep` puts the new one into its field at once: if
 * what follows fails, the next try finds it there.
 *
 *     send: async (values) => {
 *       const logisticsCompanyId = await resolveLogistics(values, form.setFieldsValue);
 */
export function useNewChoices() {
  const data = useData(
    [createLogisticsCompany, fetchAllLogisticsCompanies, createInvoiceTitle, fetchInvoiceTitles],
    {},
  );

  async function makeLogisticsCompany(name: string) {
    const find = async () => {
      const { logisticsCompanies } = await data.logisticsCompanies.ask({ pyNameCont: name, perPage: 100 });
      const logisticsCompany = logisticsCompanies.nodes.find((company) => company.name === name);
      return logisticsCompany && { createLogisticsCompany: { logisticsCompany } };
    };
    const { createLogisticsCompany: answer } =
      (await find()) ?? (await data.createLogisticsCompany({ variables: { input: { name } }, find }));
    return answer.logisticsCompany && namedOption(answer.logisticsCompany);
  }

  async function makeInvoiceTitle(title: string) {
    const find = async () => {
      const { invoiceTitles } = await data.invoiceTitles.ask({ titleCont: title });
      const invoiceTitle = invoiceTitles.find((known) => known.title === title);
      return invoiceTitle && { createInvoiceTitle: { invoiceTitle } };
    };
    const { createInvoiceTitle: answer } =
      (await find()) ?? (await data.createInvoiceTitle({ variables: { input: { title } }, find }));
    return answer.invoiceTitle && { value: answer.invoiceTitle.id, label: answer.invoiceTitle.title };
  }

  return {
    resolveLogistics: async (
      values: Logistics,
      keep: (values: { logisticsCompanyId: Choice }) => unknown,
    ) => {
      const problem = problemOfLogistics(values);
      if (problem) throw new Error(problem);
      return idOf(values.logisticsCompanyId, makeLogisticsCompany, (logisticsCompanyId) =>
        keep({ logisticsCompanyId }),
      );
    },
    resolveInvoiceTitle: (
      { invoiceTitleId }: { invoiceTitleId?: Held },
      keep: (values: { invoiceTitleId: Choice }) => unknown,
    ) => idOf(invoiceTitleId, makeInvoiceTitle, (invoiceTitleId) => keep({ invoiceTitleId })),
  };
}
