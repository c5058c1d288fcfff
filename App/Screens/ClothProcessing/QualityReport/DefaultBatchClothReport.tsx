/*
 * Shows the inspection report of one roll in a DocumentFrame: header facts, the DefectTable as
 * content, and the titles for print and share. The frame, heading and table all follow one `roll`
 * value that comes from the query. For a parent, a row of buttons refetches that same query for
 * another child; a single roll can be marked with a colour instead, which goes out through
 * updateBatchCloth.
 */
import { StatusButtonGroup } from '@/Components/Tabs/StatusButtonGroup';
import { TextButton } from '@/Components/TextButton';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import { seesCustomers } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { useColourMarks } from '@/Forms/records/useColourMarks';
import { SITE_URL } from '@/Platform/settings';
import { updateBatchCloth } from '@/Screens/BatchCloths/changeQueries';
import { findClothForReports } from '@/Screens/BatchCloths/queries';
import { paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { useAppSelector } from '@/Store/store';
import { DefectTable } from './DefectTable';

/** What inspection has found on a roll, as a document to keep or share; of a parent roll, on each that it holds. */
export const DefaultBatchClothReport = withData(
  [findClothForReports, fetchCurrentStaffWithCompany, updateBatchCloth],
  function DefaultBatchClothReport({ findCloth: query, currentStaffWithCompany, updateBatchCloth, route }) {
    // `type` is a flag here, not a kind: true means that a parent was opened. `batchCloth` from
    // the params serves only for its children; what the report shows comes from the query.
    const { type: isParent = false, batchCloth: opened } = paramsOf<'DefaultBatchClothReport'>(route);
    // In this component both settings only lengthen the printed page: 2150 + 150 + 270 = 2570 with
    // both on.
    const { needShowDyeVatMode, needProductName } = useAppSelector((state) => state.printSetting.payload);
    const { viewer } = currentStaffWithCompany;
    // Until the next one is there, the one before it must not go out in its name.
    const roll = query.loading ? undefined : query.batchCloth;

    const { mark, colourMenu } = useColourMarks<{ id: string }>({
      send: ({ id }, colorTag) => updateBatchCloth({ variables: { input: { id, colorTag } } }),
    });

    // Falls back to an empty list, so a parent opened without `batchCloth` or without children
    // gets no buttons instead of failing.
    const children: readonly { id: string; code: string }[] = (isParent && opened?.children) || [];
    // Undefined while no roll is there and also for a viewer who may not see customers. The
    // heading then leaves out the company and shows "/" as the customer.
    const customer = seesCustomers(viewer) ? roll : undefined;
    return (
      <>
        <DocumentFrame
          title="布匹质检报告"
          right={
            !isParent &&
            !!roll && <TextButton title="标记颜色" onPress={sends('updateBatchCloth', () => mark(roll))} />
          }
          query={query}
          heading={{
            name: '布匹质检报告',
            ...(customer?.order?.invoiceTitle && { company: customer.order.invoiceTitle.title }),
            code: roll ? `${SITE_URL}?${roll.code}` : undefined,
            facts: [
              ['每日验布卷号', roll?.number],
              ['客户', customer?.customer?.name ?? '/'],
              ['订单号', roll?.order?.orderNumber],
            ],
          }}
          content={roll && { width: 1080, draw: () => <DefectTable roll={roll} /> }}
          name="BatchClothReport-"
          titles={['生成质检报告打印版', '生成质检报告分享版']}
          printHeight={2150 + (needShowDyeVatMode ? 150 : 0) + (needProductName ? 270 : 0)}
        >
          {isParent && (
            <StatusButtonGroup
              buttons={children.map(({ id, code }) => ({
                id,
                title: code,
                // The same query is asked with another id, so `query.variables.id` moves the
                // selection and `loading` blanks the old roll until the answer comes.
                onClick: () => void query.refetch({ id }),
              }))}
              selectStatus={query.variables.id}
            />
          )}
        </DocumentFrame>
        {colourMenu}
      </>
    );
  },
);
