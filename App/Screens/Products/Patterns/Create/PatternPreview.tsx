/*
 * Shows the draft from the store for a last look and sends it, either as a new pattern or as
 * colourways for an existing one. On submit mayJoin looks up the typed name and leaves what it
 * finds in a ref; send picks its mutation by that ref, so the check has to come first. What is
 * made goes to the callback, which hands the first colourway to whoever opened the flow. Edits
 * happen in the earlier steps and removals in the store, and the cards follow the draft.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { withData } from '@/Data/withData';
import { nothingReturned } from '@/Forms/records/madeOrNot';
import { useSubmit } from '@/Forms/useSubmit';
import { PreviewHeader } from '@/Forms/wizard/PreviewHeader';
import { useFlowEnd } from '@/Forms/wizard/useFlowEnd';
import factoryPatternFormDraft from '@/Store/Drafts/factoryPatternFormDraft';
import { leave, navigate } from '@/Store/navigation';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { dialog } from '@/Utilities/dialog';
import { getFactoryPatternName } from '@/Utilities/texts';
import { batchCreateFactoryPatterns, createPattern, findPatterns } from '../../colorQueries';
import { colourwayInput } from '../colourway';
import { ColourwayDraftCard } from './ColourwayDraftCard';
import { PatternPreviewHeader } from './PatternPreviewHeader';
import { type DraftColourway, patternInput, readBase, typedName, useDraftColourways } from './patternDraft';

/** The last step of a new pattern: shows all that was taken down, and creates it. */
export const PatternPreview = withData(
  [createPattern, findPatterns, batchCreateFactoryPatterns],
  function PatternPreview({ createPattern, patterns, batchCreateFactoryPatterns, route }) {
    const { createCallBack } = route.params ?? {};
    const dispatch = useAppDispatch();
    // The base may be null in the store; an empty object lets the header and the name check work
    // without a special case.
    const base = useAppSelector(readBase) ?? {};
    const products = useDraftColourways();
    const colourways = Object.values(products);
    const { flow, end } = useFlowEnd({
      draft: 'factoryPatternFormDraft',
      record: '花型',
      // Every new pattern begins with an empty draft: there is no other sign of the next one.
      owner: () => undefined,
    });

    /** The pattern that has the typed name already: the colourways join those of its own. */
    const known = useRef<{ id: string }>(undefined);

    /** Nobody adds to a pattern unknowingly: its name may be there by chance, or from a try whose answer was lost. */
    const mayJoin = async () => {
      // Without a typed name nothing is looked up and the ref is emptied, so a find from an
      // earlier try cannot steer this one.
      const name = typedName(base);
      known.current = name ? (await patterns.ask({ name })).patterns.nodes[0] : undefined;
      // True lets the sending go on, a text stops it and is reported as the error, and the dialog
      // leaves the choice to the user.
      if (!known.current) return true;
      if (!colourways.length) return `花型“${name ?? ''}”已存在，请为它添加颜色`;
      return dialog.confirm({
        title: `花型“${name ?? ''}”已存在`,
        message: `这 ${colourways.length} 个颜色将添加到已有的花型中，其机器号等基础信息不变。`,
        confirm: '添加',
      });
    };

    const send = async () => {
      // The ref gives what mayJoin has just found. State would still hold the value of the render
      // in which this function was made.
      if (!known.current) {
        const { pattern } = (await createPattern({ variables: { input: patternInput(base, colourways) } }))
          .createPattern;
        // An answer without a pattern counts as a failure; otherwise success would be reported
        // with nothing made. The other branch treats an empty list in the same way.
        if (!pattern) throw nothingReturned('花型');
        return pattern.factoryPatterns;
      }
      // The base data is left out: the existing pattern keeps its own, as the dialog has said.
      const input = { patternId: known.current.id, syncAi: true, items: colourways.map(colourwayInput) };
      const { factoryPatterns } = (await batchCreateFactoryPatterns({ variables: { input } }))
        .batchCreateFactoryPatterns;
      if (!factoryPatterns.length) throw nothingReturned('花色', '花型详情');
      return factoryPatterns;
    };

    const { submit, submitting } = useSubmit({
      draft: 'factoryPatternFormDraft',
      check: mayJoin,
      send,
      success: '创建花型成功',
      // Takes the first colourway alone, however many were made, and wraps it in a list because
      // the caller expects factoryPatternIds to be one.
      callback: ([made]) => {
        // A pattern may be created without colourways, and then there is no option to hand over.
        if (!made) return;
        const images = made.images.map(({ url }) => url);
        const option = { value: made.id, label: getFactoryPatternName(made), data: made, images };
        createCallBack?.({ factoryPatternIds: [option] });
      },
      leave: () => {
        end(products);
        leave(flow);
      },
    });

    const remove = async ({ id }: DraftColourway) => {
      // Removes it from the draft alone, as nothing has been sent yet. Once the store has dropped
      // the id, the card goes with the next render.
      if (await dialog.confirm({ message: '确认删除该颜色吗?' }))
        dispatch(factoryPatternFormDraft.factoryPatternFormRemoveProductItem(id));
    };

    return (
      <View style={FormScreenStyles.container}>
        <PreviewHeader title="花型预览" record="花型" submit={submit} submitting={submitting} />
        <ScrollView contentContainerStyle={styles.body}>
          <PatternPreviewHeader
            base={base}
            onEdit={() => navigate('index', { goBackAfterSubmit: true })}
            onAdd={() => navigate('product', { goBackAfterSubmit: true })}
          />
          {colourways.map((colourway) => (
            <ColourwayDraftCard
              key={colourway.id}
              data={colourway}
              onPress={() => navigate('product', { goBackAfterSubmit: true, data: colourway })}
              onRemove={() => void remove(colourway)}
            />
          ))}
        </ScrollView>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  body: { padding: 10, paddingBottom: 40 },
});
