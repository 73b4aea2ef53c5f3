/*
 * Picks the notices and figures that head a grid's card from the state of the bot, and keeps no
 * state of its own. The block with investment and profit is there in each case, while the tips,
 * the note on interest and the dollar row depend on the bot. `figures` is passed on untouched, so
 * the block reads the same figures as the caller.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { LiveFigures } from '@/core/orders/useLiveFigures';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { InvestedAndProfit, isWaiting, type ProfitTexts } from '@/features/bots';
import { CardTip } from '@/ui/rows/CardTip';
import { Text } from '@/ui/text/Text';
import { isPaused } from '../operations/pauseOperations';
import { borrows, gridFacts, hasLoan, type PairGrid, profitCoinOf } from '../pairGrid';
import { isSpotGrid } from '../spotGrid';
import { triggerText } from '../triggerText';
import { tellsDollars } from '../useDollarResult';
import { DebtTip } from './DebtTip';
import { GridV4PnlByUsdtRow } from './GridV4PnlByUsdtRow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ interest: { marginTop: 6, fontSize: 12, lineHeight: 17, color: theme.accentSub } });

interface Props {
  bot: PairGrid;
  figures: LiveFigures<ProfitTexts>;
  visible: boolean;
}

/** Top of a grid's card: why the grid rests or is in danger, its investment, and its profit. */
export function GridSummary({ bot, figures, visible }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { isRunning } = bot;
  // `??` falls back to `totalInvest` only if `totalCost` is null or undefined. A cost of 0 stays 0
  // and then becomes undefined through `||`, even if `totalInvest` is 500.
  const { totalCost, totalInvest } = gridFacts(bot);
  // A waiting grid shows its trigger instead of debt, interest and dollars.
  const waits = isWaiting(bot);
  return (
    <>
      {isRunning && !waits && borrows(bot) && <DebtTip bot={bot} visible={visible} />}
      {waits && <CardTip text={triggerText(bot, $st)} />}
      {isPaused(bot) && <CardTip text={$st('grid_v3_detail_pause_des')} />}
      <InvestedAndProfit
        figures={figures}
        coin={profitCoinOf(bot)}
        investment={(totalCost ?? totalInvest) || undefined}
        isRunning={isRunning}
      />
      {hasLoan(bot) && !waits && <Text style={styles.interest}>{$st('grid_result_interest')}</Text>}
      {isSpotGrid(bot) && !waits && tellsDollars(bot) && <GridV4PnlByUsdtRow bot={bot} visible={visible} />}
    </>
  );
}
