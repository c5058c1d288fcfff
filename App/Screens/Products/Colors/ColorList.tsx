/*
 * Shows the colour codes two to a row, under a bar that filters them by code and by factory. The
 * bar, the tab "全部色号" and the rows are all driven by one narrowed list: filters go in through the
 * bar, the tab clears them, and the rows show what is left. The button in the bar opens the form
 * for a new colour.
 */
import { View } from 'react-native';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import { TextButton } from '@/Components/TextButton';
import type { ColorsQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { type ListFilters, pagedFactoryFilter, textFilter, useFilters } from '@/Forms/listFilters';
import { opens } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { Fonts } from '@/Theme/Themes';
import { fetchAllColors } from '../colorQueries';
import { ColorCard } from './ColorCard';

/**
 * Kept outside the component, so useFilters gets the same array on each render. The names are
 * variables of the colours query.
 */
const colorFilters: ListFilters<ColorsQueryVariables> = [
  textFilter('色号', 'pyCodeCont'),
  pagedFactoryFilter('factoryId'),
];

/** All colour codes of the company. */
export const ColorList = withData([fetchAllColors], function ColorList({ colors, navigation }) {
  // The bar, the tab's clear and the rows must come from this same call, or they would stop acting
  // on one list.
  const list = useNarrowedList(colors, 'colors', {});
  const filters = useFilters(colorFilters);
  return (
    <View style={orderListStyles.container}>
      <BackFilterHeader
        {...list.bar}
        filterHeaderConfig={filters}
        onLeftIconClick={navigation.goBack}
        rightElement={
          <TextButton title="创建色号" fontSize={Fonts.size.small} onPress={opens('CreateColor')} />
        }
      />
      <SegmentedButtons
        buttons={[{ id: 'all', title: '全部色号', isSelected: true, onClick: () => list.clear() }]}
      />
      <PaginatedList
        {...list.rows}
        loadsItself
        numColumns={2}
        renderItem={(color) => <ColorCard data={color} />}
      />
    </View>
  );
});
