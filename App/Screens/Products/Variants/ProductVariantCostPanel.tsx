/*
 * Builds the scrolling panel of prices, materials and procedures. The permission is turned into
 * flags for cost, purchase price and procedure cost, and the sections get these flags instead of
 * the permission. Their lines all end in Line, which sets a value beside its label and adds a
 * percentage with a badge where there is one. Amounts are shown as the record holds them; nothing
 * is converted here.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { Card } from '@/Components/Display/Card';
import { LabelledRow } from '@/Components/Display/RecordCard';
import { withUnits } from '@/Components/Display/withUnits';
import type { ProductVariantDetailFragment } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { Colors, Texts } from '@/Theme/Themes';
import { perUnit, unitFor } from '@/Utilities/figure';

type Props = {
  item: ProductVariantDetailFragment;
  /** What the role may see of the costing. */
  permission: Parameters<typeof isPermitted>[0];
};

type Amount = number | null | undefined;

/** Nothing for an amount of 0: it was never filled in. */
const priced = (amount: Amount, unit: string) => (amount ? `${amount} ${unit}` : '');

/** What a variant costs and sells for, what it is made of, and what the work on it costs. */
export function ProductVariantCostPanel({ item, permission }: Props) {
  // One flag covers both lines of the cost: the one in the currency of the price and the one in
  // yuan.
  const showsCost = isPermitted(permission, 'view_cost');
  return (
    <ScrollView contentContainerStyle={styles.panel}>
      <Card style={styles.card}>
        <Section title="价格列表">
          <Prices item={item} showsCost={showsCost} />
        </Section>
        <Section title="原材料">
          <Materials item={item} showsPurchasePrice={isPermitted(permission, 'view_purchase_price')} />
        </Section>
        {item.productVariantProcedures.length > 0 && (
          <Section title="工序">
            {item.productVariantProcedures.map((procedure) => (
              <Procedure
                key={procedure.id}
                procedure={procedure}
                showsCost={isPermitted(permission, 'view_procedure_cost')}
              />
            ))}
          </Section>
        )}
      </Card>
    </ScrollView>
  );
}

/**
 * Gives the prices in their own currency first. For a foreign one, the exchange rate and the
 * amounts in yuan follow, which the record already carries.
 */
function Prices({ item, showsCost }: { item: Props['item']; showsCost: boolean }) {
  const price = item.procedurePrice;
  // A price without a currency label counts as domestic, so that neither rate nor yuan lines
  // appear.
  const isForeign = !!price?.currencyUnitLabel && price.currencyUnitLabel.name !== 'rmb';
  // Both units share the quantity and differ in the currency alone. The label for yuan is written
  // out here, since the record names just the foreign currency.
  const per = { quantityUnitLabel: price?.costUnitLabel ?? null };
  const unit = perUnit({ ...per, currencyUnitLabel: price?.currencyUnitLabel ?? null }, '/');
  const inYuan = perUnit({ ...per, currencyUnitLabel: { zh_CN: '元' } }, '/');
  // Gives an empty text for a domestic price and for an amount of 0, and empty texts are dropped
  // when the lines are drawn. A foreign price that has just toCurrencyPrice thus adds a single
  // line in yuan.
  const yuan = (amount: Amount) => (isForeign ? priced(amount, inYuan) : '');
  // Without the permission the cost is false here and drops out like an empty text. Each label is
  // also the key of its line, so no two may be the same within this object.
  const converted = {
    '成本价：': showsCost && yuan(price?.toCurrencyCost),
    '标准售价：': yuan(price?.toCurrencyPrice),
    '最低售价：': yuan(price?.toCurrencyLowestPrice),
  };
  // Both selling prices keep their line even without an amount, unlike the yuan lines. The badge
  // tells what the percentage is: 损 stands beside the loss rate, 利 beside the profit rates. The
  // standard price uses standardProfitRate, the lowest one profitRate.
  return (
    <>
      {showsCost && (
        <Line label="成本价：" value={priced(price?.cost, unit)} percentage={item.lossRate} badge="损" />
      )}
      <Line
        label="标准售价："
        value={priced(price?.price, unit)}
        percentage={item.standardProfitRate}
        badge="利"
      />
      <Line
        label="最低售价："
        value={priced(price?.lowestPrice, unit)}
        percentage={item.profitRate}
        badge="利"
      />
      {isForeign && !!price.exchangeRate && <Line label="汇率：" value={price.exchangeRate} />}
      {Object.entries(converted).map(
        ([label, value]) => !!value && <Line key={label} label={label} value={value} />,
      )}
    </>
  );
}

