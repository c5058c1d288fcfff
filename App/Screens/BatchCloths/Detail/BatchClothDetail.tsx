/*
 * Loads a roll and lays out a title bar, the details and a footer around it. The hook turns the
 * roll into menu entries for the title bar and one main action for the footer. Without a roll,
 * `MissingRecord` gets the query and takes the place of the details.
 */
import { View } from 'react-native';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { DetailActionButton } from '@/Components/Sheets/DetailActionButton';
import { isOn } from '@/Data/permits';
import { digitalProductionSetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { goBackToNews, paramsOf } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { findCloth } from '../queries';
import { BatchClothBar } from './BatchClothBar';
import { BatchClothDetailContent } from './BatchClothDetailContent';
import { useBatchClothActions } from './useBatchClothActions';

/** One roll: what it is, where it lies, what happened to it, and all that can be done with it. */
export const BatchClothDetail = withData(
  [digitalProductionSetting, findCloth],
  function BatchClothDetail({ findCloth: query, digitalProductionSetting, route }) {
    const { deleted } = paramsOf<'BatchClothDetail'>(route);
    const cloth = query.batchCloth;
    // Hooks must run on every render, so this one is called before a roll is known to exist and
    // has to accept an undefined `cloth`.
    const actions = useBatchClothActions({
      cloth,
      isDigital: isOn(digitalProductionSetting),
      routeKey: route.key,
    });

    const name = cloth?.code ? `No.${cloth.code}` : '布匹详情页';
    // A voided roll can still be read, but it gets neither the menu nor the footer.
    const canAct = !!cloth && !deleted;
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title={deleted ? `[已删除] ${cloth ? name : ''}` : name}
          leftClick={goBackToNews}
          rightElement={canAct && <DetailActionButton data={actions.entries} />}
        />
        {cloth ? <BatchClothDetailContent batchCloth={cloth} /> : <MissingRecord query={query} />}
        {canAct && <BatchClothBar cloth={cloth} main={actions.main} />}
      </View>
    );
  },
);
