/*
 * Turns a route into a printable sheet: the route picks an entry of `yardKinds`, that entry's
 * query brings the record, and its callbacks make the facts, lines and footer. While there is no
 * record, the frame gets neither facts nor content.
 */
import { useMemo } from 'react';
import { useSeesCustomers } from '@/Data/sight';
import { useData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { SITE_URL } from '@/Platform/settings';
import { fetchShipmentSetting } from '@/Screens/Shipments/shipmentQueries';
import type { Screen } from '@/Store/nav';
import { useSheetChoices } from '../useSheetChoices';
import type { Look } from './look';
import { type YardKind, yardKinds } from './yardKinds';
import { byRawCloth, yardTable } from './yardTable';

/** A yard list (码单), or with its prices a statement (对账单), of what its route names. */
export function YardDocument(screen: Screen) {
  // The `merge` parameter outranks the route's name, so a merged list uses the combined kind from
  // any route.
  const { name, params = {} } = screen.route;
  const isMerged = params.merge === 'combinedShipment';
  const kind: YardKind = yardKinds[isMerged ? 'CombinedYardDocument' : (name as keyof typeof yardKinds)];
  return <Yard {...screen} kind={kind} />;
}

function Yard({ kind, ...screen }: Screen & { kind: YardKind }) {
  const data = useData([kind.query, fetchShipmentSetting] as const, screen);
  const query = (data as Record<string, any>)[kind.query.property];
  const record = kind.record(query);
  // A setting handed over in the route's parameters outranks the fetched one.
  const { isPriceMode: isPriced = false, shipmentSetting } = screen.route.params ?? {};

  const vatWord = (record && kind.vatWord?.(record)) ?? '缸号';
  const { chosen, switches } = useSheetChoices(kind.switches ?? [], vatWord);
  const look: Look = {
    chosen,
    isPriced,
    seesCustomers: useSeesCustomers(),
    setting: shipmentSetting ?? data.shipmentSetting,
  };
  const isSorted = chosen.rawClothSort && !!kind.switches?.includes('rawClothSort');
  // `look` is a new object on each render, so its parts are listed as dependencies instead. A
  // kind's `lines` may therefore read `chosen`, `isPriced` and `setting`; if it began to read
  // `seesCustomers`, the table could go stale.
  const table = useMemo(() => {
    const lines = record && kind.lines(record, look);
    return lines && yardTable(isSorted ? byRawCloth(lines) : lines, chosen, vatWord);
  }, [record, isPriced, chosen, look.setting, vatWord]);

  // A kind with a single title uses it for both modes; the button words below fall back in the
  // same way, first to each other and then to the titles.
  const [list, statement = list] = kind.titles;
  const title = isPriced ? statement : list;
  const [listWord, statementWord = listWord] = kind.words ?? kind.titles;
  const word = isPriced ? statementWord : listWord;
  return (
    <DocumentFrame
      title={title}
      query={query}
      heading={{
        name: title,
        number: record && kind.number(record),
        code: record && kind.code && `${SITE_URL}?${kind.code(record)}`,
        facts: record ? kind.facts(record, look).filter((fact) => !!fact) : [],
      }}
      content={
        table && {
          ...table,
          ...(kind.rows ?? { defaultRowNumber: 1 }),
          leastWidth: 1200,
          footer: kind.footer?.(record, look),
          end: kind.end?.(record, look),
        }
      }
      switches={switches}
      titles={[`生成${word}打印版`, `生成${word}分享版`]}
      printHeight={kind.printHeight(look)}
    />
  );
}
