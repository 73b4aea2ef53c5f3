import { useStr } from '@/core/i18n/useTranslators';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { bullishChoice, CloseCoinsSheet } from '@/features/bots';
import { worthOf } from '@/lib/bot-trading/rebalance/runningBot';
import { coinsOf, nameOf, type Rebalance } from '../rebalanceBot';

interface Props {
  bot: Rebalance;
  onConfirm: (converts: boolean) => void;
}

/** Asks what should become of the coins of a portfolio. */
export function CloseRebalanceSheet({ bot, onConfirm }: Props) {
  const $st = useStr();
  const worth = worthOf(useOrderProfit(bot).profit);
  const { quote, exchangeSROrder: record } = bot;
  return (
    <CloseCoinsSheet
      text={$st('sr_cancel_content', { name: nameOf(bot), count: coinsOf(bot).length })}
      into={{ coin: quote, value: worth }}
      held={[
        // With the rests of coins that have left the portfolio.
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
