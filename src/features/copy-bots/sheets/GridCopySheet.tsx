import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { of } from 'rxjs';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useTicker } from '@/core/market/tickerHooks';
import { amountToGive } from '@/core/swap/estimate';
import { useSwapBook } from '@/core/swap/useSwapBook';
import { type SwapRange, type SwapWay, useSwapDeal, useSwapRange } from '@/core/swap/useSwapDeal';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { GetMoreCoins, PositionSheet, shortfallOf, useAmountEntry } from '@/features/bots';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { profitPerGridDesc, shownProfitPerGrid } from '@/lib/bot-trading/grid/profitPerGrid';
import { useFeeRate } from '@/lib/bot-trading/grid/serviceHooks';
import { amountText, fromTo, priceText, priceWithCoin } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { GRID_TYPE } from '@/lib/trade/wireBotSettings';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { LEAST_PART } from '@/lib/trade/wireOneStep';
import { Loaded } from '@/ui/loading/Loaded';
import { toastBottom } from '@/ui/overlays/toast';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { stopPrices } from '../stopPrices';
import { copyIds } from '../testIds';
import { PayWith } from './PayWith';
import { usePayWays } from './payWays';
import { tierOf } from './tiers';
import { useConfirmCopy } from './useConfirmCopy';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    changed: { marginBottom: 16 },
    tip: { marginTop: 10, fontSize: 13, lineHeight: 18, color: theme.accent },
  });

const TIP_HEIGHT = 40;

/** Money that was changed into the bot's coin for a copy that then didn't start. */
interface Changed {
  /** Amount that was changed, such as "0.3 ETH". */
  given: string;
  received: string;
}

interface FormProps {
  bot: WireCopyBot;
  /** Pair on which the user's coin is changed into the bot's coin. Absent if they pay with the bot's coin itself. */
  way?: SwapWay;
  payWith: { coins: readonly string[]; chosen: string; onChoose: (coin: string) => void };
  changed?: Changed;
  onChanged: (changed: Changed) => void;
}

const OWN_COIN: SwapWay = { from: '', to: '', symbol: undefined, isBuy: false };

/** Time between two looks at the order book, in milliseconds. */
const BOOK_INTERVAL = 1000;

/**
 * Least amount of a coin that brings enough for a copy, also if the price gets a little worse meanwhile. Empty if the
 * order book takes nothing; nothing while the book isn't known.
 */
function useLeastToGive(way: SwapWay, range: SwapRange, wanted: DecimalInput): string | undefined {
  const { symbol, isBuy, takerFee } = way;
  const book = useSwapBook(symbol ?? {}, BOOK_INTERVAL);
  if (!symbol || !book || !takerFee) return undefined;
  const enough = new SafeDecimal(wanted).div(LEAST_PART);
  const least = amountToGive({ symbol, isBuy, spread: takerFee }, enough, isBuy ? book.asks : book.bids);
  if (least.isZero()) return '';
  return SafeDecimal.max(least, range.limits?.min).toDP(range.decimals, SafeDecimal.ROUND_UP).toString();
}

/**
 * Field for the amount that the user pays, with the amount that the copy gets in the bot's coin. If the user pays with
 * another coin, the copy gets at least that amount.
 */
function usePayment({ bot, way, changed }: FormProps, leastOfBot: string) {
  const { investment_token: coin, precision: places } = bot;
  const own = useCoinBalance(coin)?.available;
  const { fee: takerFee } = useFeeRate(way?.symbol, useTradeAPI(), 'taker');
  const order = { ...(way ?? OWN_COIN), takerFee };
  const range = useSwapRange(order);
  const least = useLeastToGive(order, range, leastOfBot);
  const isMarketThin = range.limits !== undefined && new SafeDecimal(range.available).gt(range.limits.max);
  const entry = useAmountEntry(
    way
      ? {
          coin: way.from,
          places: range.decimals,
          // While the order book isn't known, neither is the most that it takes.
          most: least === undefined ? undefined : range.most,
          mostName: isMarketThin ? 'copy_market_takes' : undefined,
          least,
        }
      : { coin, places, most: own, least: leastOfBot, startsWith: changed?.received },
  );
  const deal = useSwapDeal(order, range, entry.text);
  if (!way) return { entry, amount: entry.text || '0', isReady: entry.isReady };
  const amount = SafeDecimal.mul(deal?.estimate?.quantityDisplay, LEAST_PART).toDP(places, SafeDecimal.ROUND_DOWN);
  return { entry, deal, amount: amount.toString(), isReady: entry.isReady && amount.gte(leastOfBot) };
}

/** Warning that the price is outside the bot's range, and what a copy does then. */
function rangeWarning({ params }: WireCopyBot, price: number | undefined, $st: Translate): string | undefined {
  const { base = '', quote = '', top, bottom } = params ?? {};
  if (!price || top === undefined || bottom === undefined) return undefined;
  const now = priceWithCoin(price, quote, { exact: true });
  if (new SafeDecimal(price).gt(top)) return $st('copy_above_range', { price: now });
  return new SafeDecimal(price).lt(bottom) ? $st('copy_below_range', { price: now, base }) : undefined;
}

/** Profit of each buy and its sale in a copy with `count` prices; empty while it isn't known. */
function useProfitOfGrids({ params }: WireCopyBot, count: number | undefined): string {
  const { base = '', quote = '', top, bottom, grid_type } = params ?? {};
  const { fee } = useFeeRate({ base, quote }, useTradeAPI());
  const precision = useSymbol(base, quote)?.precision;
  if (!top || !bottom || !count || !fee || precision === undefined) return '';
  const gridType = grid_type === GRID_TYPE.geometric ? GRID_TYPE.geometric : GRID_TYPE.arithmetic;
  return profitPerGridDesc(shownProfitPerGrid({ top, bottom, count, gridType }, fee, precision));
}