function Materials({ item, showsPurchasePrice }: { item: Props['item']; showsPurchasePrice: boolean }) {
  const price = item.procedurePrice;
  // Cloth may be bought in another unit than the one it is priced in, so the purchase unit
  // replaces the quantity unit in a copy of the price. The currency stays that of the price.
  const purchaseUnit = price ? perUnit({ ...price, quantityUnitLabel: price.purchaseUnitLabel }, '/') : '';
  // The order of the keys is the order of the lines.
  const lines = {
    '坯布：': item.rawCloth?.name,
    '成品：': item.procedureProductVariant?.name,
    '供应商：': item.rawClothSupplier?.name,
    '单价：': showsPurchasePrice && priced(price?.purchasePrice, purchaseUnit),
    '纺织厂编号：': item.factoryCode,
  };
  // A line without a value is left out, except 单价: whoever may see purchase prices finds it there
  // even when it is empty. For others its value is false, and both sides of the condition fail.
  return Object.entries(lines).map(
    ([label, value]) =>
      (value || (label === '单价：' && showsPurchasePrice)) && (
        <Line key={label} label={label} value={value} />
      ),
  );
}

type Work = Props['item']['productVariantProcedures'][number];

/**
 * Kind, factory and other fees vanish when they are missing or 0. The processing cost keeps its
 * line for those who may see it, empty if there is no amount.
 */
function Procedure({ procedure, showsCost }: { procedure: Work; showsCost: boolean }) {
  const { procedureKind, factory, cost, fee, compressionRate } = procedure;
  return (
    <View style={styles.procedure}>
      {!!procedureKind?.name && <Line label="工序：" value={procedureKind.name} />}
      {!!factory?.name && <Line label="工厂：" value={factory.name} />}
      {showsCost && (
        <Line
          label="加工费："
          value={cost ? `${cost}${perUnit(procedure, '/')}` : ''}
          percentage={compressionRate}
          badge="缩"
        />
      )}
      {!!fee && <Line label="其他费用：" value={`${fee}${unitFor(procedure, 'amount')}`} />}
    </View>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <View style={styles.mark} />
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      </View>
      {children}
    </View>
  );
}

type LineProps = {
  label: string;
  /**
   * false is allowed so that a value behind a condition, such as showsPurchasePrice && ..., can be
   * passed as it is.
   */
  value: string | number | false | null | undefined;
  /** Beside the value, with a badge that says of what it is. */
  percentage?: Amount;
  badge?: string;
};

/**
 * Percentage and badge appear together or not at all. The double negation matters: a bare 0 would
 * be rendered as text outside a Text, which React Native does not accept.
 */
const Line = ({ label, value, percentage, badge }: LineProps) => (
  <LabelledRow label={label}>
    <View style={styles.line}>
      <Text style={styles.value}>{withUnits(value)}</Text>
      {!!percentage && (
        <>
          <Text style={styles.percentage}>{withUnits(percentage)}%</Text>
          <Badge>{badge}</Badge>
        </>
      )}
    </View>
  </LabelledRow>
);

const styles = StyleSheet.create({
  // The floating cart must not cover the last line.
  panel: { padding: 10, paddingBottom: 130 },
  card: { paddingHorizontal: 15, paddingTop: 5 },
  section: { paddingVertical: 10 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  mark: { width: 3, height: 14, borderRadius: 2, backgroundColor: Colors.primary },
  title: Texts.quiet,
  procedure: { paddingBottom: 8 },
  line: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  value: { ...Texts.body, flexShrink: 1, lineHeight: 21 },
  percentage: { ...Texts.quiet, marginLeft: 10 },
});
