/*
 * Shows cards with what a grid began with and, once it has ended, what was given back and what was
 * traded at the end. The state picks the parts: `Closing` is mounted only for an ended bot, so its
 * queries for closing orders and loans start no earlier. Inside it, a bot with a loan and one
 * without take different ways to the same `Returned` card. `useTexts` gives the parts one way to
 * write amounts and prices.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useOfBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { coinsAfterDebt, drawnProfit, FactsCard, sharedAtEnd, useDesk } from '@/features/bots';
import { useFeeRate } from '@/lib/bot-trading/grid/serviceHooks';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { Text } from '@/ui/text/Text';
import { loanDebt } from '../../loanDebt';
import { coinsOf, hasLoan } from '../../pairGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: { marginTop: 6, marginHorizontal: 16, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * Prices are written for the pair in `symbolInfo`; the bot itself stands in while that is missing.
 */
function useTexts() {
  const $st = useStr();
  const { bot, symbolInfo } = useOrderDetailEnv();
  const pair = symbolInfo ?? bot;
  return {
    $st,
    base: (amount: number | SafeDecimal) => amountText(amount, bot.baseDisplay),
    quote: (amount: number | SafeDecimal) => amountText(amount, bot.quote),
    price: (price: number | SafeDecimal) => priceWithCoin(price, bot.quote, pair),
  };
}

/**
 * Sums the filled figures, not the ordered ones, so an order that was filled in part counts with
 * that part.
 */
function sumOf(orders: readonly SpotOrder[]) {
  const sum = (figure: 'filled_amount' | 'filled_value') =>
    SafeDecimal.sum(orders.map(({ exchangeCustomOrder }) => exchangeCustomOrder[figure]));
  return { amount: sum('filled_amount'), value: sum('filled_value') };
}

/** Coins that the bot sold or bought as it ended. */
function ClosingTrade() {
  const { $st, base, price } = useTexts();
  const { id, orderType } = useOrderDetailEnv().bot;
  const { data } = useOfBot(id, 'closing orders', (api) => api.queryBotExchangeCloseOrderList(id, orderType));
  const [first] = data ?? [];
  // Nothing is drawn while the answer is awaited, nor when there were no closing orders.
  if (!data || !first) return null;
  const isSale = first.exchangeCustomOrder.side === 'sell';
  const { amount, value } = sumOf(data);
  // Orders that filled nothing end here, before the division by the amount. The average is
  // weighted: 2 coins for 200 and 1 for 130 make 330 / 3 = 110, not 115.
  if (amount.isZero()) return null;
  return (
    <FactsCard
      rows={[
        [$st(isSale ? 'transaction_auto_sold_amount' : 'transaction_auto_buy_amount'), base(amount)],
        [$st(isSale ? 'transaction_auto_sold_avg_price' : 'transaction_auto_buy_avg_price'), price(value.div(amount))],
      ]}
    />
  );
}

function Returned({ base: baseLeft, quote: quoteLeft }: Record<'base' | 'quote', number | SafeDecimal>) {
  const styles = useStyle(createStyles);
  const { $st, base, quote } = useTexts();
  const { bot } = useOrderDetailEnv();
  return (
    <>
      <FactsCard
        rows={[
          [$st('transaction_grid_close_base_left', { base: bot.baseDisplay }), base(baseLeft)],
          [$st('transaction_grid_close_quote_left', { quote: bot.quote }), quote(quoteLeft)],
        ]}
      />
      <Text style={styles.tip}>{$st('transaction_grid_close_bottom_tip')}</Text>
    </>
  );
}

/**
 * Coins that the owner of a bot with borrowed coins got back. The bot's record counts the borrowed ones too, which went
 * to the exchange.
 */
function ReturnedAfterLoan() {
  const { bot, grid } = useOrderDetailEnv();
  const { data } = useOfBot(bot.id, 'loan', (api) => api.requestLoanRecords(bot.id, 1, 1));
  const { fee } = useFeeRate(bot, useDesk().api);
  // Until the loan has been read, the debt is passed as unknown. Without a result NaN is handed
  // on, not the record's amounts, since those still include the borrowed coins.
  const own = coinsAfterDebt(coinsOf(bot), bot.base, data ? loanDebt(data) : 'unknown', grid.closedPrice, fee);
  return <Returned {...(own ?? { base: Number.NaN, quote: Number.NaN })} />;
}

function ReturnedAfterShare() {
  const { bot, grid } = useOrderDetailEnv();
  const part = { coin: bot.quote, amount: sharedAtEnd(bot) };
  // Treats the shared amount as a debt in the quote coin. If that gives no result, the recorded
  // amounts are shown as they are.
  const own = coinsAfterDebt(grid, bot.base, part, grid.closedPrice);
  return <Returned {...(own ?? { base: grid.baseAmount, quote: grid.quoteAmount })} />;
}

/** Coins and profit that the owner of a closed bot got back. */
function Closing() {
  const { $st, quote } = useTexts();
  const { bot, grid } = useOrderDetailEnv();
  // A grid with `convertCoin` set gets no card of returned coins, but its drawn profit and closing
  // trade are still shown.
  const drawn = drawnProfit(bot);
  return (
    <>
      {!grid.convertCoin && (hasLoan(bot) ? <ReturnedAfterLoan /> : <ReturnedAfterShare />)}
      {drawn.gt(0) && <FactsCard rows={[[$st('grid_profit_extract_4'), quote(drawn)]]} />}
      <ClosingTrade />
    </>
  );
}

function Opening() {
  const { $st, base, quote, price } = useTexts();
  const { bot, grid } = useOrderDetailEnv();
  const { initBaseAmount, initQuoteAmount, openInitPrice, openAction, openBaseAmount } = grid;
  // A grid that began with both coins shows the two amounts, and the opening trade below is passed
  // over.
  if (initBaseAmount > 0 && initQuoteAmount > 0) {
    return (
      <FactsCard
        rows={[
          [$st('transaction_grid_open_base_amount', { base: bot.baseDisplay }), base(initBaseAmount)],
          [$st('transaction_grid_open_quote_amount', { quote: bot.quote }), quote(initQuoteAmount)],
        ]}
      />
    );
  }
  if (!openInitPrice) return null;
  // A missing `openAction` counts as a buy, as only 'sell' is told apart.
  const isBuy = openAction !== 'sell';
  const opened = $st(isBuy ? 'trade_create_init_buy_base' : 'trade_create_init_sell_base');
  const average = $st(isBuy ? 'trade_create_init_buy_base_avg_price' : 'trade_create_init_sell_avg_price');
  return (
    <FactsCard
      rows={[...(openBaseAmount > 0 ? [[opened, base(openBaseAmount)] as const] : []), [average, price(openInitPrice)]]}
    />
  );
}

/** What the bot began with, and what it ended with. */
export function OpeningAndClosing() {
  const { state } = useOrderDetailEnv().bot;
  // A bot that is still being canceled counts as open; a state other than these two counts as
  // closed.
  const isClosed = state !== ExchangeOrderStatus.submitted && state !== ExchangeOrderStatus.canceling;
  return (
    <>
      {isClosed && <Closing />}
      <Opening />
    </>
  );
}
