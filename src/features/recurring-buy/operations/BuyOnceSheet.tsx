/*
 * Offers a single extra buy and previews what it does to the average price. The typed amount and
 * the latest price give the new average, which is shown beside the old average and the current
 * price. The shared position sheet owns the confirmation and hands the amount to buyOnce.
 */
import { useApiKey } from '@/core/account/useAccount';
import { useAvailableBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { PositionSheet, useAmountEntry } from '@/features/bots';
import { percentText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { BalanceHelp } from '../form/BalanceHelp';
import { FactRows } from '../parts/FactRows';
import { recurringQuote } from '../quotes';
import type { SheetProps } from '../recurringBot';
import { averageAfter } from './averagePrice';
import { buyOnce } from './buyOnce';
import { operationIds } from './testIds';
import { useBuyMarket } from './useBuyMarket';

/** Sheet that buys once more now, beside the planned buys. */
export function BuyOnceSheet({ bot, coin, desk }: SheetProps) {
  const $st = useStr();
  const { quote } = bot;
  const { base, baseDisplay, averagePrice } = coin;
  const { symbol, latest, least, places } = useBuyMarket({ bot, coin, desk });
  const funds = useAvailableBalance(true, base, quote, useApiKey());
  // The upper bound is the available balance, so there is none until that is known.
  const entry = useAmountEntry({ coin: quote, places, least, most: funds?.quoteAvailable });
  const next = averageAfter(coin, entry.text, latest);
  const dollars = recurringQuote(quote);
  const price = (value: DecimalInput) => priceWithCoin(value, quote, symbol ?? bot);
  const colorOf = useGainColor();
  // A row is title, text and an optional colour. Without a result the text is the unknown figure
  // and carries no colour.
  const afterwards = (): [string, string, string?] => {
    const title = $st('enhance_aip_add_invest_average_cost');
    if (!next) return [title, UNKNOWN_FIGURE];
    // The sign is part of the text, and the colour is chosen from that text, so the two agree.
    const change = percentText(next.change.toNumber(), { sign: true });
    return [title, `${price(next.price)} (${change})`, colorOf(change)];
  };
  // The last row needs an earlier average: for a bot that has none, or 0, there is nothing to
  // compare the change with.
  const rows = [
    [$st('recurring_average_so_far'), price(averagePrice)],
    [$st('recurring_price_now', { coin: baseDisplay }), price(latest)],
    ...(averagePrice ? [afterwards()] : []),
  ] as const;
  // The amount to buy is the one that the sheet passes to onConfirm, whereas the help and the
  // preview follow the text while it is typed.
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
