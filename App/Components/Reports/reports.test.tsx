/*
 * Checks on plain data how table rows are cut into pages, then drives the report buttons on a
 * rendered screen. The later tests press buttons by their Chinese labels and wait for the notices;
 * where a page is to be photographed, they report its height by hand. The lists of saved, sent and
 * uploaded pictures are shared, so `openReport` empties them before it renders.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import * as library from 'expo-media-library';
import * as sharing from 'expo-sharing';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Notices } from '../Notices/Notices';
import { ReportActions } from './ReportActions';
import { pagesOf, type TableSheet } from './TableReport';
import { type DocumentColumn, toPages, toSlots } from './tableRows';

// `Stage` waits 200 ms after layout before it hands over a page. On a faked clock, the library's
// `find` and `waitFor` calls move the time on themselves.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const columns: DocumentColumn[] = [
  { title: '货号', dataIndex: 'name', width: 1000 },
  {
    dataIndex: 'vats',
    titleType: 'nestedArrayNestedArray',
    dataIndexs: [
      { title: '缸号', dataIndex: 'vat', width: 500 },
      { dataIndex: 'rolls', titleType: 'nestedArray', dataIndexs: [{ title: '卷号', dataIndex: 'roll' }] },
    ],
  },
];
/**
 * Both ends count: `vat('26-3', 1, 6)` has six rolls, `vat('26-3', 6, 6)` just one. Each roll is a
 * line.
 */
const vat = (vat: string, first: number, last: number) => ({
  vat,
  rolls: Array.from({ length: last - first + 1 }, (_, index) => ({ roll: first + index })),
});

test('a cloth that goes on over the page tells its name and vat again, but not its amount, and no roll is lost', () => {
  const rows = [
    { name: 'T210', vats: [vat('26-1', 1, 3)], amount: 30 },
    { name: 'T211', vats: [vat('26-2', 1, 2), vat('26-3', 1, 6)], amount: 80 },
    { name: 'T212', vats: [], amount: 0 },
    { name: 'T213', vats: [vat('26-4', 1, 2)], amount: 20 },
  ];
  const [goesOn, isRest] = [true, true];
  // T210 takes 3 of the 5 lines, so the 8 lines of T211 are cut after the 2 of vat 26-2. Rolls 1
  // to 5 of vat 26-3 fill the next page, and roll 6 opens the third. The middle part has both
  // marks, being a rest that is cut again. `amount` stands behind the list, so only the first part
  // keeps it. T212 has no vats and still takes a line.
  expect(toPages(rows, [...columns, { dataIndex: 'amount' }], 5)).toEqual([
    [rows[0], { name: 'T211', vats: [vat('26-2', 1, 2)], amount: 80, goesOn }],
    [{ name: 'T211', vats: [{ ...vat('26-3', 1, 5), goesOn }], isRest, goesOn }],
    [{ name: 'T211', vats: [{ ...vat('26-3', 6, 6), isRest }], isRest }, rows[2], rows[3]],
  ]);
});

test('the slots of a vat stay together, however long', () => {
  const list: DocumentColumn[] = [
    { dataIndex: 'vats', titleType: 'nestedArray', dataIndexs: [{ dataIndex: 'rolls', titleType: 'array' }] },
  ];
  const vats = [4, 20, 130, 1].map((count) => ({
    rolls: toSlots(Array.from({ length: count }, (_, at) => ({ text: `${at}` }))),
  }));
  // The vats take 3, 3, 13 and 3 lines. Two fit into 8; the third is higher than a page, yet its
  // slots aren't cut, so it overflows a page of its own and the last vat starts another.
  const parts = toPages([{ vats }], list, 8).map(([row]) => row!.vats);
  expect(parts).toEqual([vats.slice(0, 2), vats.slice(2, 3), vats.slice(3)]);
});

test('slots come in whole lines of ten, three at least, and go on over the page', () => {
  const slots = (count: number) => toSlots(Array.from({ length: count }, (_, at) => ({ text: `${at}` })));
  expect([0, 25, 30, 31].map((count) => slots(count).length)).toEqual([30, 30, 30, 40]);
  const list: DocumentColumn[] = [{ dataIndex: 'rolls', titleType: 'array' }];
  // 68 values fill 7 lines: 5 go on the first page, and the other 2 leave just enough room for the
  // 3 lines of the second row. Texts count from 0, so the rest begins with '50'.
  const pages = toPages([{ rolls: slots(68) }, { rolls: slots(5) }], list, 5);
  expect(pages.map((rows) => rows.map(({ rolls }) => rolls.length))).toEqual([[50], [20, 30]]);
  expect(pages[1]![0]!.rolls[0].text).toBe('50');
});

