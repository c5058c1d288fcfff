/*
 * Computes the figures of the dashboard panels and top lists from orders, shipments, receptions,
 * inspected rolls and bills. A period becomes a pair of days, documents are filtered by it and by
 * what the viewer may see, and factsOf flattens their lines into facts that reckon sums up,
 * spreads over time and ranks. Quality, finance and the trend chart take shorter paths of their
 * own. The top lists group shipments or refunds by record instead, and accept periods without a
 * start or an end. Sums across currencies are made in the company's main currency.
 */
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { measured } from './batchCloths.ts';
import { convert, mainCurrency } from './currencies.ts';
import { ledger, of, owed } from './ledger.ts';
import { remainderOf } from './payments.ts';
import { isGranted, permitted } from './permits.ts';
import {
  type Amount,
  balance,
  inUnit,
  money,
  moneyLine,
  rounded,
  sum,
  textIn,
  totalIn,
  withTax,
} from './quantities.ts';
import { byRecord } from './shared.ts';
import { worthOf } from './shipments.ts';

/** One line of goods: when it was ordered, came or left, how much it is, what it is worth and to whom it counts. */
type Fact = { time: string; amount: Amount; money: number; subjects: readonly (Row | undefined)[] };

type Args = Record<string, any>;
/**
 * Both days belong to the period. They are texts like 2024-03-01, whose alphabetical order is also
 * their order in time, and isWithin relies on that.
 */
type Days = readonly [first: string, last: string];

/**
 * A text with a date alone is parsed as UTC, and toISOString writes UTC, so a day here has 24
 * hours whatever the local clock does. One day before 2024-03-01 gives 2024-02-29.
 */
const dayAfter = (day: string, days: number) =>
  new Date(Date.parse(day) + days * 86_400_000).toISOString().slice(0, 10);

/** The first and the last day of a period, as the company's clock has them. A week begins on Monday. */
function daysOf(company: Company, { dateInterval, startDate, endDate }: Args): Days {
  const today = company.today();
  if (dateInterval === 'yesterday') return [dayAfter(today, -1), dayAfter(today, -1)];
  if (dateInterval === 'week') {
    // getUTCDay counts Sunday as 0, and adding 6 modulo 7 turns that into days since Monday:
    // Wednesday, 3, goes back 2 days, and Sunday goes back 6.
    const monday = dayAfter(today, -((new Date(today).getUTCDay() + 6) % 7));
    // The week runs on to Sunday even when that lies ahead, so its trend has seven points from the
    // start.
    return [monday, dayAfter(monday, 6)];
  }
  if (dateInterval === 'month') {
    const [year, month] = today.split('-').map(Number) as [number, number];
    // The month from the text counts from 1 but Date.UTC counts from 0, so it points to the next
    // month, whose day 0 is the last day of this one. For 2024-02 that is Date.UTC(2024, 2, 0), or
    // 2024-02-29.
    return [`${today.slice(0, 8)}01`, new Date(Date.UTC(year, month, 0)).toISOString().slice(0, 10)];
  }
  // Other intervals, or none, end here. A start without an end means that single day, and with
  // neither the period is today.
  return [startDate ?? today, endDate ?? startDate ?? today];
}

/**
 * Cutting the time to its date makes the last day count in full. A document without a time lies in
 * no period, which is how shipments that have not left stay out.
 */
const isWithin = (time: string | null | undefined, [first, last]: Days) =>
  !!time && time.slice(0, 10) >= first && time.slice(0, 10) <= last;

/**
 * The 1 is added because both ends count: from the 1st to the 7th the difference is 6 days, but
 * there are 7 points.
 */
const allDays = ([first, last]: Days) =>
  Array.from({ length: (Date.parse(last) - Date.parse(first)) / 86_400_000 + 1 }, (_, at) =>
    dayAfter(first, at),
  );

/** Where a trend has its points: at the hours of one day, else at each day; with what the times there begin with. */
function pointsOf(days: Days) {
  if (days[0] === days[1]) {
    // The start is a prefix of the times in that hour: 2024-03-01T08 catches everything from 08:00
    // to 08:59.
    return Array.from({ length: 24 }, (_, hour) => {
      const text = String(hour).padStart(2, '0');
      return { time: `${text}:00`, start: `${days[0]}T${text}` };
    });
  }
  // The label drops the century, so 2024-03-01 is shown as 24-03-01, while start keeps the full
  // date for matching.
  return allDays(days).map((day) => ({ time: day.slice(2), start: day }));
}

