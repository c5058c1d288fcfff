import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { QrCode } from '@/Components/Reports/QrCode';
import { ReportActions } from '@/Components/Reports/ReportActions';
import { StatusButtonGroup } from '@/Components/Tabs/StatusButtonGroup';
import { TextButton } from '@/Components/TextButton';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import { seesCustomers } from '@/Data/permits';
import { createAttachment } from '@/Data/recordQueries';
import { keepSharing } from '@/Data/sharings';
import { withData } from '@/Data/withData';
import { useColourMarks } from '@/Forms/records/useColourMarks';
import { SITE_URL } from '@/Platform/settings';
import { updateBatchCloth } from '@/Screens/BatchCloths/changeQueries';
import { findClothForReports } from '@/Screens/BatchCloths/queries';
import { useAppSelector } from '@/Store/store';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { DefectTable } from './DefectTable';

const width = 1080;

/** What inspection has found on a roll, as a document to keep or share; of a parent roll, on each that it holds. */
export const DefaultBatchClothReport = withData(
  [findClothForReports, fetchCurrentStaffWithCompany, updateBatchCloth, createAttachment],
  function DefaultBatchClothReport({ findCloth: query, currentStaffWithCompany, ...more }) {
    const { navigation, route, updateBatchCloth, createAttachment } = more;
    const { type: isParent = false, batchCloth: opened } = route.params ?? {};
    const { needShowDyeVatMode, needProductName } = useAppSelector((state) => state.printSetting.payload);
    const { viewer } = currentStaffWithCompany;
    // Until the next one is there, the one before it must not go out in its name.
    const roll = query.loading ? undefined : query.batchCloth;

    const { mark, colourMenu } = useColourMarks<{ id: string }>({
      send: ({ id }, colorTag) => updateBatchCloth({ variables: { input: { id, colorTag } } }),
      refetch: () => query.refetch(),
    });

    const children: readonly { id: string; code: string }[] = (isParent && opened?.children) || [];
    const customer = seesCustomers(viewer) ? roll?.customer?.name : undefined;
    const sheet = (leastHeight?: number) =>
      roll && (
        <View style={[styles.sheet, { minHeight: leastHeight }]}>
          <View style={styles.top}>
            <View style={styles.side} />
            <Text style={styles.heading}>
              {(seesCustomers(viewer) && roll.order?.invoiceTitle?.title) || viewer?.company?.name}
              {'\n'}布匹质检报告
            </Text>
            <QrCode text={`${SITE_URL}?${roll.code}`} />
          </View>
          <View style={styles.facts}>
            <Text style={styles.fact}>每日验布卷号：{roll.number}</Text>
            <Text style={styles.fact}>客户：{customer ?? '/'}</Text>
            <Text style={styles.fact}>订单号：{roll.order?.orderNumber}</Text>
          </View>
          <DefectTable roll={roll} />
        </View>
      );

    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="布匹质检报告"
          leftClick={navigation.goBack}
          rightElement={!isParent && !!roll && <TextButton title="标记颜色" onPress={() => mark(roll)} />}
        />
        {isParent && (
          <StatusButtonGroup
            buttons={children.map(({ id, code }) => ({
              id,
              title: code,
              onClick: () => void query.refetch({ id }),
            }))}
            selectStatus={query.variables.id}
          />
        )}
        {roll ? (
          <ScrollView>
            <ScrollView horizontal>{sheet()}</ScrollView>
          </ScrollView>
        ) : (
          <MissingRecord query={query} />
        )}
        {!!roll && (
          <ReportActions
            name="BatchClothReport-"
            titles={['生成质检报告打印版', '生成质检报告分享版']}
            printHeight={2150 + (needShowDyeVatMode ? 150 : 0) + (needProductName ? 270 : 0)}
            pages={(leastHeight) => ({ width, pages: [() => <>{sheet(leastHeight)}</>] })}
            upload={keepSharing(createAttachment, viewer?.id)}
            imageParameter="imageView2/0/q/75"
          />
        )}
        {colourMenu}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  sheet: { width, padding: 15, backgroundColor: 'white' },
  top: { flexDirection: 'row', alignItems: 'center', paddingBottom: 20 },
  side: { width: 100 },
  heading: { flex: 1, fontSize: 38, fontWeight: 'bold', textAlign: 'center', color: 'black' },
  facts: { flexDirection: 'row', paddingBottom: 15 },
  fact: { flex: 1, fontSize: 18, color: 'black' },
});
