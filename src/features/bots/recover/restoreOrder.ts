import { firstValueFrom } from 'rxjs';
import { isNotSent } from '@/lib/common/failure';
import { changeMade } from '@/lib/common/lostOutcome';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { toastBottom } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import type { Desk, Recovery } from '../BotKind';

/** Result of starting a bot again. `told`: its owner has read why it may not run. `unknown`: the answer was lost. */
type Restored = 'runs' | 'refused' | 'told' | 'unknown';

/**
 * Starts a bot again that the exchange had stopped. Answers nothing when the owner reads what has changed, and
 * declines.
 */
export async function restoreOrder(
  { id }: Pick<BotOrder, 'id'>,
  check: Recovery,
  desk: Desk,
): Promise<Restored | undefined> {
  const { api, $st } = desk;
  const { result, msg } = await firstValueFrom(check(desk));
  if (!result) {
    if (msg) toastBottom(msg);
    return msg === undefined ? 'refused' : 'told';
  }
  const start = (): Promise<Restored> =>
    firstValueFrom(api.recoverGridOrder(id)).then(
      (runs) => {
        if (runs) changeMade.next();
        return runs ? 'runs' : 'refused';
      },
      (failure) => (isNotSent(failure) ? 'refused' : 'unknown'),
    );
  if (!msg) return start();
  let end: Restored | undefined;
  await confirmMoney({
    title: $st('grid_recover_question'),
    warnings: [msg],
    action: $st('grid_detail_recover'),
    async send() {
      end = await start();
      return true;
    },
  });
  return end;
}
