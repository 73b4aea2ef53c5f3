import { StyleSheet, View } from 'react-native';
import { useStr, useTranslators } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { annualizedHandle, workingTime } from '../botTimes';
import { useProfitTexts } from '../hooks/useProfitTexts';
import { OrderCardItem } from './OrderCardItem';

const styles = StyleSheet.create({
  row: { marginTop: 14, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

interface Props {
  bot: BotOrder;
  profit: ProfitFigures;
  coin: string;
  visible: boolean;
}

/** What a grid has earned by trading, what its coins have won or lost, and both as a yearly return. */
export function GridProfitInfo({ bot, profit, coin, visible }: Props) {
  const $st = useStr();
  const { $num } = useTranslators();
  const { amount, percent, colorOf } = useProfitTexts();
  const { isRunning } = bot;
  // Of closed bots it stands still.
  const yearly = (of: number | undefined) => () => annualizedHandle(of, workingTime(bot), $num);
  const gridYearly = useEverySecond(yearly(profit.profitPercent), visible && isRunning);
  const totalYearly = useEverySecond(yearly(profit.totalProfitPercent), visible && isRunning);
  return (
    <View style={styles.row}>
      <OrderCardItem
        title={$st('grid_pro_grid_profit')}
        badge={coin}
        value={amount(profit.profit, coin)}
        more={percent(profit.profitPercent)}
        color={colorOf(profit.profit)}
        isRunning={isRunning}
      />
      <OrderCardItem
        title={$st('grid_pro_unrealized_profit')}
        badge={coin}
        value={amount(profit.unRealizedProfit, coin)}
        more={percent(profit.unRealizedProfitPercent)}
        color={colorOf(profit.unRealizedProfit)}
        isRunning={isRunning}
      />
      <OrderCardItem
        title={$st('gird_pro_annualized_1')}
        value={gridYearly}
        more={totalYearly}
        color={colorOf(profit.profit)}
        moreColor={colorOf(profit.totalProfit)}
        isRunning={isRunning}
        atEnd
      />
    </View>
  );
}
