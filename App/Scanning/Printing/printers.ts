/*
 * Wraps two kinds of printer as Targets for the queue, which calls `print` once for each label.
 * The nearby one fetches the style and the picture, hands them to the phone's print module through
 * a temporary file, and waits for the result. The LAN one posts a ready body and tells a refusal,
 * an unreachable device and a missing reply apart.
 */
import { postRequest, TimedOut } from '@/Data/connection/http';
import { NativeBlePrint } from '@/Platform/NativeBlePrint';
import { createPictureFile } from '@/Platform/pictureFile';
import { isAndroid } from '@/Platform/platform';
import { fetchLabelImage, fetchLabelStyle, type Labelled } from './labelService';
import type { Target } from './queue';

export type Label = { kind: Labelled; id: string; styleId: string; copies: number };

const scale = isAndroid ? 1.25 : 1.2;

/** The connected Bluetooth printer, or the one that is built into the phone. */
export const nearbyPrinter: Target<Label> = {
  device: 'nearby',
  async print({ kind, id, styleId, copies }) {
    const style = await fetchLabelStyle(styleId);
    const [width, height] = style.rotation === 90 ? [style.height, style.width] : [style.width, style.height];
    // On Android the picture is fetched smaller by the same `scale` that printImage gets: 600 by
    // 400 is fetched as 480 by 320.
    const dots = isAndroid ? { width: width / scale, height: height / scale } : { width, height };
    const picture = await createPictureFile(await fetchLabelImage(kind, id, styleId, dots));
    const inner = isAndroid
      ? ([style.width / 10 - 1, style.height / 10 - 1] as const)
      : ([style.width, style.height - 15] as const);
    try {
      await NativeBlePrint.printImage(
        style.offset_x ?? 0,
        style.offset_y ?? 0,
        width,
        height,
        picture.path,
        scale,
        ...inner,
        String(copies),
      );
    } finally {
      picture.delete();
    }
  },
};

const privateAddress = /^(10\.\d{1,3}|172\.(1[6-9]|2\d|3[01])|192\.168)(\.\d{1,3}){2}$/;

/** A printer in the company's own network. It takes labels faster than it prints them. */
export function lanPrinter(address: string): Target<object> {
  // The requests go out unencrypted.
  if (!privateAddress.test(address)) throw new Error('打印设备不在局域网内，请重新连接打印设备');
  return {
    device: address,
    apart: 300,
    async print(body) {
      try {
        await postRequest(`http://${address}:25162`, body);
      } catch (reply) {
        // The post may have arrived all the same. Unlike an error, this doesn't make the queue
        // drop the job's other labels.
        if (reply instanceof TimedOut) return 'unsure';
        const { success, message } = reply as { success?: boolean; message?: string };
        if (success === undefined) throw new Error('连不上打印设备，请检查是否已开机并在同一网络');
        throw new Error(message || '打印设备拒绝了打印请求');
      }
    },
  };
}
