import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { goBack } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import type { Codes } from './useCodes';

type Props = {
  codes: Pick<Codes, 'active'>;
  /** While no code gun is heard, such as behind the camera. */
  title: string;
  /** What codes do, or what the screen shows of them; stands behind either title. */
  detail?: string;
  onDetail?: () => void;
  /** A word to touch at the end. */
  link?: Link | false;
  /** A word in the place of the back arrow, while something is to be ended first. */
  end?: Link | false;
};

type Link = { title: string; onPress: () => unknown };

/** The header of a screen that scans: it turns red while the code gun is heard. */
export function ScanNavBar({ codes: { active }, title, detail, onDetail, link, end }: Props) {
  const color = active ? Colors.snow : undefined;
  return (
    <NavBar
      title={detail ? `${active ? '码枪监听中' : title} - ${detail}` : active ? '码枪监听中...' : title}
      titleClick={onDetail}
      leftElement={end ? <TextButton {...end} color={color} /> : undefined}
      leftClick={goBack}
      rightElement={link && <TextButton {...link} color={color} />}
      {...(active && {
        headerStyle: { backgroundColor: Colors.fire },
        titleStyle: { color: Colors.snow },
        leftIconColor: Colors.snow,
      })}
    />
  );
}
