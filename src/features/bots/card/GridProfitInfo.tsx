import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { LiveFigures } from '@/core/orders/useLiveFigures';
import { useEverySecond } from '@/core/useSecondsLeft';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { MessageKey } from '@/locales/en';
import { useToneColor } from '@/ui/numbers/useGainColor';
import { LiveText } from '@/ui/text/LiveText';
import { useTicking } from '@/ui/text/useTicking';
import { annualizedHandle, isFirstDay, workingTime } from '../botTimes';
import type { ProfitTexts } from '../hooks/useProfitTexts';
import { botIds } from '../testIds';
import { OrderCardItem } from './OrderCardItem';

/**
 * Least window width in points for headings that name the coin. In narrower windows, the coin is only named above,
 * beside the investment.
 */
const WIDTH_FOR_COINS = 380;

const styles = StyleSheet.create({
  row: { marginTop: 14, flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
});

interface Props {
  bot: BotOrder;
  figures: LiveFigures<ProfitTexts>;
  coin: string;
  visible: boolean;
  /** Title of the profit that the bot has earned by trading. */
  profitTitle?: MessageKey;
  yearlyTitle?: MessageKey;
  /** Explains what the bot's coins have won or lost. Has to be the same function at every draw. */
  onUnrealized?: () => void;
}

interface YearlyProps {
  bot: BotOrder;
  figures: LiveFigures<ProfitTexts>;
  name: 'pace' | 'totalPace';
  isActive: boolean;
}

/**
 * Yearly return of a bot. The clock redraws it often enough, so new prices don't; only the first price shows at once.
 */
export function YearlyReturn({ bot, figures, name, isActive }: YearlyProps) {
  useTicking(figures, (texts) => texts?.[name] === undefined);
  return useEverySecond(() => annualizedHandle(figures.value[name], workingTime(bot)), isActive);
}

/** What a bot has earned by trading, what its coins have won or lost, and both as a yearly return. */
export function GridProfitInfo({ bot, figures, coin, visible, onUnrealized, ...titles }: Props) {
  const { profitTitle = 'grid_pro_grid_profit', yearlyTitle = 'gird_pro_annualized_1' } = titles;
  const $st = useStr();
  const colorOf = useToneColor();
  const profitColor = colorOf(useTicking(figures, (texts) => texts?.profitTone) ?? 'none');
  const unRealizedColor = colorOf(useTicking(figures, (texts) => texts?.unRealizedProfitTone) ?? 'none');
  const totalColor = colorOf(useTicking(figures, (texts) => texts?.totalPaceTone) ?? 'none');
  const { isRunning } = bot;
  const badge = useWindowDimensions().width < WIDTH_FOR_COINS ? undefined : coin;
  const yearly = { bot, figures, isActive: visible && isRunning };
  const isYoung = useEverySecond(() => Number(isFirstDay(bot)), yearly.isActive) === 1;
  return (
    <View style={styles.row}>
      <OrderCardItem
        title={$st(profitTitle)}
        badge={badge}
        value={<LiveText of={figures} name="profit" />}
        more={<LiveText of={figures} name="profitPercent" />}
        color={profitColor}
        isRunning={isRunning}
      />
      <OrderCardItem
        title={$st('grid_pro_unrealized_profit')}
        badge={badge}
        value={<LiveText of={figures} name="unRealizedProfit" />}
        more={<LiveText of={figures} name="unRealizedProfitPercent" />}
        color={unRealizedColor}
        isRunning={isRunning}
        onPress={onUnrealized}
        testID={botIds.unrealized}
      />
      <OrderCardItem
        title={$st(yearlyTitle)}
        value={<YearlyReturn {...yearly} name="pace" />}
        more={<YearlyReturn {...yearly} name="totalPace" />}
        color={isYoung ? colorOf('none') : profitColor}
        moreColor={isYoung ? colorOf('none') : totalColor}
        isRunning={isRunning}
        atEnd
      />
    </View>
  );
}
