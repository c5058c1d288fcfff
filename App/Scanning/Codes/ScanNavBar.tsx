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
  link?: { title: string; onPress: () => unknown };
};

/** The header of a screen that scans: it turns red while the code gun is heard. */
export function ScanNavBar({ codes: { active }, title, detail, onDetail, link }: Props) {
  return (
    <NavBar
      title={detail ? `${active ? '码枪监听中' : title} - ${detail}` : active ? '码枪监听中...' : title}
      titleClick={onDetail}
      leftClick={goBack}
      rightElement={link && <TextButton {...link} color={active ? Colors.snow : undefined} />}
      {...(active && {
        headerStyle: { backgroundColor: Colors.fire },
        titleStyle: { color: Colors.snow },
        leftIconColor: Colors.snow,
      })}
    />
  );
}
