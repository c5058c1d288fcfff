/*
 * Provides two screens around the same raw cloth body: the ordinary detail page, with an edit
 * menu, and the page on which a new cloth is approved. Both fetch the product variant and hand it
 * to the body together with its query. They differ in the frame, and in what happens when there is
 * no variant: the first shows a missing record, the second leaves its content empty.
 */
import { View } from 'react-native';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { withData } from '@/Data/withData';
import { ApprovalScreen } from '@/Forms/records/ApprovalScreen';
import { opens } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { fetchRawClothProduct } from '../queries';
import { RawClothBody } from './RawClothBody';

/** One raw cloth, with what became of it. */
export const RawClothDetail = withData(
  [fetchRawClothProduct],
  function RawClothDetail({ productVariant: query }) {
    const variant = query.productVariant;
    // Holds the cloth itself when it may be edited, and a falsy value otherwise. The variant must
    // be of category raw and the cloth must not be built in; a variant without a raw cloth also
    // ends up falsy. The menu hangs on this value and passes it on to the edit form.
    const cloth = variant?.variantCategory === 'raw' && !variant.rawCloth?.builtIn && variant.rawCloth;
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="坯布详情"
          rightElement={
            cloth && (
              <PopoverMenu
                data={[
                  {
                    label: '编辑产品',
                    onPress: opens(
                      'CreateRawClothProductVariant',
                      { rawCloth: cloth },
                      { change: 'updateRawCloth' },
                    ),
                  },
                ]}
              />
            )
          }
        />
        {variant ? <RawClothBody query={query} variant={variant} /> : <MissingRecord query={query} />}
      </View>
    );
  },
);

/** A new raw cloth that is to be approved. */
export const AuditingRawClothDetail = withData(
  [fetchRawClothProduct],
  function AuditingRawClothDetail({ productVariant: query, route }) {
    // May be missing, so both the approval record and the body below depend on it.
    const variant = query.productVariant;
    return (
      <ApprovalScreen title="坯布详情页" query={query} approval={variant?.creationAuditing} route={route}>
        {variant && <RawClothBody query={query} variant={variant} />}
      </ApprovalScreen>
    );
  },
);
