import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { PixelRatio, StyleSheet, View } from 'react-native';
import { dropPicture, takePicture } from '@/Platform/viewPicture';
import { useNewest } from '@/Utilities/useNewest';
import { densityOf, LoadingPictures, OnPaper, type Pages } from './sheet';

/** Anything lower wipes out lines and letters. */
const LOWEST_QUALITY = 0.1;

type Frame = Parameters<typeof takePicture>[0];
type Shown = { at: number; of: number; width: number; page: ReactNode; ready: (frame?: Frame) => void };

/**
 * Photographs pages that nobody sees, one after another. Put `stage` on the screen: when the screen is left, no further
 * page is taken.
 */
export function usePageCamera() {
  const [shown, setShown] = useState<Shown>();
  const run = useRef<{ stopped?: boolean; wake?: () => void }>({});
  const [stop] = useState(() => () => {
    run.current.stopped = true;
    run.current.wake?.();
  });
  useEffect(() => stop, [stop]);

  /** Gives each picture to `take`, which drops it. Tells how many were taken: after `stop`, not all of them. */
  const photograph = async (
    { width, pages }: Pages,
    quality: number,
    take: (uri: string, at: number) => unknown,
  ): Promise<number> => {
    const own: typeof run.current = {};
    run.current = own;
    try {
      for (const [at, draw] of pages.entries()) {
        const frame = await new Promise<Frame | undefined>((ready) => {
          own.wake = () => ready(undefined);
          setShown({ at, of: pages.length, width, page: draw(), ready });
        });
        if (!frame || own.stopped) return at;
        const uri = await takePicture(frame, Math.max(LOWEST_QUALITY, quality));
        if (own.stopped) {
          dropPicture(uri);
          return at;
        }
        await take(uri, at);
      }
      return pages.length;
    } finally {
      setShown(undefined);
    }
  };

  return {
    photograph,
    stop,
    progress: shown && { at: shown.at, of: shown.of },
    stage: shown && <Stage key={shown.at} {...shown} />,
  };
}

/** Lays a page out in a frame that has as many of the screen's pixels as its picture is to get. */
function Stage({ width, page, ready }: Shown) {
  const frame = useRef<ComponentRef<typeof View>>(null);
  const [height, setHeight] = useState(0);
  const [loading, setLoading] = useState(0);
  const hand = useNewest(() => ready(frame));

  useEffect(() => {
    if (!height || loading) return;
    // What has just been laid out or loaded is drawn a moment later.
    const timer = setTimeout(hand, 200);
    return () => clearTimeout(timer);
  }, [height, loading]);

  const scale = densityOf(width, height || 1) / PixelRatio.get();
  return (
    <View aria-hidden style={styles.unseen}>
      <View
        ref={frame}
        collapsable={false}
        style={[styles.frame, { width: width * scale, height: height * scale }]}
      >
        <View
          testID="sheet"
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          style={[styles.page, { width, transform: [{ scale }] }]}
        >
          <OnPaper value={true}>
            <LoadingPictures value={(change) => setLoading((count) => count + change)}>
              {page}
            </LoadingPictures>
          </OnPaper>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', pointerEvents: 'none' },
  frame: { position: 'absolute', overflow: 'hidden', backgroundColor: 'white' },
  page: { position: 'absolute', transformOrigin: 'top left' },
});
