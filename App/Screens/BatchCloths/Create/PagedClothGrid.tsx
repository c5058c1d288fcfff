import { type ReactElement, useState } from 'react';
import { View } from 'react-native';
import { PageButtons } from '@/Components/Lists/PageButtons';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { fill } from '@/Theme/fill';

type Props<Item> = {
  result: readonly Item[];
  numColumns?: number;
  /** `index` is the place in the whole `result`. */
  renderItem: (item: Item, index: number) => ReactElement | null;
};

const perPage = 30;
/** So many more are drawn each time the list is scrolled to its end. */
const perStep = 10;

/** Items side by side, in pages to turn. */
export function PagedClothGrid<Item extends { id: string }>(props: Props<Item>) {
  const { result, numColumns = 5, renderItem } = props;
  const totalPage = Math.max(1, Math.ceil(result.length / perPage));
  const [turned, turnTo] = useState(1);
  const [listCurrentPage, setListPage] = useState(1);
  const currentPage = Math.min(turned, totalPage);

  const start = (currentPage - 1) * perPage;
  const page = result.slice(start, start + perPage);
  return (
    <View style={fill}>
      <PaginatedList<Item>
        data={page.slice(0, perStep * listCurrentPage)}
        numColumns={numColumns}
        currentPage={listCurrentPage}
        totalPage={Math.ceil(page.length / perStep)}
        onFetch={async (next) => setListPage(next)}
        noRefresh
        endSpace={8}
        renderItem={(item, index) => renderItem(item, start + index)}
      />
      <PageButtons page={currentPage} pages={totalPage} onTurn={turnTo} />
    </View>
  );
}
