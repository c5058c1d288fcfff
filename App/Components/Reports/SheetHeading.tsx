import { useContext } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Texts } from '@/Theme/Themes';
import { QrCode } from './QrCode';
import { OnPaper, PageNumber, sheetPadding } from './sheet';

export type Fact = readonly [name: string, value: string | number | null | undefined];

export type SheetHeadingProps = {
  /** Of the record, in the upper corner. */
  number?: string | null;
  /** Whose document it is. */
  company?: string | null;
  /** What it is. */
  name: string;
  /** The text of its QR code. */
  code?: string;
  /** Below: whom it is for, of when. One without a value is left out; '' keeps a place to write in. */
  facts?: readonly Fact[];
};

/** The head of a document. On the phone it tells the facts alone, and over the page all of it in small. */
export function SheetHeading({ number, company, name, code, facts = [] }: SheetHeadingProps) {
  const told = facts.flatMap(([label, value]) => (value == null ? [] : `${label}：${value}`));
  const phone = useWindowDimensions();
  const { at, of } = useContext(PageNumber);
  const page = of > 1 && `第 ${at + 1} 页，共 ${of} 页`;
  if (!useContext(OnPaper))
    return (
      <View style={[styles.small, { maxWidth: phone.width - 2 * sheetPadding }]}>
        {[number && `No. ${number}`, ...told].map(
          (fact, index) =>
            !!fact && (
              <Text key={index} style={Texts.text}>
                {fact}
              </Text>
            ),
        )}
      </View>
    );
  if (at > 0)
    return (
      <View style={[styles.facts, styles.head]}>
        {[company, name, number && `No. ${number}`, ...told, page].map(
          (fact, index) =>
            !!fact && (
              <Text key={index} style={styles.fact}>
                {fact}
              </Text>
            ),
        )}
      </View>
    );
  return (
    <View style={styles.head}>
      {number !== undefined && <Text style={styles.number}>No. {number}</Text>}
      <View style={styles.top}>
        {!!code && <View style={styles.side} />}
        <Text style={styles.title}>{[company, name].filter(Boolean).join('\n')}</Text>
        {!!code && (
          <View style={styles.side}>
            <QrCode text={code} />
          </View>
        )}
      </View>
      <View style={styles.facts}>
        {[...told, page].map(
          (fact, index) =>
            !!fact && (
              <Text key={index} style={styles.fact}>
                {fact}
              </Text>
            ),
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  small: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 16, rowGap: 4 },
  head: { gap: 10, paddingBottom: 12 },
  number: { fontSize: 16, color: 'black' },
  top: { flexDirection: 'row', alignItems: 'center' },
  side: { width: 100 },
  title: { flex: 1, fontSize: 38, fontWeight: 'bold', textAlign: 'center', color: 'black' },
  facts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 30,
    rowGap: 6,
  },
  fact: { fontSize: 18, color: 'black' },
});
