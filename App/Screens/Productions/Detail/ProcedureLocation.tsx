import { View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import { inDegrees } from '@/Components/Map/mercator';
import { TileMap } from '@/Components/Map/TileMap';
import { NavBar } from '@/Components/NavBar';
import { unknown } from '@/Forms/stockLine/stockTexts';
import { MAP_URL } from '@/Platform/settings';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';

export type PlaceOfStep = { longitude?: number | null; latitude?: number | null };

const title = '当前工序位置';

/** Where a step of work was completed; in degrees for an app without a map. */
export function ProcedureLocation({ route }: Screen) {
  const { longitude, latitude } = paramsOf<'ProcedureLocation'>(route);
  // Twice 0 stands for a place that nobody told, too: it lies in the ocean.
  const place = longitude || latitude ? { longitude: longitude ?? 0, latitude: latitude ?? 0 } : undefined;
  return (
    <View style={FormScreenStyles.container}>
      <NavBar title="工序位置" />
      {place && MAP_URL ? (
        <TileMap address={MAP_URL} centre={place} markers={[{ id: title, title, ...place }]} />
      ) : (
        <Card style={{ margin: 10 }}>
          <InfoRows rows={[[title, place ? inDegrees(place) : unknown, 'vertical']]} />
        </Card>
      )}
    </View>
  );
}