const measures = { Length: 'meter', Weight: 'kg', Piece: 'piece' } as const;
/**
 * The same facts are totalled once for each measure, so the figures for a period and those for one
 * ranked subject are built alike.
 */
const amounts = (facts: readonly Fact[]) => ({
  totalLength: totalIn(
    'meter',
    facts.map(({ amount }) => amount),
  ),
  totalWeight: totalIn(
    'kg',
    facts.map(({ amount }) => amount),
  ),
  totalPiece: totalIn(
    'piece',
    facts.map(({ amount }) => amount),
  ),
});
const worthIn = (facts: readonly Fact[]) => sum(facts.map((fact) => fact.money));

/** Totals, trend and ranking of what happened in a period, as all panels show them. */
function reckon(company: Company, facts: readonly Fact[], days: Days, args: Args) {
  const points = pointsOf(days);
  // Facts are grouped under the label of the first point whose start their time begins with. The
  // labels are unique within one period, so trend can look its points up by them.
  const byPoint = Map.groupBy(facts, ({ time }) => points.find(({ start }) => time.startsWith(start))?.time);
  // A point without facts still gets a value, worked out from an empty list, so the trend has no
  // gaps.
  const trend = (value: (own: readonly Fact[]) => number) =>
    points.map(({ time }) => ({ time, value: value(byPoint.get(time) ?? []) }));
  const trendIn = (unit: Amount['unit']) =>
    trend((own) =>
      totalIn(
        unit,
        own.map(({ amount }) => amount),
      ),
    );

  // The map compares rows by identity, so the lookups in the dimensions have to return the same
  // object for the same record, or a subject would appear twice.
  const bySubject = new Map<Row, Fact[]>();
  for (const fact of facts) {
    for (const subject of fact.subjects) {
      // A fact counts in full for each of its subjects: an order line worth 100 with two sellers
      // adds 100 to both, so the ranking can sum to more than the total. A fact without a subject
      // stays in the totals but is not ranked.
      if (subject) bySubject.set(subject, [...(bySubject.get(subject) ?? []), fact]);
    }
  }
  const ranking = [...bySubject].map(([subject, own]) => ({
    id: subject.id,
    subject: subjectOf(subject, company),
    ...amounts(own),
    totalAmount: worthIn(own),
  }));
  // The field to sort by is the end of a property name: Length gives totalLength, and without a
  // choice it is totalAmount. The cast does not check that such a property exists.
  const key = `total${args.orderBy?.field ?? 'Amount'}` as 'totalAmount';
  // The ranking is sorted before it is cut into pages, so the first page holds the highest
  // subjects of the whole period and not just of one slice.
  return {
    quantities: {
      ...amounts(facts),
      timeNodesLength: trendIn(measures.Length),
      timeNodesWeight: trendIn(measures.Weight),
      timeNodesPiece: trendIn(measures.Piece),
    },
    amounts: { totalAmount: worthIn(facts), timeNodes: trend(worthIn) },
    lengthUnit: measures.Length,
    weightUnit: measures.Weight,
    pieceUnit: measures.Piece,
    currencyUnit: mainCurrency(company),
    toplist: page(
      ranking.sort((one, other) => other[key] - one[key]),
      args,
    ),
  };
}

/**
 * The name of a variant is obtained through company.read, while other subjects have theirs on the
 * row itself. The department is filled in for employees alone.
 */
const subjectOf = (subject: Row, company: Company) =>
  subject.__typename === 'ProductVariant'
    ? {
        id: subject.id,
        name: company.read(subject, 'name'),
        title: company.read(subject, 'title'),
        variantType: company.read(subject, 'variantType'),
        variantCode: company.read(subject, 'variantCode'),
      }
    : {
        id: subject.id,
        name: subject.name,
        department: subject.__typename === 'Employee' ? company.read(subject, 'department') : null,
      };

const seen = (company: Company, type: string) => company.all(type).filter((row) => company.sees(row));

/** An amount of a document in the main currency. */
const inMain = (company: Company, amount: number, { currencyUnit, exchangeRate }: Pick<Row, string>) =>
  convert(company, amount, currencyUnit ?? 'rmb', mainCurrency(company), exchangeRate);

/**
 * The key is the subject that the query asks for. The functions return lists because one document
 * can count for several people, such as its sellers.
 */
type Dimension = Record<string, (document: Row, line: Row) => readonly (Row | undefined)[]>;

