/*
 * Holds the path data of five tab pictures and draws one of them in one of two styles. The tab's
 * name picks the entry, and the selected flag decides whether its outline is stroked in grey or
 * its other three parts are painted in colour.
 */
import { Path, Svg } from 'react-native-svg';
import { inks } from './inks';

/** Drawn with a grey pen while another tab is open; selected, in blue with light parts and white lines. */
type Drawing = { outline: string; main: string; light: string; white: string };

const tabs = {
  DashboardTab: {
    outline: 'M5 16h4.5v9H5zM12.75 10h4.5v15h-4.5zM20.5 5H25v20h-4.5z',
    main: 'M12 9.5a1.5 1.5 0 0 1 1.5-1.5h3A1.5 1.5 0 0 1 18 9.5V26h-6z',
    light:
      'M4 17a1.5 1.5 0 0 1 1.5-1.5h3A1.5 1.5 0 0 1 10 17v9H4zM20 5.5A1.5 1.5 0 0 1 21.5 4h3A1.5 1.5 0 0 1 26 5.5V26h-6z',
    white: '',
  },
  Customer: {
    outline:
      'M9 4.5h13a2 2 0 0 1 2 2v17a2 2 0 0 1-2 2H9a2 2 0 0 1-2-2v-17a2 2 0 0 1 2-2zM4.5 10H8M4.5 15H8M4.5 20H8M15.5 14.5a2.8 2.8 0 1 0 0-5.6 2.8 2.8 0 0 0 0 5.6zM10.8 20.5c.5-2.3 2.3-3.5 4.7-3.5s4.2 1.2 4.7 3.5',
    main: 'M9 3.5h13.5A2.5 2.5 0 0 1 25 6v18a2.5 2.5 0 0 1-2.5 2.5H9A2.5 2.5 0 0 1 6.5 24V6A2.5 2.5 0 0 1 9 3.5z',
    light: 'M4 9h5v2H4zM4 14h5v2H4zM4 19h5v2H4z',
    white: 'M16 14a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5zM11.7 20.3c.5-2 2.1-3 4.3-3s3.8 1 4.3 3',
  },
  Work: {
    outline:
      'M8 5h14.5M8 5c-2 0-3.3 2-3.3 4.7s1.3 4.8 3.3 4.8h14.5M22.5 14.5c1.7 0 2.8-2.1 2.8-4.8S24.2 5 22.5 5s-2.8 2-2.8 4.7 1.1 4.8 2.8 4.8zM5.5 13v10.5a2 2 0 0 0 2 2h11a2 2 0 0 0 2-2V14.5M5.5 21h15',
    main: 'M8 4h14.5c-1.9 0-3 2.4-3 5.5s1.1 5.5 3 5.5H8c-2.3 0-4-2.4-4-5.5S5.7 4 8 4zM22.5 7.2c.7 0 1.2 1 1.2 2.3s-.5 2.3-1.2 2.3-1.2-1-1.2-2.3.5-2.3 1.2-2.3z',
    light:
      'M22.5 4c1.9 0 3.3 2.4 3.3 5.5s-1.4 5.5-3.3 5.5-3.3-2.4-3.3-5.5S20.6 4 22.5 4zM4.5 14.5c1 1 2.2 1.5 3.5 1.5h13v8a2 2 0 0 1-2 2H6.5a2 2 0 0 1-2-2z',
    white: '',
  },
  TodoList: {
    outline:
      'M11 6H8a2 2 0 0 0-2 2v15.5a2 2 0 0 0 2 2h14a2 2 0 0 0 2-2V8a2 2 0 0 0-2-2h-3M12.5 4h5A1.5 1.5 0 0 1 19 5.5v1A1.5 1.5 0 0 1 17.5 8h-5A1.5 1.5 0 0 1 11 6.5v-1A1.5 1.5 0 0 1 12.5 4zM10.5 16l3.3 3.3 6-6.5',
    main: 'M7.5 5.5h15A2.5 2.5 0 0 1 25 8v16a2.5 2.5 0 0 1-2.5 2.5h-15A2.5 2.5 0 0 1 5 24V8a2.5 2.5 0 0 1 2.5-2.5z',
    light:
      'M12 3h6a1.5 1.5 0 0 1 1.5 1.5V7A1.5 1.5 0 0 1 18 8.5h-6A1.5 1.5 0 0 1 10.5 7V4.5A1.5 1.5 0 0 1 12 3z',
    white: 'M10.5 16.5l3.3 3.3 6-6.5',
  },
  Setting: {
    outline: 'M15 14a4.7 4.7 0 1 0 0-9.4 4.7 4.7 0 0 0 0 9.4zM5.5 25.5c.6-5 4.3-8 9.5-8s8.9 3 9.5 8z',
    main: 'M15 14.5a5.5 5.5 0 1 0 0-11 5.5 5.5 0 0 0 0 11z',
    light: 'M4.5 26.5C5 20.5 9 16.5 15 16.5s10 4 10.5 10z',
    white: '',
  },
} satisfies Record<string, Drawing>;

/**
 * Follows the table, so a new entry there is accepted as a name at once.
 */
export type TabPictureName = keyof typeof tabs;

type Props = { name: TabPictureName; selected: boolean };

/** The picture of a main tab, 30 × 30. */
export function TabPicture({ name, selected }: Props) {
  const { outline, main, light, white }: Drawing = tabs[name];
  // Without a fill of none, the open lines would be filled with black. The colour is left out,
  // since grey and white strokes share this pen.
  const pen = { fill: 'none', strokeWidth: 1.8, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  // The order light, main, white matters: the white lines would vanish under the blue if drawn
  // earlier.
  return (
    <Svg width={30} height={30} viewBox="0 0 30 30" aria-hidden>
      {selected ? (
        <>
          <Path d={light} fill="#8CC3FF" />
          <Path d={main} fill={inks.blue} />
          <Path d={white} stroke="white" {...pen} />
        </>
      ) : (
        <Path d={outline} stroke="#8792A6" {...pen} />
      )}
    </Svg>
  );
}