function GridCopyForm(props: FormProps) {
  const { bot, payWith, changed, onChanged } = props;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const api = useTradeAPI();
  const { investment_token: coin, invest_min, precision, params } = bot;
  const { top, bottom, row } = params ?? {};
  const isTold = params !== undefined && top !== undefined;
  const presets = useAnswer(bot.qv_order_id, () => (isTold ? api.queryGridV4PresetCreateParams(params) : of([])));
  const least = new SafeDecimal(presets.data?.[0]?.min_quote_total_investment ?? invest_min)
    .toDP(precision, SafeDecimal.ROUND_UP)
    .toString();
  const { entry, deal, amount, isReady: isPaid } = usePayment(props, least);
  const tier = presets.data && tierOf(presets.data, amount);
  const profit = useProfitOfGrids(bot, tier?.row);
  const pace = tier?.daily_paired_count ?? -1;
  /** Whether the service chooses the number of grids: it names none, or the settings are hidden. */
  const isOpen = presets.data?.length === 0;
  // The user agrees to the number of grids, too. So that has to be known first.
  const isReady = isPaid && (isOpen || tier !== undefined);
  const latest = useTicker(params?.base, params?.quote)?.latest;
  const warning = rangeWarning(bot, latest, $st);
  const facts: MoneyFact[] = [];
  if (isTold) {
    const value = `${fromTo(priceText(bottom, { exact: true }), priceText(top, { exact: true }))} ${params.quote}`;
    facts.push({ name: 'range', title: $st('copy_price_range'), value });
    if (tier) facts.push({ name: 'grids', title: $st('copy_grids'), value: String(tier.row - 1) });
    if (profit) facts.push({ name: 'gridProfit', title: $st('grid_profit_rate'), value: profit });
  }
  facts.push(...stopPrices(bot, $st, latest));
  const confirm = useConfirmCopy(
    bot,
    {
      amount,
      deal,
      facts,
      row: tier?.row,
      note: $st('copy_grid_note', { base: params?.base ?? '' }),
      // Since the user typed the amount, the balance may have been spent, or the price of another coin may have got
      // worse. Where `deal` has an error, the question shows that one.
      warning: (!deal?.error && entry.error) || warning,
      isReady,
    },
    (given, received) => onChanged({ given, received }),
  );
  const missing = payWith.coins.length > 1 ? undefined : shortfallOf(coin, entry.most, entry.text, least);
  return (
    <PositionSheet
      title="copy_trade_action"
      action="copy_continue"
      text="copy_grid_text"
      entry={{ ...entry, isReady, isWaiting: entry.isWaiting || presets.isLoading }}
      head={
        <>
          {changed && (
            <View style={styles.changed}>
              <Notes
                isWarning
                testID={copyIds.changed}
                lines={[$st('copy_changed', { given: changed.given, received: amountText(changed.received, coin) })]}
              />
            </View>
          )}
          {payWith.coins.length > 1 && <PayWith {...payWith} />}
        </>
      }
      onConfirm={() => (presets.failure ? toastBottom($st('copy_tiers_unknown')) : void confirm())}
    >
      {missing && <GetMoreCoins {...missing} />}
      {deal?.estimate && entry.text !== '' && (
        <Text testID={copyIds.brings} style={styles.tip}>
          {$st('copy_brings', { amount: amountText(deal.estimate.quantityDisplay, coin) })}
        </Text>
      )}
      {isTold && !isOpen && (
        <Loaded of={presets} height={TIP_HEIGHT}>
          {() => (
            <Text testID={copyIds.tier} style={styles.tip}>
              {isReady && tier
                ? [
                    $st('copy_tier', { count: tier.row - 1, all: (row ?? tier.row) - 1 }),
                    profit && $st('copy_tier_profit', { profit }),
                    // A bot doesn't trade while the price is outside its range.
                    pace >= 0 && !warning && $st('copy_tier_pace', { times: pace }),
                  ]
                    .filter(Boolean)
                    .join(' ')
                : $st('copy_tier_hint', { all: (row ?? 2) - 1 })}
            </Text>
          )}
        </Loaded>
      )}
    </PositionSheet>
  );
}

/**
 * Sheet that copies a grid. The copy has as many of the original's prices as the money is enough for. The user can pay
 * with any of their coins.
 */
export function GridCopySheet({ bot }: { bot: WireCopyBot }) {
  const { investment_token: coin, invest_min } = bot;
  const ways = usePayWays(coin);
  const own = useCoinBalance(coin)?.available;
  const [chosen, choose] = useState<string>();
  const [changed, setChanged] = useState<Changed>();
  const isRich = own !== undefined && new SafeDecimal(own).gte(invest_min);
  // The coin is chosen once. A balance that changes while the user types must not switch the amount from dollars to
  // another coin.
  if (chosen === undefined && own !== undefined && (isRich || ways.length > 0)) {
    choose(isRich ? coin : ways[0]?.from);
  }
  const from = chosen ?? coin;
  return (
    <GridCopyForm
      // The key clears the amount when the coin changes: 100 dollars aren't 100 of another coin.
      key={`${from} ${changed?.received}`}
      bot={bot}
      way={ways.find((way) => way.from === from)}
      payWith={{ coins: [coin, ...ways.map((way) => way.from)], chosen: from, onChoose: choose }}
      changed={from === coin ? changed : undefined}
      onChanged={(now) => {
        BalanceProvider.instance.notifyRefreshBalance();
        setChanged(now);
        choose(coin);
      }}
    />
  );
}
