import { type Observable, of, timeout } from 'rxjs';
import { whilePageIsSeen } from '@/core/navigation/navigate';
import type { SymbolState } from '@/lib/trade/api/marketCalls';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import type { Desk } from '../BotKind';

/** Longest time to wait for the state of a market (ms). A user who wants to stop a bot shouldn't wait longer. */
const CHECK_TIME = 3000;

/**
 * The state of a bot's market, which may not let the bot stop. There is no answer once the user has left the page,
 * because a question follows.
 */
export function marketOfBot(bot: BotOrder, { api }: Desk): Observable<SymbolState> {
  const { base, baseDisplay, quote } = bot;
  const open = { base, baseDisplay, quote, status: SymbolStatus.normal };
  const answer = api.querySymbolStatus(bot).pipe(timeout({ first: CHECK_TIME, with: () => of(open) }));
  return ProgressHud.during(answer).pipe(whilePageIsSeen());
}
