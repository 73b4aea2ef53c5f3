/*
 * Shows the locked margin, the liquidation price and the current price of a grid, with the forms
 * that move margin below them. For a grid with a loan, LoanMarginForms requests the debt, the
 * leverage terms and the open orders, and derives from them what can be taken out and the
 * liquidation price after a change. For other grids the spare margin follows from the order alone.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { combineLatest, map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { useOfBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { MarginForms } from '@/features/bots';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { loanDebt } from '../loanDebt';
import { hasLoan, type MarginGrid } from '../pairGrid';
import { gridIds } from '../testIds';
import { type LoanCover, liquidationPriceOf, loanCover, spareMargin } from './loanCover';

const PLACES = 8;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { margin: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
  });

function Row({ name, value }: { name: string; value: string }) {
  const styles = useStyle(createStyles);
  return (
    <LeftRightTextRow leftText={name} rightText={value} leftTextStyle={styles.name} rightTextStyle={styles.value} />
  );
}

/** Facts that decide how much margin a loan needs; nothing while one of them isn't known. */
function useLoanCover(bot: MarginGrid): LoanCover | undefined {
  const { id, orderType, base, quote } = bot;
  // combineLatest gives nothing until all three sources have answered, so the cover never rests on
  // partial facts. The debt includes interest: a loan of 100 with an interest of 2 counts as 102.
  const { data } = useOfBot(id, 'loan cover', (api) =>
    combineLatest({
      debt: api.requestLoanRecords(id, 1, 1).pipe(map(loanDebt)),
      terms: api.queryLeverageTradeInfo(base, quote),
      orders: api.getQueryGridOpenOrdersObservable(id, orderType),
    }),
  );
  return data && loanCover(bot, data);
}

/**
 * LoanMarginForms works out spare and children itself, so callers can't pass them.
 */
interface FormProps extends Omit<ComponentProps<typeof MarginForms>, 'spare' | 'children'> {
  bot: MarginGrid;
  price: number | undefined;
  /**
   * The panel's own formatter, so that the price after a change reads like the prices in the card.
   */
  inQuote: (price: SafeDecimal | undefined) => string;
}

/**
 * Forms for the margin behind a loan. They tell at which price, after a change, the coins would no longer cover the
 * loan.
 */
function LoanMarginForms({ price, inQuote, ...props }: FormProps) {
  const $st = useStr();
  const cover = useLoanCover(props.bot);
  // The margin may be in either coin of the pair; this decides which side of the cover a change
  // counts toward.
  const isBase = props.coin === props.bot.base;
  const { lockedMargin } = getInnerOrder(props.bot);
  // Needs both the cover and a price, and a price of 0 counts as missing. Until then spare is
  // undefined, which differs from a spare of 0.
  const spare = cover && price ? spareMargin(cover, lockedMargin, isBase, price) : undefined;
  const name = isBase ? 'base' : 'quote';
  // Only the margin's side of a copied cover changes: with the margin in base, a base of 2 and a
  // change of 0.5, the price is worked out for 2.5. The cover stays as it was, so each change
  // starts from the same amounts.
  const priceAfter = (change: SafeDecimal) =>
    inQuote(cover && liquidationPriceOf({ ...cover, [name]: cover[name].add(change) }));
  // Rounded down, since rounding up could offer more than can be spared: at 8 places, 0.123456789
  // becomes 0.12345678.
  return (
    <MarginForms {...props} spare={spare?.toDP(props.places, SafeDecimal.ROUND_DOWN).toString()}>
      {(change) => (
        <View testID={gridIds.liquidation}>
          <Row name={$st('future_margin_liq_after')} value={priceAfter(change)} />
        </View>
      )}
    </MarginForms>
  );
}

/** Puts margin into a grid that trades with borrowed coins, or takes it out again. */
export function MarginTransferPanel({ bot, onMoved }: { bot: MarginGrid; onMoved: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { base, quote } = bot;
  const symbol = useSymbol(base, quote);
  const price = useTickerWithExchangeInterval(base, quote, 1000)?.latest;
  const { lockedMargin, initMargin, liquidatedPrice, earnCoin } = getInnerOrder(bot);
  // With || an empty earnCoin also falls back to the quote coin, which ?? would let through.
  const coin = earnCoin || quote;
  // The bot takes the place of the symbol while useSymbol has none, so prices can be written from
  // the start.
  const inQuote = (value: number | SafeDecimal | undefined) => priceWithCoin(value, quote, symbol ?? bot);
  const forms = { bot, coin, places: PLACES, onMoved };
  // Without a loan, only what exceeds the initial margin is spare: 120 locked with 100 at the
  // start leaves 20. If less than the initial margin is locked, the maximum keeps the result at 0
  // instead of a negative amount.
  return (
    <View>
      <View style={styles.card}>
        <Row name={$st('margin_setting_margin')} value={amountText(lockedMargin, coin)} />
        <Row name={$st('margin_setting_liquidation')} value={inQuote(liquidatedPrice)} />
        <Row name={$st('margin_setting_price')} value={inQuote(price)} />
      </View>
      {hasLoan(bot) ? (
        <LoanMarginForms {...forms} price={price} inQuote={inQuote} />
      ) : (
        // The margin that the grid began with can't be taken out.
        <MarginForms {...forms} spare={SafeDecimal.max(0, new SafeDecimal(lockedMargin).sub(initMargin)).toString()} />
      )}
    </View>
  );
}
