/*
 * Loads one package, shows its rolls grouped by variant and, if the route allows editing, offers
 * to renumber it, unpack it or print its labels again. Without a loaded record the list gives way
 * to a notice and the actions disappear. Unpacking asks first and then leaves the screen, while
 * printing happens in a dialog over it.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { BatchClothListItem } from '@/Components/Rolls/BatchClothListItem';
import { TileGrid } from '@/Components/Rolls/RollTile';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { PrintBatchClothModal } from '@/Scanning/Printing/PrintBatchClothModal';
import { unpackBatchCloths } from '@/Screens/BatchCloths/changeQueries';
import { packageDetail } from '@/Screens/BatchCloths/queries';
import { opens, paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Texts } from '@/Theme/Themes';
import { getTextWithPrefix } from '@/Utilities/texts';

/** The rolls that are packed together, by variant. */
export const PackageDetail = withData(
  [packageDetail, unpackBatchCloths],
  function PackageDetail({ packageDetail: query, unpackBatchCloths, route }) {
    // Editing has to be asked for: a caller that passes just the id gets a page to look at. The
    // package history passes true.
    const { id, canEdit = false } = paramsOf<'PackageDetail'>(route);
    // Set by the dialog through printState and shown as the busy state of the footer button. It is
    // separate from the visibility, so closing the dialog doesn't reset it.
    const [printing, setPrinting] = useState(false);
    const [printVisible, setPrintVisible] = useState(false);
    const closePrinting = () => setPrintVisible(false);
    // May be empty, in which case the title shows no number and the footer is left out.
    const pack = query.packageDetail;

    const { submit: unpack, submitting } = useSubmit({
      check: () => ({ title: '确定', message: '您确定要拆包吗？' }),
      send: () =>
        unpackBatchCloths({
          variables: { input: { id } },
          // Settles a lost answer by loading the package again. Any status but packed counts as
          // done, and so does a package that is no longer found, because undefined differs from
          // 'packed' as well.
          find: async () => (await query.ask()).packageDetail?.status !== 'packed',
        }),
      success: '拆包成功',
      leave: route.key,
    });
    // The current number goes along, since the edit screen fills its field with it and recognises
    // an unchanged number by it. It is taken anew on each render, so a second edit starts from the
    // changed number.
    const renumber = opens('EditPackageNumber', {
      id,
      packageNumber: pack?.number,
    });

    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title={`包号: ${pack?.number ?? ''}`}
          rightElement={canEdit && !!pack && <TextButton title="编辑" onPress={renumber} />}
        />
        {pack ? (
          <ScrollView contentContainerStyle={styles.list}>
            {pack.batchClothsGroupedBySku.map(({ productVariant: variant, batchCloths }) => (
              <View key={variant.id}>
                <Text style={styles.variant}>
                  {variant.name}
                  {getTextWithPrefix(variant.title)}
                  {'  '}
                  {variant.variantCode}
                </Text>
                <TileGrid perRow={4}>
                  {batchCloths.map((roll) => (
                    <BatchClothListItem key={roll.id} item={roll} needDyeVat />
                  ))}
                </TileGrid>
              </View>
            ))}
          </ScrollView>
        ) : (
          <MissingRecord query={query} />
        )}
        {canEdit && !!pack && (
          <ScreenFooter>
            <Button title="拆包" busy={submitting} onPress={sends('unpackBatchCloths', () => unpack())} />
            <Button
              title="补打不干胶"
              look="ghost"
              busyTitle="补打中…"
              busy={printing}
              onPress={() => setPrintVisible(true)}
            />
          </ScreenFooter>
        )}
        <PrintBatchClothModal
          package={pack}
          visible={printVisible}
          onSubmit={closePrinting}
          onClose={closePrinting}
          printState={setPrinting}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  list: { paddingHorizontal: 7, paddingBottom: 20 },
  variant: { ...Texts.body, marginTop: 14, marginHorizontal: 5 },
});
