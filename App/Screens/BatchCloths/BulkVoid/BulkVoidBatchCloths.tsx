import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import { SelectableBatchClothTile } from '@/Components/Rolls/SelectableBatchClothTile';
import { useNewest } from '@/Components/useNewest';
import type { ScannedClothQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import ScanScreenStyles from '@/Scanning/Codes/ScanScreenStyles';
import { useCollected } from '@/Scanning/Codes/useCollected';
import { goBack, navigate } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { batchDeleteBatchCloth2 } from '../changeQueries';
import { findPickingCloth } from '../queries';

type Roll = NonNullable<ScannedClothQuery['batchCloth']>;

/** Voids rolls whose codes are scanned one after another. */
export const BulkVoidBatchCloths = withData(
  [findPickingCloth, batchDeleteBatchCloth2],
  function BulkVoidBatchCloths({ findCloth, batchDeleteBatchCloth2, route }) {
    const { bottom } = useSafeAreaInsets();
    const { product, from, refetch, refetchPicking } = route.params ?? {};
    const [alreadyOutStorage, setAlreadyOutStorage] = useState<readonly Roll[]>(
      product?.batchCloths ?? product?.returnShipperBatchCloths ?? [],
    );
    const {
      codes,
      rolls: currentCloths,
      remove,
    } = useCollected({
      find: async (code) => (await findCloth.ask({ code })).batchCloth,
      refuse: ({ stockStatus }) =>
        from !== 'picking' && stockStatus !== 'in_stock' && '只有在库状态的布匹可批量作废，请重试',
      given: alreadyOutStorage,
    });

    // The last codes may still be looked up when the button is pressed.
    const codesNow = useNewest(() => currentCloths.map(({ code }) => code));
    const { submit, submitting } = useSubmit({
      check: async () => {
        await codes.settled();
        return codesNow().length > 0 || '尚未录入布匹';
      },
      send: async () => {
        const batchClothCodes = codesNow();
        await batchDeleteBatchCloth2({ variables: { input: { batchCloths: [{ batchClothCodes }] } } });
        return batchClothCodes;
      },
      success: '批量作废布匹成功！',
      refetch,
      callback: refetchPicking,
      leave: route.key,
    });

    const open = useNewest(({ code }: Roll) =>
      navigate('BatchClothDetail', {
        code,
        product,
        refetch: () => {
          remove(code);
          setAlreadyOutStorage((all) => all.filter((roll) => roll.code !== code));
          return refetch?.();
        },
      }),
    );

    return (
      <View style={ScanScreenStyles.container}>
        <NavBar
          title={codes.active ? '码枪监听中...' : '作废布匹'}
          leftClick={goBack}
          {...(codes.active && {
            headerStyle: { backgroundColor: Colors.fire },
            titleStyle: { color: Colors.snow },
            leftIconColor: Colors.snow,
          })}
        />
        <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" />
        <View style={{ flex: 1 }}>
          <PaginatedList
            data={[...alreadyOutStorage, ...currentCloths]}
            itemKey="code"
            numColumns={5}
            noRefresh
            renderItem={(roll, index) => (
              <SelectableBatchClothTile
                data={{ ...roll, status: String(index + 1) }}
                clickBatchCloth={() => open(roll)}
              />
            )}
          />
        </View>
        {currentCloths.length > 0 && (
          <View style={{ paddingBottom: bottom, backgroundColor: Colors.primary }}>
            <Button
              title="确认作废布匹"
              busyTitle="作废中..."
              busy={submitting}
              onPress={submit}
              style={{ minHeight: 52, borderRadius: 0 }}
            />
          </View>
        )}
      </View>
    );
  },
);
