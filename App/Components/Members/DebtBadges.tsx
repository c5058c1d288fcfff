import { StyleSheet, View } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { dealNumber, numberTyped } from '@/Utilities/numbers';
import { Badge } from '../Display/Badge';

type Amount = string | number | null | undefined | false;

type Props = {
  /** What is owed, with its currency where there are several. */
  owed?: Amount;
  /** Paid in advance. */
  deposit?: Amount;
  overdueDays?: number | null;
};

/** Nothing may come as 0, as "0.0" or not at all, and amounts of several currencies as one text. */
const telling = (word: string, amount: Amount) =>
  !!amount &&
  Number(amount) !== 0 &&
  `${word} ${String(amount).replace(/\d+(,\d{3})*(\.\d+)?/g, (figure) => dealNumber(numberTyped(figure)))}`;

/** How a company in a directory stands with us. */
export function DebtBadges({ owed, deposit, overdueDays }: Props) {
  const badges = [
    { text: telling('欠', owed), color: '#FA5C4A', light: '#FFEAE8' },
    { text: telling('定', deposit), color: Shades.activeTab, light: '#EBF6FF' },
    { text: !!overdueDays && `逾 ${overdueDays} 天`, color: '#E07000', light: '#FFF3E2' },
  ].filter(({ text }) => text);
  return (
    badges.length > 0 && (
      <View style={styles.badges}>
        {badges.map(({ text, color, light }) => (
          <Badge key={color} backgroundColor={light} textStyle={{ color }}>
            {text}
          </Badge>
        ))}
      </View>
    )
  );
}

const styles = StyleSheet.create({ badges: { flexDirection: 'row', gap: 6, overflow: 'hidden' } });