/** The lines of these documents, with whom or what each counts for. */
const factsOf = (
  company: Company,
  documents: readonly Row[],
  { subject }: Args,
  read: {
    /**
     * These readers are what differs between orders, shipments and receptions. Where money is left
     * out, the lines are worth 0.
     */
    time: (document: Row) => string;
    amount: (line: Row) => Amount;
    money?: (line: Row) => number;
    dimensions: Dimension;
  },
): Fact[] =>
  documents.flatMap((document) => {
    // Both are running totals over one document: own in its currency, converted in the main one.
    // They start anew for the next document, which may have another currency or rate.
    let [own, converted] = [0, 0];
    return company.list(document, 'items').map((line) => {
      // Rounded one by one, they would come to another sum than their document.
      const before = converted;
      own += read.money?.(line) ?? 0;
      // The sum so far is converted, and the line gets the difference to the previous one. If the
      // running total converts to 3.33, 6.67 and 10, the lines get 3.33, 3.34 and 3.33, which add
      // up to the 10 of the document.
      converted = inMain(company, own, document);
      return {
        time: read.time(document),
        amount: read.amount(line),
        money: rounded(converted - before),
        subjects: read.dimensions[subject]?.(document, line) ?? [],
      };
    });
  });

/**
 * A document without an order counts as goods, not as samples.
 */
const isSample = (order: Row | undefined, company: Company) =>
  !!order && company.read(order, 'orderType.productCategory') === 'samples';

/** Whether a document of goods or samples belongs to the chosen kind; without a choice both do. */
const isOfKind = (samples: boolean, chosen: string | null | undefined) =>
  !chosen || (chosen === 'samples') === samples;

/** The day of an order is agreed on; the hour is that in which it was written. */
const ordered = ({ orderedAt, createdAt }: Row): string =>
  orderedAt ? orderedAt.slice(0, 10) + createdAt.slice(10) : createdAt;

/**
 * Orders are placed by the day agreed on rather than the day of entry, so an order written on the
 * 3rd but dated the 1st falls into a period that ends on the 2nd.
 */
function soldIn(company: Company, days: Days, kind?: string | null) {
  return seen(company, 'Order').filter(
    (order) => isWithin(ordered(order), days) && isOfKind(isSample(order, company), kind),
  );
}

const shippedIn = (company: Company, days: Days, kind?: string | null) =>
  seen(company, 'Shipment').filter(
    (shipment) => isWithin(shipment.shippedAt, days) && isOfKind(shipment.batchCategory === 'samples', kind),
  );

/**
 * The unit comes from inUnit, but the value is then replaced by the batch quantity. The order
 * matters, because a spread placed last would bring back the line's own quantity.
 */
const shippedAmount = (company: Company) => (line: Row) => ({
  ...inUnit(line),
  value: company.read(line, 'batchQuantity') ?? 0,
});

/** What the lists of inspected rolls show of a period, so that a figure leads to just as many. */
const inspectedIn = (company: Company, [startDate, endDate]: Days) =>
  company.search('BatchCloth', 'batchCloths', {
    inspected: true,
    excludeParent: true,
    variantCategory: 'finished',
    sample: false,
    startDate,
    endDate,
  });

/**
 * An empty whole gives 0 instead of a division by zero; 3 of 12 gives 25.
 */
const percent = (part: number, whole: number) => (whole ? rounded((100 * part) / whole) : 0);

/** The days just before, as many. */
function before([first, last]: Days): Days {
  // Both ends move back by the length of the period, so the 8th to the 14th is compared with the
  // 1st to the 7th. A month is not compared with the calendar month before: March 2024 has 31 days
  // and goes back to January 30 through February 29.
  const count = allDays([first, last]).length;
  return [dayAfter(first, -count), dayAfter(last, -count)];
}

/** Length and weight of rolls, each sum of its own kind, as texts. */
const lengthAndWeight = (found: readonly Amount[]) => [textIn('meter', found), textIn('kg', found)] as const;

/**
 * Missing ends become texts that work as bounds in a comparison: '9' sorts after dates that begin
 * with 1 or 2. They are not dates, so such a period suits isWithin but not allDays or pointsOf,
 * which count days.
 */
const open = (args: Args): Days => [args.startDate ?? '', args.endDate ?? '9'];

/**
 * The dashboard panels take named intervals through daysOf, while the top lists take a start and
 * an end through open. The shows rules tie the money fields to the view_price permission, and
 * finance and the trend chart ask for the same permission themselves.
 */
