/*
 * Builds the body of a smart trade's card, reading the state of the trade through the helpers of
 * smartTrade. hasProfit picks the head: either the invested sum with its profit, or the figures of
 * a trade with one side. Below it, if the layout shows its params section, come the prices that
 * were set, the trades that were made and, while the bot runs, the current price.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import {
  type BotBodyProps,
  InvestedAndProfit,
  OrderCardItem,
  RenderBorderContainer,
  useBotFigures,
  useGridOrderLayoutInfo,
} from '@/features/bots';
import { amountText, percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { hasProfit, pricesOf, type SmartTrade, tradesOf, turnOf } from '../smartTrade';
import { conditionalIds } from '../testIds';
import { PriceNow } from './PriceNow';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

/**
 * A component of its own, so that useBotFigures runs only for trades with a profit: a hook can't
 * be called under a condition in the body.
 */
function Result({ bot, visible }: BotBodyProps<'smart_trade'>) {
  const figures = useBotFigures(bot, visible);
  const { totalInvest } = bot.exchangeSmartTradeOrder;
  return <InvestedAndProfit figures={figures} coin={bot.quote} investment={totalInvest} isRunning={bot.isRunning} />;
}

/**
 * Figures of a trade that only buys or only sells, and so has no profit: its amount, and how far the price has to turn.
 */
function OneSide({ bot }: { bot: SmartTrade }) {
  const $st = useStr();
  const { amount, smartType } = bot.exchangeSmartTradeOrder;
  // The amount of a trade that only buys is in the quote coin, otherwise in the base coin: 500 is
  // then a sum to spend, 2 a quantity to sell.
  const isBuy = smartType === SmartTradeType.smart_trade_buy_only;
  const coin = isBuy ? bot.quote : bot.baseDisplay;
  // turnOf gives a fraction, so 0.01 is multiplied to 1 and reads as 1%.
  const turn = percentText(SafeDecimal.mul(turnOf(bot), 100));
  return (
    <RenderBorderContainer
      leftTitle={$st(isBuy ? 'conditional_card_spends' : 'conditional_card_sells')}
      profitTitle={$st(isBuy ? 'conditional_card_rise' : 'conditional_card_fall')}
      coin={coin}
      profitCoin=""
      left={amountText(amount, coin, { unit: false })}
      profit={turn}
      profitLength={turn.length}
      tone={bot.isRunning ? 'plain' : 'ended'}
    />
  );
}

/** Body of a smart trade's card: all prices that were set, whether each was reached, and what was bought and sold. */
export function SmartTradeCardBody({ bot, visible }: BotBodyProps<'smart_trade'>) {
  const $st = useStr();
  const theme = useTheme();
  const sections = useGridOrderLayoutInfo(bot);
  const { isRunning, base, baseDisplay, quote } = bot;
  const symbol = useSymbol(base, quote);
  const { bought, sold } = tradesOf(bot);
  const turn = turnOf(bot);
  // Gives undefined for a side that has not traded, and React draws nothing for it.
  const trade = (name: 'bought' | 'sold', of: typeof bought) =>
    of && (
      <OrderCardItem
        testID={conditionalIds[name]}
        title={$st(name === 'bought' ? 'conditional_card_bought' : 'conditional_card_sold')}
        badge={baseDisplay}
        value={amountText(of.amount, baseDisplay, { unit: false })}
        more={$st('conditional_card_at', { price: priceText(of.price, symbol ?? bot) })}
        isRunning={isRunning}
      />
    );
  const prices = pricesOf(bot).map(({ name, title, price, isReached }) => (
    <OrderCardItem
      key={name}
      testID={conditionalIds.price(name)}
      title={$st(title)}
      value={priceText(price, { exact: true })}
      more={$st(isReached ? 'conditional_reached' : 'conditional_not_reached')}
      moreColor={isReached ? theme.increase : theme.accentSub}
      isRunning={isRunning}
    />
  ));
  // Two or more prices get a row of their own, while a single one opens the next row beside the
  // trades. The turn is shown here just for trades with a profit, since OneSide has it for the
  // others, and is left out at zero.
  return (
    <View>
      {hasProfit(bot) ? <Result bot={bot} visible={visible} /> : <OneSide bot={bot} />}
      {sections.params && prices.length > 1 && <View style={styles.row}>{prices}</View>}
      {sections.params && (
        <View style={styles.row}>
          {prices.length === 1 && prices}
          {trade('bought', bought)}
          {trade('sold', sold)}
          {isRunning && <PriceNow bot={bot} visible={visible} />}
          {hasProfit(bot) && turn > 0 && (
            <OrderCardItem
              title={$st('conditional_card_turn')}
              value={percentText(SafeDecimal.mul(turn, 100))}
              isRunning={isRunning}
            />
          )}
        </View>
      )}
    </View>
  );
}
