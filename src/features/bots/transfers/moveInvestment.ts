import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireBotTransfer } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import type { MessageKey } from '@/locales/en';
import { toast } from '@/ui/overlays/toast';
import type { Desk } from '../BotKind';
import { moveOnce } from './moveMoney';

interface Options {
  /** Coin to move, if it isn't the bot's quote coin. */
  coin?: string;
  /** Message after a success, for bots that have to trade first. */
  done?: MessageKey;
}

const DONE = { in: 'fsa_order_add_position_success', out: 'fsa_order_reduce_position_success' } as const;

/** Adds to what a running bot trades with, or takes from it. Only a refused amount can be changed and sent again. */
export function moveInvestment(
  { id: orderId, orderType, quote }: BotOrder,
  direction: WireBotTransfer['direction'],
  amount: string,
  desk: Desk,
  { coin = quote, done = DONE[direction] }: Options = {},
): void {
  const transfer = { type: TransferType.investment, direction, amount, coin };
  moveOnce({ orderId, orderType, transfer }, desk).subscribe(({ state }) => {
    if (state !== 'refused') desk.sheet.dismissAll();
    if (state === 'done') toast(desk.$st(done));
  });
}
