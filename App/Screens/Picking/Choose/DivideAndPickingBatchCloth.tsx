import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { RecommendedClothFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { useCodes } from '@/Scanning/Codes/useCodes';
import { leave, paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { getErrorMessage } from '@/Utilities/errors';
import { useNewest } from '@/Utilities/useNewest';
import { fetchRecommendedCloths, fetchStillFree, findRecommendedCloth } from './queries';
import { RecommendedClothRow } from './RecommendedClothRow';
import { useChosen } from './useChosen';

/**
 * Chooses the rolls from which the screen below cuts what it needs. Its `submit` gets them, cuts, tells of the success
 * and goes back; where it fails, its promise does, too, and the choice stays. `single`: it can cut only one roll.
 */
export const DivideAndPickingBatchCloth = withData(
  [fetchRecommendedCloths, findRecommendedCloth, fetchStillFree],
  function DivideAndPickingBatchCloth({ batchCloths, foundCloth, stillFree, navigation, route }) {
    const { sample = false, single = false, submit } = paramsOf<string>(route);
    const selected = useChosen<RecommendedClothFragment>();

    const add = (roll: RecommendedClothFragment) => (single ? selected.set([roll]) : selected.add(roll));
    const select = useNewest((roll: RecommendedClothFragment) =>
      selected.has(roll) ? selected.remove(roll) : add(roll),
    );
    const codes = useCodes({
      cloth: { find: async (code) => (await foundCloth.ask({ code })).batchCloth, take: add },
    });

    /** The list doesn't show what a colleague has taken, nor goods of another kind that were scanned: nobody could untick them. */
    async function dropRefused(refusal: unknown) {
      const ids = selected.current().map(({ id }) => id);
      const { batchClothsMeta: free } = await stillFree.ask({ ids, ofPackages: false });
      const told = getErrorMessage(refusal);
      selected.set(
        selected.current().filter(({ id, code }) => free?.ids.includes(id) && !told.includes(code)),
      );
    }

    const { submit: confirm, submitting } = useSubmit<void, void>({
      async send() {
        await codes.settled();
        // The user may have gone on when the answer comes.
        await submit?.(selected.current(), { ...navigation, goBack: () => leave(route.key) });
      },
      reload: dropRefused,
    });

    return (
      <View style={FormScreenStyles.container}>
        <ScanNavBar codes={codes} title="推荐布匹" />
        {sample && <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" />}
        <NoticeBar content="请在下列布匹信息中选择需要剪样并出仓的布匹。" />
        <PaginatedList
          {...pagedRows(batchCloths, 'batchCloths')}
          listStyle={styles.list}
          renderItem={(roll) => (
            <RecommendedClothRow item={roll} currentSelect={selected.has(roll)} onSelect={select} />
          )}
        />
        {selected.chosen.length > 0 && (
          <ScreenFooter>
            <Button title="确认出仓" busy={submitting} onPress={sendsHere(() => confirm())} />
          </ScreenFooter>
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  list: { paddingTop: 10 },
});
