/*
 * Lists patterns under a filter bar, a menu and a button that shows the totals. The bar, the photo
 * search and the button all write to the one state of useNarrowedList, from which the variables of
 * the query are made. A newly chosen filter drops the photo, while a new photo takes over just
 * hasImages from what was set before.
 */
import { View } from 'react-native';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import type { PatternsQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { type ListFilters, tagFilter, textFilter, useFilters } from '@/Forms/listFilters';
import { opens } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { patternFilters } from '@/Utilities/optionConstants';
import { fetchAllPatterns } from '../colorQueries';
import { fetchAllPatternTags } from '../queries';
import { usePhotoSearch } from '../usePhotoSearch';
import { PatternCard } from './PatternCard';

/**
 * An entry fills one variable of the query or, like the range of dates, two.
 */
const listFilters: ListFilters<PatternsQueryVariables> = [
  textFilter('模糊查询', 'pyNameOrNumberCont'),
  tagFilter(fetchAllPatternTags, 'tagIds'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  {
    dropDownTitle: '图片信息',
    inputType: 'dropdown',
    filterValue: 'hasImages',
    optionsData: patternFilters,
  },
];

/** A photo to search by. What was said about pictures before stays in force beside it. */
type Photo = { image?: string; hasImages?: boolean | null };
/**
 * Both keys are written out as undefined so that merging this object into a state overwrites an
 * earlier photo. An empty object would leave it standing.
 */
const noPhoto: Photo = { image: undefined, hasImages: undefined };

/** All patterns of the company, which are also found by a photo. */
export const PatternList = withData([fetchAllPatterns], function PatternList({ patterns, navigation }) {
  // Without a photo only the flag is set, to false: spreading an undefined or empty image adds no
  // keys. With one, the flag is true and image and hasImages go along.
  const list = useNarrowedList(patterns, 'patterns', noPhoto, ({ image, hasImages }) => ({
    filterFactoryPatternsByImage: !!image,
    ...(image && { image, hasImages }),
  }));
  const filters = useFilters(listFilters);

  // The first argument is true only while a query with a photo is loading, not when an ordinary
  // filter is.
  const searchByPhoto = usePhotoSearch(!!list.state.image && patterns.loading, (image) => {
    // The filters are spread last, so their hasImages wins. If they have no such key, the value
    // kept with an earlier photo is carried on to the next.
    const { hasImages } = { ...list.state, ...list.state.filters } as Photo;
    list.clear({ image, hasImages });
  });

  // Until there is a result, both totals show as 0.
  const { count = 0, patternColorsCount = 0 } = patterns.patterns ?? {};
  return (
    <View style={orderListStyles.container}>
      <BackFilterHeader
        {...list.bar}
        onChange={(chosen: FilterVariables) => list.narrow({ ...noPhoto, filters: chosen })}
        clearFilter={() => list.clear(noPhoto)}
        filterHeaderConfig={filters}
        onLeftIconClick={navigation.goBack}
        rightElement={
          <PopoverMenu
            data={[
              { label: '以图搜图', onPress: searchByPhoto },
              { label: '创建花型', onPress: opens('CreatePattern') },
            ]}
          />
        }
      />
      <SegmentedButtons
        buttons={[
          {
            id: 'all',
            title: `花型 ( ${count} ) 花色 ( ${patternColorsCount} )`,
            isSelected: true,
            // The button is selected from the start, yet a press has an effect: it is the way back
            // to the whole list.
            onClick: () => list.clear(noPhoto),
          },
        ]}
      />
      <PaginatedList {...list.rows} renderItem={(pattern) => <PatternCard data={pattern} />} />
    </View>
  );
});
