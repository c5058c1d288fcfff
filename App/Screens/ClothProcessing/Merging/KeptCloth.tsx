/*
 * Lets the user choose which of the given rolls the joined one takes after, and sends the merge.
 * The rolls and the `merged` callback come with the route, and the choice is held here by id.
 * `useSubmit` runs the request, and the code of the new roll passes from `send` to `leave`. From
 * there the screen gives way to the result, or a toast tells the code if the user has already gone
 * back.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Badge } from '@/Components/Display/Badge';
import { KeptRecordOption } from '@/Components/KeptRecordOption';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { FullBatchClothFragment } from '@/Data/generated/graphql';
import { newestFirst } from '@/Data/variables';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { mergeBatchCloth } from '@/Screens/BatchCloths/changeQueries';
import { isOpen, paramsOf, replace } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import styles from '@/Theme/MergeCustomersStyles';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { Toast } from '@/Utilities/Toast';
import { fetchMergedCloths } from '../queries';

/** What tells two rolls apart. Each line: what stands before it, and what the roll has there. */
const factsOf = (cloth: FullBatchClothFragment) =>
  [
    ['布匹号', cloth.code],
    ['仓位', cloth.stockFullName],
    ['货号', cloth.productVariant.name],
    [typeToLabel(cloth.productVariant.variantTypeLabel), cloth.productVariant.variantCode],
    ['数量', figure(cloth, 'unifieldLabelValue')],
    ['瑕疵', cloth.defects.map(({ name }) => name).join(', ')],
  ].filter(([, value]) => value);

/** Joins two rolls. The new one takes after the one that the user chooses. */
export const KeptCloth = withData(
  [mergeBatchCloth, fetchMergedCloths],
  function KeptCloth({ mergeBatchCloth, mergedCloths, route }) {
    const { merged, cloth } = paramsOf<'keptCloth'>(route);
    // Held in state, so the rolls stay those with which the screen was opened, even if the
    // parameters of the route change.
    const [cloths] = useState<readonly FullBatchClothFragment[]>(cloth);
    // Nothing is chosen beforehand, and the button stays disabled until the user decides.
    const [currentSelect, setCurrentSelect] = useState<string>();

    const { submit, submitting } = useSubmit({
      send: async (id: string) => {
        // `ids` names all the rolls to be joined, `id` the one among them whose details are kept.
        const { mergeBatchCloth: answer } = await mergeBatchCloth({
          variables: { input: { ids: cloths.map((cloth) => cloth.id), id } },
          // Looks up whether the merge has already been made, for when its answer got lost. A
          // joined roll lists its parts as `children`, so the one that contains the chosen roll is
          // the result. Without this the user could not learn the new code, and would be led to
          // join the same rolls again.
          async find() {
            const productVariantId = cloths[0]!.productVariant.id;
            // Newest first, because a roll that has just been made stands at the head of the list.
            const { batchCloths } = await mergedCloths.ask({ productVariantId, orderBy: newestFirst });
            const batchCloth = batchCloths.nodes.find(({ children }) =>
              children.some((part) => part.id === id),
            );
            // Has the shape of the mutation's own answer, so the code below treats both alike.
            // When nothing is found it yields undefined.
            return batchCloth && { mergeBatchCloth: { batchCloth } };
          },
        });
        // An answer without a roll counts as a failure, since there is no code to go on with. The
        // message asks the user to check first whether the merge was made.
        if (!answer.batchCloth) throw new Error('服务器没有返回新布匹，请先确认是否已经合匹');
        return answer.batchCloth.code;
      },
      callback: merged,
      // Going back does not stop the request, so the answer may arrive when this route is no
      // longer open.
      leave(code) {
        // Who goes back from the label must not come upon the same rolls, ready to be joined again.
        if (isOpen(route.key)) replace(route.key, 'result', { code });
        else Toast.success(`合匹成功，新布匹 ${code}`);
      },
    });

    return (
      <View style={styles.container}>
        <NavBar title="选择布匹" />
        <View style={styles.note}>
          <Text style={styles.noteText}>
            请在下列两组布匹信息中选择需要保留的一个，该信息将被继承到合匹后的新布匹中。未被选择的布匹信息将被清除，请仔细选择。
          </Text>
        </View>
        <ScrollView role="radiogroup" contentContainerStyle={styles.list}>
          {cloths.map((cloth) => (
            <KeptRecordOption
              key={cloth.id}
              label={cloth.code}
              checked={cloth.id === currentSelect}
              disabled={submitting}
              onPress={() => setCurrentSelect(cloth.id)}
            >
              <Badge style={own.status}>成品</Badge>
              {factsOf(cloth).map(([title, value]) => (
                <Text key={title} style={[styles.label, own.fact]}>
                  {title}：<Text style={styles.value}>{value}</Text>
                </Text>
              ))}
            </KeptRecordOption>
          ))}
        </ScrollView>
        <ScreenFooter>
          <Button
            title="合匹"
            busyTitle="合匹中..."
            disabled={!currentSelect}
            busy={submitting}
            onPress={sendsHere(() => submit(currentSelect))}
          />
        </ScreenFooter>
      </View>
    );
  },
);

const own = StyleSheet.create({
  status: { position: 'absolute', top: 12, right: 12 },
  fact: { lineHeight: 24 },
});
