import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, Text, useWindowDimensions } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { navigate } from '@/Store/navigation';
import { events } from '@/Utilities/events';
import { getAllowedMenu } from '@/Utilities/menu';
import { startStyles } from './startStyles';

type Props = {
  splash: { image: { url: string }; routeType?: string | null; route?: string | null };
  staff: NonNullable<Parameters<typeof getAllowedMenu>[0]['viewer']>;
};

/** Lists that a splash may open although the work menu names them only per order type and production category. */
const lists = [
  { route: 'Productions', params: { defaultFilterValue: { flowType: 'outer' } } },
  { route: 'SampleProductions', params: { defaultFilterValue: { flowType: 'outer' } } },
  { route: 'SampleSelfProductions', params: { defaultFilterValue: { flowType: 'self' } } },
  { route: 'Order', params: undefined },
  { route: 'SampleOrder', params: undefined },
];

/** The company's picture, for three seconds; a tap on it may lead to a page or to a list. */
export function Splash({ splash, staff }: Props) {
  const { width, height } = useWindowDimensions();
  const [count, setCount] = useState(3);
  const over = useRef(false);

  const leave = (openTarget?: () => void) => {
    if (over.current) return;
    over.current = true;
    events.emit('startUp');
    // The target is to lie above the main tabs, which come first.
    if (openTarget) setTimeout(openTarget, 200);
  };

  useEffect(() => {
    const timer = setTimeout(() => {
      if (over.current) return;
      setCount(count - 1);
      if (count === 1) leave();
    }, 1000);
    return () => clearTimeout(timer);
  }, [count]);

  const openTarget = () => {
    if (splash.routeType === 'link') navigate('WebView', { url: splash.route });
    if (splash.routeType !== 'app') return;
    const menu = getAllowedMenu({ viewer: staff }).flatMap(({ data }) => data);
    const target = [...menu, ...lists].find(({ route }) => route === splash.route);
    if (target) navigate(target.route, target.params);
  };

  return (
    <>
      <Touchable
        label="启动画面"
        role="image"
        style={StyleSheet.absoluteFill}
        onPress={() => leave(staff.viewer ? openTarget : undefined)}
      >
        <Image
          source={{ uri: sized(splash.image.url, 3 * height, 3 * width) }}
          style={StyleSheet.absoluteFill}
          resizeMode="cover"
        />
      </Touchable>
      <Touchable label="跳过" style={startStyles.skipView} hitSlop={10} onPress={() => leave()}>
        <Text style={styles.skip}>{count > 0 ? `${count} 跳过` : '跳过'}</Text>
      </Touchable>
    </>
  );
}

/** Asks the picture store for a copy that fills the screen. */
const sized = (url: string, width: number, height: number) =>
  url && `${url}${url.includes('?') ? '&' : '?'}imageView2/4/w/${Math.trunc(width)}/h/${Math.trunc(height)}`;

const styles = StyleSheet.create({ skip: { color: 'white', fontSize: 14 } });
