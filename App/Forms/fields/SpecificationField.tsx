/*
 * Lets one choice be made from two paged lists, shown as tabs with pictures. The records of both
 * queries are brought into one shape, and the search text goes from the field to both sources. The
 * chosen option comes back through the onChange that the field hands to its child.
 */
import { PagedOptionList } from '@/Components/Lists/PagedOptionList';
import { ImageRadioItem } from '@/Components/Pickers/ImageRadioItem';
import { ImageSelectField } from '@/Components/Pickers/ImageSelectField';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { useData } from '@/Data/withData';
import { fetchAllColors, fetchFactoryPatternsSimple } from '@/Screens/Products/colorQueries';
import { getFactoryPatternName } from '@/Utilities/texts';
import type { Choice, Input } from '../defineForm';
import { pagedOptions } from '../queryOptions';

/** A colourway of a pattern, or a plain colour. */
export type Specification = Choice & { kind: 'pattern' | 'color' };

type Pictured = { id: string; images: readonly { url: string }[] };

/**
 * The kind travels with the id, since the id alone doesn't tell which list it came from; it also
 * decides which tab opens first.
 */
const optionOf = (kind: Specification['kind'], { id, images }: Pictured, label: string) => ({
  kind,
  value: id,
  label,
  images: images.map(({ url }) => url),
});

/** What makes a variant of a product: its colourway or its colour. Both are searched with the same text. */
export function SpecificationField({ value, ...input }: Input<Specification>) {
  const { colors, factoryPatternsSimple } = useData([fetchAllColors, fetchFactoryPatternsSimple], {});
  const patternSource = pagedOptions(
    factoryPatternsSimple,
    'factoryPatterns',
    (pattern) => optionOf('pattern', pattern, getFactoryPatternName(pattern)),
    'variantCode',
  );
  const colorSource = pagedOptions(
    colors,
    'colors',
    (color) => optionOf('color', color, color.code),
    'pyCodeCont',
  );
  // Both lists get the text whichever tab is in front, so they stay in step when the user swipes.
  // Cancelling passes undefined to both.
  const search = (text?: string) => {
    colorSource.onChangeText?.(text);
    patternSource.onChangeText?.(text);
  };
  return (
    <ImageSelectField<Specification & { images: readonly string[] }>
      {...input}
      value={value}
      onChangeText={search}
      onSubmit={search}
      onCancel={() => search()}
    >
      <SpecificationTabs initialId={value?.kind} patterns={patternSource} colors={colorSource} />
    </ImageSelectField>
  );
}

/**
 * Restates the options as what optionOf makes, because the bare ReturnType doesn't know which
 * mapping function was passed.
 */
type Source = Omit<ReturnType<typeof pagedOptions>, 'optionsData'> & {
  optionsData?: readonly ReturnType<typeof optionOf>[];
};

type TabsProps = {
  initialId?: Specification['kind'];
  patterns: Source;
  colors: Source;
  /** Given by the field around it. */
  onChange?: (option: ReturnType<typeof optionOf>) => void;
};

function SpecificationTabs({ initialId, patterns, colors, onChange }: TabsProps) {
  // The list component takes its options as data, so optionsData is split off and the rest of the
  // source is passed on unchanged.
  const list = ({ optionsData, ...source }: Source) => (
    <PagedOptionList
      {...source}
      data={optionsData}
      onChange={onChange}
      renderItem={(option) => <ImageRadioItem {...option} />}
    />
  );
  return (
    <SwipeTabs
      initialId={initialId}
      pages={[
        { id: 'pattern', title: '花号', page: list(patterns) },
        { id: 'color', title: '色号', page: list(colors) },
      ]}
    />
  );
}