const { album } = library as unknown as { album: string[] };
const { offered: sent } = sharing as unknown as { offered: string[] };
const uploads: string[] = [];

const screenMetrics = {
  frame: { x: 0, y: 0, width: 360, height: 640 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

async function openReport(rolls: number) {
  // Emptied in place, because the constants must stay the very arrays that the modules export.
  album.length = sent.length = uploads.length = 0;
  const sheet: TableSheet = {
    columns,
    dataSource: [{ name: 'T210', vats: [vat('26-1', 1, rolls)] }],
    heading: <Text>打卷报告</Text>,
    footer: `总计 ${rolls} 匹`,
  };
  await render(
    <SafeAreaProvider initialMetrics={screenMetrics}>
      <ReportActions
        name="YardDocument-"
        printHeight={1950}
        pages={(leastHeight) => pagesOf(sheet, leastHeight)}
        upload={async (uri) => {
          uploads.push(uri);
          return 'https://pictures.example/1.jpg';
        }}
      />
      <Notices />
    </SafeAreaProvider>,
  );
}

/** The page is as high as on a phone, which tests don't measure. */
const layOut = async (height: number) => {
  // The stage is `aria-hidden`, so queries pass it over unless told otherwise. While its height is
  // 0 no picture is taken: a page waits until this event comes.
  const sheet = await screen.findByTestId('sheet', { includeHiddenElements: true });
  await fireEvent(sheet, 'layout', { nativeEvent: { layout: { width: 1590, height } } });
};
const tap = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('a long report is saved page by page, with its head and titles on each and the total at the end, until it is stopped', async () => {
  await openReport(800);
  await tap('生成打印版');
  await screen.findByText('正在生成第 1 张，共 8 张');
  const drawn = (text: string) => screen.queryAllByText(text, { includeHiddenElements: true }).length;
  expect([drawn('打卷报告'), drawn('卷号'), drawn('总计 800 匹')]).toEqual([1, 1, 0]);
  await layOut(5000);
  // Page 2 is a new `Stage` without a height, so it can't be photographed before the stop button
  // is pressed. That leaves exactly one picture in the album.
  await screen.findByText('正在生成第 2 张，共 8 张');
  expect([drawn('打卷报告'), drawn('卷号'), drawn('T210')]).toEqual([1, 1, 1]);
  await tap('停止');
  await screen.findByText('已停止，前 1 张已保存');
  expect(album).toHaveLength(1);
  expect(screen.getByText('生成打印版')).toBeVisible();
});

test('a refused album is told, and the next try can save', async () => {
  await openReport(3);
  // Only the first request is refused; the spy passes the second on to the module's own function.
  // Both must ask with `true`, for write access only.
  const ask = jest
    .spyOn(library, 'requestPermissionsAsync')
    .mockResolvedValueOnce({ granted: false } as never);
  await tap('生成打印版');
  await layOut(1950);
  await screen.findByText('图片保存失败，请检查相册权限是否开启');
  await tap('生成打印版');
  await layOut(1950);
  await screen.findByText('打印版图片保存成功，请至相册查看');
  expect([album.length, ask.mock.calls]).toEqual([1, [[true], [true]]]);
});

test('a report is sent to a chat with its copy on the server, but not after the window was left', async () => {
  await openReport(3);
  await tap('生成分享版');
  await tap('好友');
  await screen.findByText('准备分享中…');
  await tap('关闭');
  await act(() => jest.advanceTimersByTimeAsync(300));
  expect(sent).toEqual([]);
  await tap('生成分享版');
  await tap('好友');
  await layOut(800);
  await waitFor(() => expect(sent).toHaveLength(1));
  // Both lists are held against `sent`, so one and the same file must have been uploaded, saved
  // and shared.
  expect([uploads, album]).toEqual([sent, sent]);
  await waitFor(() => expect(screen.queryByText('分享到：')).toBeNull());
});

test("whoever shares a picture that can't be fetched is told so", async () => {
  const picture = async () => undefined;
  await render(
    <SafeAreaProvider initialMetrics={screenMetrics}>
      <ReportActions
        name="YardDocument-"
        picture={picture}
        pages={() => ({ width: 0, pages: [() => <Text>码单</Text>] })}
        upload={async () => ''}
      />
      <Notices />
    </SafeAreaProvider>,
  );
  await tap('生成分享版');
  await tap('好友');
  await screen.findByText('图片下载失败，请检查网络后重试');
});
