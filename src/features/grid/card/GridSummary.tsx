import { useStr } from '@/core/i18n/useTranslators';
import type { LiveFigures } from '@/core/orders/useLiveFigures';
import { InvestedAndProfit, isWaiting, type ProfitTexts } from '@/features/bots';
import { CardTip } from '@/ui/rows/CardTip';
import { isPaused } from '../operations/pauseOperations';
import { borrows, gridFacts, type PairGrid, profitCoinOf } from '../pairGrid';
import { isSpotGrid } from '../spotGrid';
import { triggerText } from '../triggerText';
import { tellsDollars } from '../useDollarResult';
import { DebtTip } from './DebtTip';
import { GridV4PnlByUsdtRow } from './GridV4PnlByUsdtRow';

interface Props {
  bot: PairGrid;
  figures: LiveFigures<ProfitTexts>;
  visible: boolean;
}

/** What a grid's owner has to know first: why it rests or is in danger, what it was given and what that is now. */
export function GridSummary({ bot, figures, visible }: Props) {
  const $st = useStr();
  const { isRunning } = bot;
  const { totalCost, totalInvest } = gridFacts(bot);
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
      {isSpotGrid(bot) && !waits && tellsDollars(bot) && <GridV4PnlByUsdtRow bot={bot} visible={visible} />}
    </>
  );
}
