/*
 * Shows a colour code with its pictures and details, and below them one of three lists: products
 * in that colour, order items, or the factories' own codes. One index picks the title, the count
 * and the list, so these have to stay in the same order. Products and order items come page by
 * page from queries of their own, while the factory codes arrive with the colour. Menu entries
 * lead to forms; deleting a picture or a factory code happens on this page.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { SegmentedControl } from '@/Components/Tabs/SegmentedControl';
import { deleteAttachment } from '@/Data/recordQueries';
import { withData } from '@/Data/withData';
import { namedOption } from '@/Forms/recordOptions';
import { useVoid } from '@/Forms/records/useVoid';
import { useSubmit } from '@/Forms/useSubmit';
import { OrderItemRecordCard } from '@/Screens/Orders/OrderItemRecordCard';
import { fetchOrderItem } from '@/Screens/Orders/orderItemQueries';
import { opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { counted } from '@/Utilities/texts';
import { deleteFactoryColor, fetchColorById } from '../colorQueries';
import { VariantStockRow } from '../Variants/VariantStockRow';
import { fetchProductVariantsByColorId } from '../variantQueries';
import { FactoryColorRow } from './FactoryColorRow';

/** One colour code: what is dyed in it, who ordered it, and what factories call it. */
export const ColorDetail = withData(
  [fetchColorById, fetchOrderItem, fetchProductVariantsByColorId, deleteFactoryColor, deleteAttachment],
  function ColorDetail({ color: query, orderItems, productVariants, ...changes }) {
    // 0 is products, 1 order items, 2 factory codes; `titles`, `counts` and the three lists below
    // all rely on it.
    const [segmentIndex, setSegmentIndex] = useState(0);

    const { voids } = useVoid({
      question: { title: '提醒', message: '确认要删除该工厂色号吗', confirm: '确定' },
      by: changes.deleteFactoryColor,
    });
    // Has no form behind it: the id of the picture is handed straight to `submit`.
    const { submit: removePicture } = useSubmit({
      send: (id: string) => changes.deleteAttachment({ variables: { input: { id } } }),
      success: '删除成功',
      busy: '正在删除...',
      doubt: false,
    });

    const { color } = query;
    // Has to stay below all hooks, as React needs the same ones in the same order at each render,
    // with or without a colour.
    if (!color) return <MissingPage title="色号" query={query} />;

    const { id, code, images, factory, factoryColors } = color;
    const menu = [
      {
        label: '编辑',
        onPress: opens('CreateColor', () => ({
          colorId: id,
          colorCode: code,
          imageUrls: images,
          factoryId: factory ? namedOption(factory) : undefined,
        })),
      },
      { label: '新增工厂色号', onPress: opens('CreateFactoryColor', { colorId: id }) },
    ];
    // A missing factory or creator leaves its label with nothing behind it. The texts are also
    // used as React keys, and their labels keep them distinct.
    const details = [
      `工厂：${factory?.name ?? ''}`,
      `创建人：${color.creator?.name ?? ''}`,
      `创建时间：${formatDate(color.createdAt)}`,
    ];

    const variants = pagedRows(productVariants, 'productVariants');
    // Counts the rows loaded so far, so the last one moves on with each further page. Without data
    // this is -1, which no row's index equals.
    const lastVariant = (variants.data?.length ?? 0) - 1;
    // The first two are totals told by the server, not the number of rows loaded, and are
    // undefined as long as their query has no result. The third is simply the length of the list
    // that came with the colour.
    const counts = [
      productVariants.productVariants?.pageInfo.totalCount,
      orderItems.orderItems?.pageInfo.totalCount,
      factoryColors.length,
    ];
    const titles = ['关联产品', '下单记录', '工厂色号'].map((title, at) => counted(title, counts[at]));
    const heading = <Text style={styles.heading}>{titles[segmentIndex]}</Text>;
    // Neither a count of 0 nor an unknown one gets a heading above the list. The list of factory
    // codes uses `heading` itself and so keeps it even at 0.
    const headed = counts[segmentIndex] ? heading : null;

    // Only the chosen list is mounted, so changing the tab discards the one before along with its
    // scroll position.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title={code} rightElement={<PopoverMenu data={menu} />} />
        <View style={styles.head}>
          <ImageGallery
            border
            images={images.map(({ url }) => url)}
            photoWidth={81}
            onDelete={sends('updateColor', (index: number) => {
              // The gallery is given bare addresses and answers with a position. That finds the
              // right picture only because `images` is passed on in full and in its own order;
              // filtering or sorting it there would delete another one.
              const picture = images[index];
              // A position without a picture is ignored. Nothing here waits for the deletion,
              // hence `void`.
              if (picture) void removePicture(picture.id);
            })}
          />
          <View style={styles.details}>
            {details.map((detail) => (
              <Text key={detail} style={styles.detail}>
                {detail}
              </Text>
            ))}
          </View>
        </View>
        <SegmentedControl
          values={titles}
          selectedIndex={segmentIndex}
          onTabPress={setSegmentIndex}
          tabsContainerStyle={styles.segments}
          tabStyle={styles.segment}
          tabTextStyle={styles.segmentText}
        />
        {segmentIndex === 0 && (
          <PaginatedList
            {...variants}
            ListHeaderComponent={headed}
            renderItem={(variant, index) => (
              <VariantStockRow
                variant={variant}
                title={[variant.name, variant.title].filter(Boolean).join(' ')}
                named={
                  variant.color
                    ? ['色号：', variant.color.code]
                    : ['花号：', variant.factoryPattern?.variantCode]
                }
                isLast={index === lastVariant}
              />
            )}
          />
        )}
        {segmentIndex === 1 && (
          <PaginatedList
            {...pagedRows(orderItems, 'orderItems')}
            ListHeaderComponent={headed}
            renderItem={(item) => <OrderItemRecordCard item={item} />}
          />
        )}
        {segmentIndex === 2 && (
          <PaginatedList
            data={factoryColors}
            noRefresh
            ListHeaderComponent={heading}
            renderItem={(factoryColor) => (
              <FactoryColorRow data={factoryColor} onDelete={voids(factoryColor)} />
            )}
          />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: 15, padding: 15, backgroundColor: Colors.snow },
  details: { flex: 1, justifyContent: 'space-between' },
  detail: Texts.paragraph,
  segments: { height: 35, marginHorizontal: 0, backgroundColor: Colors.snow },
  segment: { paddingVertical: 0, borderColor: Colors.primary },
  segmentText: { fontSize: 13 },
  heading: { ...Texts.title, padding: 12 },
});
