import { useApiKey } from '@/core/account/useAccount';
import { useAvailableBalance } from '@/core/balances/balanceHooks';
import { useTranslators } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { PositionSheet, useAmountEntry } from '@/features/bots';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import { quotePrice } from '@/ui/numbers/priceTexts';
import { BalanceHelp } from '../form/BalanceHelp';
import { FactRows } from '../parts/FactRows';
import { recurringQuote } from '../quotes';
import type { SheetProps } from '../recurringBot';
import { averageAfter } from './averagePrice';
import { buyOnce } from './buyOnce';
import { operationIds } from './testIds';
import { useBuyMarket } from './useBuyMarket';

/** One more buy now, beside those that are planned. */
export function BuyOnceSheet({ bot, coin, desk }: SheetProps) {
  const theme = useTheme();
  const { $st, locale } = useTranslators();
  const { quote } = bot;
  const { base, baseDisplay, averagePrice } = coin;
  const { symbol, latest, least, places } = useBuyMarket(bot, coin);
  const funds = useAvailableBalance(true, base, quote, useApiKey());
  const entry = useAmountEntry({ coin: quote, places, least, most: funds?.quoteAvailable });
  const next = averageAfter(coin, entry.text, latest);
  const dollars = recurringQuote(quote);
  const price = (value: DecimalInput) =>
    value ? `${quotePrice(value, symbol ?? bot, locale)} ${quote}` : UNKNOWN_FIGURE;
  const afterwards = (): [string, string, string?] => {
    const title = $st('enhance_aip_add_invest_average_cost');
    if (!next) return [title, UNKNOWN_FIGURE];
    const change = NumberCommonUtils.toPercent(next.change.toNumber());
    const color = next.change.gt(0) ? theme.increase : theme.decrease;
    return [title, `${price(next.price)} (${change})`, next.change.isZero() ? undefined : color];
  };
  const rows = [
    [$st('recurring_average_so_far'), price(averagePrice)],
    [$st('recurring_price_now', { coin: baseDisplay }), price(latest)],
    ...(averagePrice ? [afterwards()] : []),
  ] as const;
  return (
    <PositionSheet
      title="copy_trade_action_add_invest"
      text="enhance_aip_add_invest_buy_once_tips"
      entry={entry}
      onConfirm={(amount) => buyOnce(bot.id, amount, desk)}
    >
      {dollars && (
        <BalanceHelp base={base} amount={entry.text} quote={dollars} least={least} funds={funds} canSwitch={false} />
      )}
      <FactRows testID={operationIds.average} rows={rows} isRuled />
    </PositionSheet>
  );
}
