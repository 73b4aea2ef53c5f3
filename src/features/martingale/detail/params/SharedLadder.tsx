import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { LadderTable } from '../../ladder/LadderTable';
import { coinOf, type Martingale } from '../../martingaleBot';
import { ownLadder } from './parameters';

/** The orders of a shared bot whose owner has laid them out one by one. */
export function SharedLadder({ bot }: { bot: Martingale }) {
  const coin = coinOf(bot);
  const rows = coin && ownLadder(coin);
  return rows ? (
    <LadderTable rows={rows} isTracking={bot.exchangeMTGOrder.subType === MartingaleSubType.smart_trade} />
  ) : null;
}