export const dashboard: Rules = {
  'Query.dashboardOrder2': (args, company) => {
    const days = daysOf(company, args);
    const orders = soldIn(company, days, args.productCategory);
    // Pending means not completed and without a production that refers to the order.
    const isUnplanned = (order: Row) =>
      !order.completedAt && !company.records.leadingTo('Production', 'orderId', order.id).length;
    const facts = factsOf(company, orders, args, {
      time: ordered,
      amount: inUnit,
      // A line without a price is worth 0 but still adds its quantity. The price is multiplied by
      // the quantity that inUnit gives, so both have to refer to the same unit.
      money: (line) => withTax((line.price ?? 0) * inUnit(line).value, line),
      dimensions: {
        customer: (order) => [company.find('Customer', order.customerId)],
        sku: (_, line) => [company.find('ProductVariant', line.productVariantId)],
        // An order can have several approvers, and its lines then count for each of them.
        approver: (order) => company.list(order, 'lastStatusHistory.customApprovers'),
        seller: (order) => company.list(order, 'sellers'),
      },
    });
    // The counts are of orders, whereas the figures from reckon are built from their lines. An
    // order without lines therefore appears in totalCount but adds nothing to the amounts.
    return {
      ...reckon(company, facts, days, args),
      ordersMeta: {
        totalCount: orders.length,
        totalPending: orders.filter(isUnplanned).length,
        totalOverdue: orders.filter((order) => company.read(order, 'overdue')).length,
        totalCompleted: orders.filter(({ completedAt }) => completedAt).length,
      },
    };
  },
  'Query.dashboardWarehouse2Shipments': (args, company) => {
    const days = daysOf(company, args);
    const shipments = shippedIn(company, days, args.batchCategory);
    const facts = factsOf(company, shipments, args, {
      time: ({ shippedAt }) => shippedAt,
      amount: shippedAmount(company),
      money: (line) => worthOf(line, company),
      dimensions: {
        customer: (shipment) => [company.find('Customer', shipment.customerId)],
        sku: (_, line) => [company.find('ProductVariant', line.productVariantId)],
        seller: (shipment) => company.list(shipment, 'sellers'),
        warehouse: (shipment) => [company.find('Warehouse', shipment.warehouseId)],
      },
    });
    const figures = reckon(company, facts, days, args);
    // The amount is repeated beside the nested one because it is a field of its own here, with its
    // own shows rule.
    return { ...figures, totalCount: shipments.length, totalAmount: figures.amounts.totalAmount };
  },
  'Query.dashboardWarehouse2Receptions': (args, company) => {
    const days = daysOf(company, args);
    // A reception without a variantCategory is taken as finished goods. Whether it holds samples
    // is read from its order, unlike for shipments, which carry their own batchCategory.
    const receptions = seen(company, 'Reception').filter(
      (reception) =>
        isWithin(reception.arrivedAt, days) &&
        (reception.variantCategory ?? 'finished') === 'finished' &&
        isOfKind(isSample(company.find('Order', reception.orderId), company), args.category),
    );
    // No money is read for receptions, so their facts are worth 0 and the useful rankings are
    // those by quantity.
    const facts = factsOf(company, receptions, args, {
      time: ({ arrivedAt }) => arrivedAt,
      amount: (line) => ({ ...inUnit(line), value: line.receivedQuantity ?? 0 }),
      dimensions: {
        // The factory is looked up only if no supplier is found, so a reception counts for one of
        // the two.
        supplier_or_factory: (reception) => [
          company.find('Supplier', reception.supplierId) ?? company.find('Factory', reception.factoryId),
        ],
        sku: (_, line) => [company.find('ProductVariant', line.productVariantId)],
        warehouse: (reception) => [company.find('Warehouse', reception.warehouseId)],
      },
    });
    return { ...reckon(company, facts, days, args), totalCount: receptions.length };
  },
  'shows DashboardOrder2.amounts': permitted('AppDashboard', 'view_price'),
  'shows DashboardWarehouse2Shipments.totalAmount': permitted('AppDashboard', 'view_price'),
  'shows DashboardTopItem.totalAmount': permitted('AppDashboard', 'view_price'),

  'Query.dashboardQc': ({ date }, company) => {
    // Only the named intervals reach daysOf here, so any other value means today.
    const days = daysOf(company, { dateInterval: date });
    const rolls = inspectedIn(company, days);
    // The earlier period is needed for its amounts alone, so its rolls are reduced to their
    // balances at once.
    const past = inspectedIn(company, before(days)).map(balance);
    const total = (unit: Amount['unit']) => totalIn(unit, rolls.map(balance));
    // A roll is whole if it measures at least what its balance says: 50 measured against 50
    // passes, 49 does not.
    const isWhole = (roll: Row) => measured(roll).value >= balance(roll).value;
    const defective = rolls.filter(({ qcStatus }) => qcStatus === 'defective').length;
    // Growth is a difference in metres or kilograms, not a percentage: 120 after 100 gives 20, and
    // a decline is negative. The rates are percentages of the inspected rolls and become 0 when
    // there are none.
    return {
      defectiveCount: defective,
      defectiveRate: percent(defective, rolls.length),
      totalDefectsCount: sum(rolls.map((roll) => company.list(roll, 'defects').length)),
      enoughRate: percent(rolls.filter(isWhole).length, rolls.length),
      totalCount: rolls.length,
      totalLength: total('meter'),
      totalWeight: total('kg'),
      totalLengthGrowth: rounded(total('meter') - totalIn('meter', past)),
      totalWeightGrowth: rounded(total('kg') - totalIn('kg', past)),
      lengthUnit: 'meter',
      weightUnit: 'kg',
    };
  },
  'Query.dashboardFinance': (_, company) => {
    const side = (type: 'Receivable' | 'Payable') => {
      // Settled bills are left out of the count as well as the sum, and so are overpaid ones,
      // whose negative remainder would otherwise reduce what others owe.
      const bills = seen(company, type).filter((bill) => remainderOf(bill, company) > 0);
      return {
        remainderCount: bills.length,
        remainderAmount: sum(bills.map((bill) => inMain(company, remainderOf(bill, company), bill))),
      };
    };
    // Without the permission both sides are null, which tells a hidden figure from a real zero,
    // and the bills are not gone through.
    const isShown = isGranted(company, 'AppDashboard', 'view_price');
    return {
      receivable: isShown ? side('Receivable') : null,
      payable: isShown ? side('Payable') : null,
      currencyUnit: mainCurrency(company),
    };
  },
  /** A day has twelve points, two hours each. */
  'Query.trendChart': ({ date, resource }, company) => {
    const days = daysOf(company, { dateInterval: date });
    const isMoney = resource === 'ReceivableItem';
    // Without permission to see prices the money chart gets no entries and so draws zeros.
    // Deductions are left out of the money received, and amounts are converted before they are
    // added.
    const found: { time: string; value: number }[] = isMoney
      ? isGranted(company, 'AppDashboard', 'view_price')
        ? seen(company, 'ReceivableItem')
            .filter((item) => !item.deduction && isWithin(item.receivedAt, days))
            .map((item) => ({ time: item.receivedAt, value: inMain(company, item.amount, item) }))
        : []
      : inspectedIn(company, days).map((roll) => ({
          time: roll.createdAt,
          value: totalIn('meter', [balance(roll)]),
        }));
    const isOneDay = days[0] === days[1];
    // Characters 11 and 12 of the time are its hour, and halving it gives the point: 15:40 goes to
    // point 7, which covers 14:00 to 15:59. Over several days the point is the index of the date
    // in the period.
    const at = ({ time }: { time: string }) =>
      isOneDay ? Math.floor(Number(time.slice(11, 13)) / 2) : allDays(days).indexOf(time.slice(0, 10));
    const byPoint = Map.groupBy(found, at);
    // The number of points follows from the period and not from the entries, so quiet hours and
    // days show up as sums of nothing.
    const count = isOneDay ? 12 : allDays(days).length;
    return {
      data: Array.from({ length: count }, (_, point) =>
        sum((byPoint.get(point) ?? []).map(({ value }) => value)),
      ),
      quantityUnit: 'meter',
      currencyUnit: mainCurrency(company),
    };
  },

  'Query.topCustomers': (args, company) => {
    const days = open(args);
    // The single id and the list are joined, and absent values are dropped. An empty result means
    // no restriction, rather than no customers.
    const chosen = [args.customerId, ...(args.customerIds ?? [])].filter(Boolean);
    // One and the same seller has to meet both conditions. A shipment sold by the chosen employee
    // together with a colleague from the chosen department does not pass on that account.
    const isSoldBy = (shipment: Row) =>
      company
        .list(shipment, 'sellers')
        .some(
          ({ id, departmentId }) =>
            (!args.employeeId || id === args.employeeId) &&
            (!args.departmentId || departmentId === args.departmentId),
        );
    const shipments = shippedIn(company, days).filter(
      (shipment) =>
        (!chosen.length || chosen.includes(shipment.customerId)) &&
        ((!args.employeeId && !args.departmentId) || isSoldBy(shipment)),
    );
    const rows = byRecord(shipments, ({ customerId }) => company.find('Customer', customerId)).map(
      ([customer, own]) => {
        // The ledger is cut to the period before anything is added up, so the remainder compares
        // the bills and payments of these days and is not the customer's whole balance. The choice
        // of employee or department does not narrow it.
        const entries = ledger(company, 'Customer', customer.id).filter(({ date }) => isWithin(date, days));
        const received = of(entries, 'paid').map(({ amount: value, currencyUnit }) => ({
          value,
          currencyUnit,
        }));
        return {
          id: customer.id,
          customer,
          ...shippedFigures(
            own.flatMap((shipment) => company.list(shipment, 'items')),
            company,
          ),
          receivedAmountDetails: money(received),
          remainderAmountDetails: owed(entries),
        };
      },
    );
    // Rows are ranked before paging, so the first page shows the leaders of the whole list.
    return page(byWorth(rows, company), args);
  },
  'Query.topProducts': (args, company) => {
    const lines = shippedIn(company, open(args)).flatMap((shipment) => company.list(shipment, 'items'));
    // Lines are grouped by product and not by variant, so different variants of one product share
    // a row.
    const rows = byRecord(lines, (line) => company.read(line, 'productVariant.product')).map(
      ([product, own]) => ({ id: product.id, product, ...shippedFigures(own, company) }),
    );
    return page(byWorth(rows, company), args);
  },
  'Query.topRefundsByCustomerProduct': (args, company) => {
    const days = open(args);
    const back = seen(company, 'Refund').filter(({ inStoredAt }) => isWithin(inStoredAt, days));
    // Refunds are grouped by customer first and their lines by product within that, which gives
    // one row for each pair of the two.
    const rows = byRecord(back, ({ customerId }) => company.find('Customer', customerId)).flatMap(
      ([customer, refunds]) =>
        byRecord(
          refunds.flatMap((refund) => company.list(refund, 'items')),
          (line) => company.read(line, 'productVariant.product'),
        ).map(([product, own]) => {
          const [lengthQuantityWithUnit, weightQuantityWithUnit] = lengthAndWeight(
            own.map((line) => ({ ...inUnit(line), value: company.read(line, 'batchQuantity') ?? 0 })),
          );
          // A line that names no currency is counted in rmb, the same default that inMain uses.
          const refunded = own.map((line) => ({
            value: company.read(line, 'refundedMoney') ?? 0,
            currencyUnit: company.read(line, 'currencyUnit') ?? 'rmb',
          }));
          // The id joins both record ids, since neither is unique by itself: a customer has a row
          // for each product he returned.
          return {
            id: `${customer.id} ${product.id}`,
            customer,
            product,
            lengthQuantityWithUnit,
            weightQuantityWithUnit,
            refundMoneyWithUnit: moneyLine(refunded),
          };
        }),
    );
    return page(rows, args);
  },
};

