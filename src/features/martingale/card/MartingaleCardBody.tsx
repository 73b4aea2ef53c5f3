import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr, useTranslators } from '@/core/i18n/useTranslators';
import { useLiveFigures } from '@/core/orders/useLiveFigures';
import { type BotBodyProps, OrderCardItem, RenderBorderContainer, useProfitWriter } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { LiveText } from '@/ui/text/LiveText';
import { useLive } from '@/ui/text/useLive';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

function useFigures(bot: BotOrder<'martingale'>, visible: boolean) {
  const writeProfit = useProfitWriter(bot.quote);
  const write = useCallback((_: BotOrder, profit: ProfitFigures) => writeProfit(profit), [writeProfit]);
  return useLiveFigures(bot, write, visible);
}

/** What a martingale was given, what it has made of it, and how many rounds it took. */
export function MartingaleCardBody({ bot, visible }: BotBodyProps<'martingale'>) {
  const $st = useStr();
  const { $num } = useTranslators();
  const { isRunning, quote, exchangeMTGOrder: record } = bot;
  const figures = useFigures(bot, visible && isRunning);
  const tone = useLive(figures, (texts) => texts?.totalProfitTone) ?? 'unknown';
  const profitLength = useLive(figures, (texts) => texts?.totalProfit.length) ?? 0;
  return (
    <View>
      <RenderBorderContainer
        investTitle={$st('grid_invest_pro')}
        profitTitle={$st('grid_total_profit_pro')}
        coin={quote}
        investment={$num(record.totalInvest || undefined)}
        profit={<LiveText of={figures} name="totalProfit" />}
        profitLength={profitLength}
        tone={isRunning ? tone : 'ended'}
      />
      <View style={styles.row}>
        <OrderCardItem title={$st('martingale_rounds')} value={$num(record.roundCount)} isRunning={isRunning} />
      </View>
    </View>
  );
}
