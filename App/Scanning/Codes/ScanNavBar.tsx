import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { goBackToNews } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import { Colors } from '@/Theme/Themes';
import type { Codes } from './useCodes';

type Props = {
  codes: Pick<Codes, 'active'>;
  /** Shown while no code gun is heard, such as behind the camera. */
  title: string;
  /** What codes do, or what the screen shows of them; stands behind either title. */
  detail?: string;
  /** Keeps the title while the code gun is heard. */
  steady?: boolean;
  onDetail?: () => void;
  /** A word to touch at the end. */
  link?: Link | false;
  /** A word in the place of the back arrow, while something is to be ended first. */
  end?: Link | false;
};

type Link = { title: string; onPress: Press };

/** The header of a screen that scans: it turns red while the code gun is heard. */
export function ScanNavBar(props: Props) {
  const { codes, title, detail, steady, onDetail, link, end } = props;
  const { active } = codes;
  const color = active ? Colors.snow : undefined;
  const isHeard = active && !steady;
  return (
    <NavBar
      title={detail ? `${isHeard ? '码枪监听中' : title} - ${detail}` : isHeard ? '码枪监听中...' : title}
      titleClick={onDetail}
      leftElement={end ? <TextButton {...end} color={color} /> : undefined}
      leftClick={goBackToNews}
      rightElement={link && <TextButton {...link} color={color} />}
      {...(active && {
        headerStyle: { backgroundColor: Colors.fire },
        titleStyle: { color: Colors.snow },
        leftIconColor: Colors.snow,
      })}
    />
  );
}
