import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { bullishChoice, CloseCoinsSheet } from '@/features/bots';
import { useFeeRate } from '@/lib/bot-trading/grid/serviceHooks';
import { worthOf } from '@/lib/bot-trading/rebalance/runningBot';
import { coinsOf, nameOf, type Rebalance } from '../rebalanceBot';

interface Props {
  bot: Rebalance;
  onConfirm: (converts: boolean) => void;
}

/** Asks whether to sell a portfolio's coins or to return them when it stops. */
export function CloseRebalanceSheet({ bot, onConfirm }: Props) {
  const $st = useStr();
  const worth = worthOf(useOrderProfit(bot).profit);
  const { quote, exchangeSROrder: record } = bot;
  // One of the bot's coins can be the quote coin, which isn't sold. The sale of all others costs the same fee.
  const money = record.coins.find(({ base }) => base === quote)?.currentBaseAmount ?? 0;
  const base = record.coins.find((coin) => coin.base !== quote)?.base ?? '';
  const { fee } = useFeeRate({ base, quote }, useTradeAPI());
  const costs = worth?.sub(record.currentQuoteAmount).sub(money).mul(fee);
  return (
    <CloseCoinsSheet
      text={$st('sr_cancel_content', { name: nameOf(bot), count: coinsOf(bot).length })}
      into={{ coin: quote, value: fee && costs ? worth?.sub(costs) : undefined }}
      held={[
        // The record also holds leftovers of coins that have left the portfolio.
        ...record.coins.map(({ currentBaseAmount, baseDisplay }) => ({ value: currentBaseAmount, coin: baseDisplay })),
        { value: record.currentQuoteAmount, coin: quote },
      ]}
      suggested={bullishChoice.useChoice()}
      onConfirm={(converts) => {
        bullishChoice.choose(converts);
        onConfirm(converts);
      }}
    />
  );
}
