import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useBotOrdersTickerWebsocket } from '@/core/market/botOrderTickers';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { usePageFocused } from '@/core/PageFocusManager';
import {
  InvestedAndProfit,
  OrderCardItem,
  OrderCardPriceItem,
  useBotFigures,
  useGridOrderLayoutInfo,
} from '@/features/bots';
import { amountText, priceText } from '@/lib/common/figures';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { AnyRecurringBuy } from '../recurringBot';
import { recurringIds } from '../testIds';
import { CardHints } from './CardHints';
import { NextBuyCell } from './NextBuyCell';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  /** A cell as wide as two figures. It begins under the second figure of the row above. */
  wide: { flex: 2, flexDirection: 'row', marginLeft: -4 },
});

/** Figures on a card beside the profit, the same for both kinds of recurring buy. */
export interface BuyFacts {
  base: string;
  baseDisplay: string;
  /** Cost of all buys so far, in the quote coin. */
  spent: number;
  averagePrice: number;
  count: string;
  bought: number;
  /** Price at which the bot ended. */
  closePrice?: number;
}

/** A figure that only some bots have. */
interface MoreFact {
  title: string;
  badge?: string;
  value: string;
  color?: string;
}

interface Props {
  bot: AnyRecurringBuy;
  visible: boolean;
  facts: BuyFacts;
  more: readonly MoreFact[];
}

/** Cell with the current price, which opens its chart. For a bot that has ended: the price at its end. */
function PriceCell({ bot, visible, facts: { base, closePrice } }: Omit<Props, 'more'>) {
  const $st = useStr();
  const { quote } = bot;
  const symbol = useSymbol(base, quote);
  const isActive = usePageFocused() && visible && !closePrice;
  const tickers = useBotOrdersTickerWebsocket(ExchangeDataProvider.market, [bot], isActive);
  const ticker = [...(tickers?.values() ?? [])].find((each) => each.base === base);
  const value = priceText(closePrice || ticker?.latest, symbol ?? bot);
  if (closePrice) {
    return <OrderCardItem title={$st('grid_closed_price')} badge={quote} value={value} isRunning={false} />;
  }
  return (
    <OrderCardPriceItem
      title={$st('grid_current_price_pro')}
      badge={quote}
      value={value}
      onGotoKline={symbol && (() => navigate(MainRouterName.CoinMarket, { symbol }))}
    />
  );
}

/** Body of a card: what a recurring buy has spent and bought, and when it buys again. */
export function RecurringCardBody({ bot, visible, facts, more }: Props) {
  const $st = useStr();
  const { isRunning, quote } = bot;
  const { base, baseDisplay, spent, averagePrice, count, bought, closePrice } = facts;
  const sections = useGridOrderLayoutInfo(bot);
  const symbol = useSymbol(base, quote);
  const figures = useBotFigures(bot, visible && !closePrice);
  const nextBuy = isRunning && <NextBuyCell bot={bot} visible={visible} />;
  return (
    <View>
      <CardHints bot={bot} visible={visible} />
      <InvestedAndProfit figures={figures} coin={quote} investment={spent} isRunning={isRunning} />
      {sections.params && (
        <>
          <View style={styles.row}>
            <PriceCell bot={bot} visible={visible} facts={facts} />
            <OrderCardItem
              title={$st('aipcard_average_buy_price')}
              badge={quote}
              value={priceText(averagePrice, symbol ?? bot)}
              isRunning={isRunning}
            />
            <OrderCardItem
              title={$st('copy_enhance_aip_my_bot_times')}
              value={count}
              isRunning={isRunning}
              atEnd
              testID={recurringIds.count}
            />
          </View>
          <View style={styles.row}>
            <OrderCardItem
              title={$st('aipcard_buy_amount')}
              badge={baseDisplay}
              value={amountText(bought, baseDisplay, { unit: false })}
              isRunning={isRunning}
            />
            {more.map((fact, index) => (
              <OrderCardItem key={fact.title} {...fact} isRunning={isRunning} atEnd={index === more.length - 1} />
            ))}
            {more.length === 0 && <View style={styles.wide}>{nextBuy}</View>}
          </View>
          {more.length > 0 && isRunning && <View style={styles.row}>{nextBuy}</View>}
        </>
      )}
    </View>
  );
}