/** What left with these lines, and what it was sold for in each currency. */
function shippedFigures(lines: readonly Row[], company: Company) {
  // shippedAmount is called once with the company and returns the function that map applies to the
  // lines.
  const [shippedLengthWithUnit, shippedWeightWithUnit] = lengthAndWeight(lines.map(shippedAmount(company)));
  // The amounts stay separate by currency here; they are brought into one currency only for
  // ranking, in byWorth.
  return {
    batchClothCount: sum(lines.map((line) => company.read(line, 'batchCount'))),
    shippedLengthWithUnit,
    shippedWeightWithUnit,
    shippedAmountDetails: money(
      lines.map((line) => ({
        value: worthOf(line, company),
        currencyUnit: company.read(line, 'currencyUnit') ?? 'rmb',
      })),
    ),
  };
}

/** Who bought most, first. */
const byWorth = <R extends Pick<ReturnType<typeof shippedFigures>, 'shippedAmountDetails'>>(
  rows: readonly R[],
  company: Company,
) => {
  // Amounts in different currencies cannot be compared directly, so they are converted first. They
  // come from many documents, so no exchange rate of a single one is passed along.
  const worth = ({ shippedAmountDetails }: R) =>
    sum(shippedAmountDetails.map(({ value, currencyUnit }) => inMain(company, value, { currencyUnit })));
  // toSorted returns a new list and leaves the rows passed in as they were.
  return rows.toSorted((one, other) => worth(other) - worth(one));
};
