/*
 * Leads the user through download, permission and installation with a single button, whose text
 * and action follow `status`. A press starts the step that is due, and `DownLoad` answers with
 * numbers that the listener turns into the next status. Off Android, the button just opens the
 * address and the status stays `normal`. A failure also goes back to `normal`, so `failed` is kept
 * apart to change the title.
 */
import { useEffect, useState } from 'react';
import { Linking, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Modal } from '@/Components/Modal';
import { UpgradePicture } from '@/Images/UpgradePicture';
import { AppInstallPermission, DownLoad, DownLoadFailed } from '@/Platform/DownLoad';
import { displayName } from '@/Platform/displayName';
import { isAndroid } from '@/Platform/platform';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { useComingBack } from '@/Utilities/useComingBack';
import type { Upgrade } from './findUpgrade';

type Status = 'normal' | 'downloading' | 'downloaded' | 'permission';

/**
 * The empty title is never seen, as the progress bar takes the button's place during a download.
 */
const buttons = { normal: '立即更新', downloading: '', downloaded: '立即安装', permission: '前去开启' };

/** Asks for a newer installer, and can't be closed: the old app may no longer understand the server. */
export function UpgradeDialog({ version, url }: Upgrade) {
  const [status, setStatus] = useState<Status>('normal');
  const [failed, setFailed] = useState(false);
  const [progress, setProgress] = useState(0);

  // What `addListener` returns becomes the effect's cleanup. The listener uses nothing but
  // setters, so it can stay the same for the whole life of the dialog.
  useEffect(
    () =>
      DownLoad.addListener((event) => {
        // One number carries both progress and outcome: 40 fills 40% of the bar, and from 100 on
        // the download is finished. 0 moves nothing.
        if (event > 0 && event < 100) setProgress(event);
        if (event >= 100) setStatus('downloaded');
        if (event === AppInstallPermission) setStatus('permission');
        if (event === DownLoadFailed) {
          setFailed(true);
          setStatus('normal');
        }
      }),
    [],
  );

  // The permission is given outside the app, so it is checked again when the user comes back. If
  // it is still refused, the button goes on leading to the settings.
  useComingBack(() => {
    if (status !== 'permission') return;
    DownLoad.checkUnknowInstall((permitted) => permitted && setStatus('downloaded'));
  });

  const press = () => {
    if (!isAndroid) return Linking.openURL(url);
    if (status === 'downloaded') return DownLoad.installApk();
    if (status === 'permission') return DownLoad.openUnknowInstall();
    // Clears what a failed attempt left behind; otherwise the bar would begin where that one
    // stopped. The status is set before the download is asked for, so that `downloading` can't
    // overwrite an outcome reported at once.
    setFailed(false);
    setProgress(0);
    setStatus('downloading');
    DownLoad.downLoadAPK(url);
  };

  // An empty text lets the announcement of the version show instead.
  const titles = {
    normal: failed ? '下载失败，请检查网络后重试' : '',
    downloading: '',
    downloaded: '下载完毕',
    permission: `${displayName}需要您开启安装应用权限`,
  };

  return (
    <Modal>
      <View style={styles.dim}>
        <View role="dialog" aria-label="更新提示" style={styles.card}>
          <UpgradePicture />
          <Text role="heading" style={styles.heading}>
            更新提示
          </Text>
          <Text style={styles.title}>{titles[status] || `${displayName} v${version} 现已发布`}</Text>
          {status === 'downloading' ? (
            <View
              accessible
              role="progressbar"
              aria-label="下载进度"
              aria-valuenow={progress}
              style={styles.bar}
            >
              <View style={[styles.done, { width: `${progress}%` }]} />
            </View>
          ) : (
            <Button title={buttons[status]} onPress={press} style={styles.button} />
          )}
        </View>
      </View>
    </Modal>
  );
}

/**
 * The bar and the button take the same height, so the card keeps its size when one replaces the
 * other: 37 + 1 + 37 and 20 + 35 + 20 are both 75.
 */
const styles = StyleSheet.create({
  dim: {
    flex: 1,
    justifyContent: 'center',
    paddingHorizontal: 45,
    backgroundColor: Shades.dimmed,
  },
  card: {
    alignItems: 'center',
    paddingVertical: 24,
    borderRadius: 12,
    backgroundColor: Colors.snow,
  },
  heading: { ...Texts.heading, marginTop: 16 },
  title: { marginTop: 8, fontSize: 13, color: Colors.description },
  bar: { width: 240, height: 1, marginVertical: 37, backgroundColor: Colors.border },
  done: { height: 1, backgroundColor: Colors.primary },
  button: { width: 115, minHeight: 35, height: 35, marginTop: 20, marginBottom: 20, borderRadius: 18 },
});
