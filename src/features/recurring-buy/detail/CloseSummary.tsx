/*
 * Shows how a stopped recurring buy ended: the time, what is left for the user, what was held at
 * the close, and the profit share if there is one. The share is worked out first and taken off the
 * remaining coins and quote money, and the result fills the headline row. Whether the coins were
 * converted decides the rest: a converted bot gets rows about the sale, and perhaps a link for
 * leftover coins, while another gets a note that the coins were returned.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { coinsAfterDebt } from '@/features/bots';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { sharedProfit } from '@/lib/trade/profit/orderProfit';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { FactRows } from '../parts/FactRows';
import type { RecurringDetail } from './recurringDetail';
import { recurringDetailIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginHorizontal: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    note: { marginTop: 8 },
    link: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 8 },
    linkText: { fontSize: 13, color: theme.zorvik },
  });

/** What a bot held when it was stopped, and what became of it. */
export function CloseSummary({ bot, coin }: RecurringDetail) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  const { quote, closeTimestamp, exchangeEnhancedAipOrder: record } = bot;
  const { base, baseDisplay, currentBaseAmount: left, closedBaseAmount: held, closePrice } = coin;
  const symbol = useSymbol(base, quote);
  // Separates the two endings. When true, the coins were sold for the quote coin; when false, they
  // stayed as they were.
  const isSold = record.convertCoin;
  const amount = (value: DecimalInput, name: string) => amountText(value, name);
  /** Text with both amounts. An amount of 0 is left out. */
  const both = (coins: DecimalInput, money: DecimalInput) => {
    // The money is tested first, so if both amounts are 0 the text still shows the coins as 0
    // instead of being blank.
    if (new SafeDecimal(money).isZero()) return amount(coins, baseDisplay);
    return new SafeDecimal(coins).isZero()
      ? amount(money, quote)
      : `${amount(coins, baseDisplay)} + ${amount(money, quote)}`;
  };
  const shared = sharedProfit(bot);
  // What the bot has after its end, before the share is taken off. This differs from `held` and
  // `closedQuoteAmount` below, which tell what it had at the moment of closing.
  const ended = { baseAmount: left, quoteAmount: record.currentQuoteAmount };
  // The share is a debt in the quote coin. The close price lets it be paid in coins if there is no
  // quote money: 11 USDT at 60000 takes about 0.000183 BTC. The result can be missing, and the row
  // then shows the placeholder for an unknown figure.
  const own = coinsAfterDebt(ended, base, { coin: quote, amount: shared }, closePrice);
  // A sale can leave some coins behind. They get their own note and the link to the swap page.
  const hasRest = isSold && left > 0;
  // Three outcomes: the amount that a sale left over, the text for returned coins, or `false` if
  // all was sold, which renders no note.
  const note = hasRest
    ? $st('recurring_close_rest', { amount: amountText(left, baseDisplay, { unit: false }), base: baseDisplay })
    : !isSold && $st('recurring_close_returned');
  // Used only for a converted bot. The sold amount is what was held less what is left: 0.006 held
  // and 0.0001 left give 0.0059. The bot stands in for the symbol in the price format while
  // `useSymbol` gives none.
  const sale: [string, string][] = [
    [
      $st('sc_transaction_coin_auto_sold_amount', { coin: baseDisplay }),
      amount(new SafeDecimal(held).sub(left), baseDisplay),
    ],
    [
      $st('sc_transaction_coin_auto_sold_avg_price', { coin: baseDisplay }),
      priceWithCoin(closePrice, quote, symbol ?? bot),
    ],
  ];
  // The order here is the order on the card. The last row needs a share above 0, so a bot without
  // one doesn't show an empty share.
  const rows = [
    ...(isSold ? sale : []),
    [$st('d_position_close_coin_amount'), both(held, record.closedQuoteAmount)] as const,
    ...(shared.gt(0) ? [[$st('recurring_share'), amount(shared, quote)] as const] : []),
  ];
  return (
    <View testID={recurringDetailIds.closing} style={styles.card}>
      <Text style={styles.text}>{dates.year_second(closeTimestamp)}</Text>
      <LeftRightTextRow leftText={$st('recurring_held')} rightText={own ? both(own.base, own.quote) : UNKNOWN_FIGURE} />
      {note && <Text style={[styles.text, styles.note]}>{note}</Text>}
      {hasRest && (
        <TouchableOpacity
          testID={recurringDetailIds.smallAssets}
          accessibilityRole="link"
          hitSlop={8}
          style={styles.link}
          onPress={() => navigate(MainRouterName.AssetSwap)}
        >
          <Text style={styles.linkText}>{$st('recurring_small_assets')}</Text>
          <Icon name="chevronRight" size={14} color={theme.zorvik} />
        </TouchableOpacity>
      )}
      <FactRows rows={rows} isRuled />
    </View>
  );
}
