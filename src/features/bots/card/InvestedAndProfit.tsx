import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type LiveFigures, useLiveFigures } from '@/core/orders/useLiveFigures';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { LiveText } from '@/ui/text/LiveText';
import { Text } from '@/ui/text/Text';
import { useTicking } from '@/ui/text/useTicking';
import { type ProfitTexts, useProfitWriter } from '../hooks/useProfitTexts';
import { botIds } from '../testIds';
import { RenderBorderContainer } from './RenderBorderContainer';

/** Profit of a bot that earns its quote coin, as texts for its card. They follow prices while the card is visible. */
export function useBotFigures(bot: BotOrder, visible: boolean): LiveFigures<ProfitTexts> {
  const writeProfit = useProfitWriter(bot.quote);
  const write = useCallback((_: BotOrder, profit: ProfitFigures) => writeProfit(profit), [writeProfit]);
  return useLiveFigures(bot, write, visible);
}

interface Props {
  figures: LiveFigures<Pick<ProfitTexts, 'totalProfit' | 'totalProfitTone' | 'totalWithTaken' | 'withTakenTitle'>>;
  coin: string;
  /** Absent while it isn't known. */
  investment: number | undefined;
  isRunning: boolean;
}

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { marginTop: 10, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    name: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { flexShrink: 1, fontSize: 12, lineHeight: 17, fontWeight: '500', textAlign: 'right' },
  });

/**
 * Total of a running bot, including the profit that was taken out of it: without that profit, the bot would seem to
 * have earned less.
 */
function TotalWithTaken({ title, text }: { title: string; text: string }) {
  const styles = useStyle(createStyles);
  const colorOf = useGainColor();
  return (
    <View testID={botIds.totalWithTaken} style={styles.row}>
      <Text style={styles.name}>{title}</Text>
      <Text style={[styles.value, { color: colorOf(text) }]}>{text}</Text>
    </View>
  );
}

/** The investment of a bot, and its profit so far. */
export function InvestedAndProfit({ figures, coin, investment, isRunning }: Props) {
  const $st = useStr();
  const tone = useTicking(figures, (texts) => texts?.totalProfitTone) ?? 'none';
  const profitLength = useTicking(figures, (texts) => texts?.totalProfit.length) ?? 0;
  const withTaken = useTicking(figures, (texts) => texts?.totalWithTaken);
  const withTakenTitle = useTicking(figures, (texts) => texts?.withTakenTitle);
  return (
    <View>
      <RenderBorderContainer
        leftTitle={$st('grid_invest_pro')}
        profitTitle={$st('grid_total_profit_pro')}
        coin={coin}
        left={amountText(investment, coin, { unit: false })}
        profit={<LiveText of={figures} name="totalProfit" />}
        profitLength={profitLength}
        tone={isRunning ? tone : 'ended'}
      />
      {withTaken && withTakenTitle && <TotalWithTaken title={$st(withTakenTitle)} text={withTaken} />}
    </View>
  );
}
