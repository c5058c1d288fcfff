import { type ComponentProps, type ReactElement, type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { DisplaySettingsModal, DisplaySwitches } from '@/Components/Reports/DisplaySettingsModal';
import { ReportActions } from '@/Components/Reports/ReportActions';
import { ServerPicture } from '@/Components/Reports/ServerPicture';
import { SheetHeading, type SheetHeadingProps } from '@/Components/Reports/SheetHeading';
import { sheetPadding } from '@/Components/Reports/sheet';
import { pagesOf, TableReport, type TableSheet } from '@/Components/Reports/TableReport';
import { TextButton } from '@/Components/TextButton';
import { useStill } from '@/Data/connection/changes';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import { createAttachment } from '@/Data/recordQueries';
import { keepSharing } from '@/Data/sharings';
import { useData } from '@/Data/withData';
import { fetchPicture } from '@/Platform/fetchPicture';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';

/** A page that is no single table, drawn by itself in a given width. */
type Page = { width: number; draw: () => ReactElement };

/** A picture that the server has drawn, by its address. */
type Drawn = { picture: string };

type Props = {
  /** What the header bar says. Without it the document stands below the header of its screen. */
  title?: string;
  /** At the end of the header bar, where no switches are. */
  right?: ReactElement | false;
  /** A remark on the document, beside its settings. */
  note?: ReactNode;
  /** Between the header bar and the sheet. */
  children?: ReactNode;
  /** What the document waits for. */
  query?: ComponentProps<typeof ReportActions>['query'];
  /** The head of the sheet. Pictures of the server have their own. */
  heading?: SheetHeadingProps;
  /** Absent until its record is there. */
  content?: Omit<TableSheet, 'heading'> | Page | Drawn | null;
  /** Switches for what the document shows. */
  switches?: ComponentProps<typeof DisplaySwitches>['switches'];
  /** Between the sheet and its buttons, as what turns the pages of a list. */
  below?: ReactNode;
  /** The document lies behind something else, and is neither printed nor shared. */
  hidden?: boolean;
} & Pick<ComponentProps<typeof ReportActions>, 'titles' | 'imageParameter'> &
  Partial<Pick<ComponentProps<typeof ReportActions>, 'name' | 'printHeight'>>;

/**
 * A document: its sheet on the screen, what it shows, and the ways to print and to share it.
 *
 *   <DocumentFrame
 *     title="调仓单码单"
 *     query={query}
 *     heading={{ name: '调仓单码单', number, facts: [['调出仓库', from]] }}
 *     content={shipment && { columns, dataSource }}
 *     printHeight={2150}
 *   />
 */
export function DocumentFrame(props: Props) {
  const { title, query, content, switches = [], name = 'YardDocument-', printHeight = 1500 } = props;
  const { createAttachment: create, currentStaffWithCompany } = useData(
    [createAttachment, fetchCurrentStaffWithCompany],
    {},
  );
  const { viewer } = currentStaffWithCompany;
  useStill();
  const [choosing, setChoosing] = useState(false);

  const heading = props.heading && <SheetHeading company={viewer?.company?.name} {...props.heading} />;
  const settings = switches.length > 0 && <TextButton title="设置" onPress={() => setChoosing(true)} />;
  const drawPage = (page: Page, leastHeight?: number) => (
    <View style={[styles.page, { width: page.width, minHeight: leastHeight }]}>
      {heading}
      {page.draw()}
    </View>
  );

  const sheet = () => {
    if (!content)
      return query?.loading ? <LoadingOverlay loading /> : query && <MissingRecord query={query} />;
    if ('picture' in content) return <ServerPicture url={content.picture} />;
    if ('columns' in content) return <TableReport {...content} heading={heading} />;
    return (
      <ScrollView style={styles.paper}>
        <ScrollView horizontal>{drawPage(content)}</ScrollView>
      </ScrollView>
    );
  };

  return (
    <View style={FormScreenStyles.container}>
      {title !== undefined ? (
        <NavBar title={title} rightElement={settings || props.right} />
      ) : (
        (!!props.note || settings) && (
          <View style={styles.bar}>
            <Text style={styles.note}>{props.note}</Text>
            {settings}
          </View>
        )
      )}
      {props.children}
      <View style={styles.area}>{sheet()}</View>
      {props.below}
      {!!content && !props.hidden && (
        <ReportActions
          name={name}
          titles={props.titles}
          query={query}
          {...('picture' in content
            ? {
                picture: () => fetchPicture(content.picture),
                pages: () => ({ width: 0, pages: [() => <View />] }),
                upload: async () => content.picture,
              }
            : {
                imageParameter: props.imageParameter ?? 'imageView2/0/q/75',
                printHeight,
                pages: (leastHeight?: number) =>
                  'columns' in content
                    ? pagesOf({ ...content, heading }, leastHeight)
                    : { width: content.width, pages: [() => drawPage(content, leastHeight)] },
                upload: keepSharing(create, viewer?.id),
              })}
        />
      )}
      <DisplaySettingsModal
        title="显示设置"
        width={300}
        visible={choosing}
        onClose={() => setChoosing(false)}
      >
        <DisplaySwitches switches={switches} />
      </DisplaySettingsModal>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  paper: { flex: 1, backgroundColor: 'white' },
  page: { gap: 8, padding: sheetPadding, backgroundColor: 'white' },
  bar: {
    minHeight: 44,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.snow,
  },
  note: { ...Texts.note, flex: 1, fontSize: 13 },
});
