import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { LostAnswer } from '@/Data/RequestError';
import { albumName, saveToAlbum } from '@/Platform/album';
import { crashReports } from '@/Platform/crashReports';
import { PermissionRefused } from '@/Platform/PermissionRefused';
import { dropPicture } from '@/Platform/viewPicture';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { dialog } from '@/Utilities/dialog';
import { getErrorMessage } from '@/Utilities/errors';
import { viewShortQuantity } from '@/Utilities/optionConstants';
import { Toast } from '@/Utilities/Toast';
import { Button } from '../Button';
import { qiniuSuffix, scaledTo } from '../Pictures/qiniuSuffix';
import { type ShareContent, ShareModal } from './ShareModal';
import type { Pages } from './sheet';
import { usePageCamera } from './usePageCamera';

type ReportActionsProps = {
  /** The report as it is now, at least so high when it is printed. */
  pages: (leastHeight?: number) => Pages;
  /** How high the print version is at least. */
  printHeight?: number;
  /** A picture that was made elsewhere takes the place of the pages. Nothing, when it can't be had. */
  picture?: () => Promise<string | undefined>;
  /** Begins the names of the pictures. */
  name: string;
  /** Keeps a shared picture on the server, and gives its address there. */
  upload: (uri: string, name: string) => Promise<string>;
  /** Asks the server for another quality of the shared picture, such as "imageView2/0/q/60". */
  imageParameter?: string;
  titles?: readonly [print: string, share: string];
  /**
   * Brings the record that the report tells. As long as it is only remembered, the report is neither saved nor sent.
   */
  query?: { loading: boolean; isOld?: boolean; error?: Error; refetch: () => unknown };
};

/** The foot of a report, as of every `DocumentFrame`: saves it as pictures, or sends it to a chat. */
export function ReportActions(props: ReportActionsProps) {
  const { pages, printHeight, picture, name, upload, imageParameter, query } = props;
  const [printTitle, shareTitle] = props.titles ?? ['生成打印版', '生成分享版'];
  const { bottom } = useSafeAreaInsets();
  const { photograph, stop, progress, stage } = usePageCamera();
  const [sharing, setSharing] = useState(false);
  const newName = () => `${name}${formatDate(new Date(), 'YYYY-MM-DD HH:mm:ss')}`;

  const take: typeof photograph = async (report, quality, each) => {
    if (!picture) return photograph(report, quality, each);
    const ready = await picture();
    if (ready) await each(ready, 0);
    return ready ? 1 : 0;
  };

  const save = async (report: Pages) => {
    const named = newName();
    const numbered = (at: number) => (report.pages.length > 1 ? `${named} ${at + 1}` : named);
    try {
      const count = await take(report, viewShortQuantity, async (uri, at) => {
        try {
          await saveToAlbum(uri, numbered(at));
        } finally {
          dropPicture(uri);
        }
      });
      if (count === report.pages.length) Toast.success(`打印版图片保存成功，请至${albumName}查看`);
      else if (!picture) Toast.short(count ? `已停止，前 ${count} 张已保存` : '已停止');
    } catch (error) {
      if (!(error instanceof PermissionRefused)) crashReports.report(error);
      Toast.fail('图片保存失败，请检查相册权限是否开启');
    }
  };

  const share = async () => {
    const count = pages().pages.length;
    if (count === 1) return setSharing(true);
    const sure = await dialog.confirm({
      title: '报告较长',
      message: `这份报告共 ${count} 张图片，一次只能分享 1 张。请先全部保存，再到${albumName}中选择分享。`,
      confirm: '全部保存',
    });
    if (sure) await save(pages());
  };

  /** The picture that a chat app may still be reading. */
  const shared = useRef<string>(undefined);
  const dropShared = () => shared.current && dropPicture(shared.current);
  useEffect(() => () => void dropShared(), []);

  const getShareContent = async (): Promise<ShareContent | undefined> => {
    let content: ShareContent | undefined;
    try {
      const count = await take(pages(), viewShortQuantity, async (file) => {
        dropShared();
        shared.current = file;
        const named = newName();
        if (!picture) await saveToAlbum(file, named);
        const url = await upload(file, named);
        content = {
          type: 'imageUrl',
          title: '梭澜',
          description: '梭澜分享',
          imageUrl: imageParameter ? qiniuSuffix(url, imageParameter) : url,
          thumbImage: qiniuSuffix(url, scaledTo(200), picture ? '|' : undefined),
          file,
        };
      });
      if (picture && !count) Toast.fail('图片下载失败，请检查网络后重试');
    } catch (error) {
      // A picture that the server may have kept all the same does no harm.
      Toast.fail(error instanceof LostAnswer ? '分享失败，请检查网络后重试' : getErrorMessage(error));
    }
    return content;
  };

  return (
    <View style={[styles.foot, { paddingBottom: bottom }]}>
      {stage}
      {progress && !sharing ? (
        <>
          <Text aria-live="polite" style={styles.progress}>
            {progress.of > 1 ? `正在生成第 ${progress.at + 1} 张，共 ${progress.of} 张` : '正在生成图片...'}
          </Text>
          <Button title="停止" look="ghost" onPress={stop} style={styles.stop} />
        </>
      ) : query?.loading || query?.isOld ? (
        <>
          <Text aria-live="polite" style={styles.progress}>
            {query.error ? `内容未能更新：${getErrorMessage(query.error)}` : '正在更新内容，请稍候...'}
          </Text>
          {!!query.error && (
            <Button title="重试" look="ghost" onPress={async () => query.refetch()} style={styles.stop} />
          )}
        </>
      ) : (
        <>
          <Button
            title={printTitle}
            look="ghost"
            onPress={() => {
              const saved = save(pages(printHeight));
              // Pages show how far they are in the place of the buttons.
              return picture && saved;
            }}
            foot
            style={styles.button}
          />
          <Button title={shareTitle} onPress={() => void share()} foot style={styles.button} />
        </>
      )}
      <ShareModal
        visible={sharing}
        shareContent={getShareContent}
        onClose={() => {
          stop();
          setSharing(false);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  foot: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.snow,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  button: { flex: 1 },
  progress: { ...Texts.body, flex: 1, paddingHorizontal: 15 },
  stop: { marginRight: 8 },
});
