import { firstValueFrom } from 'rxjs';
import { type BotCreateFormProps, sendNewBot } from '@/features/bots';
import { GridInfinityProcessor, type InfinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { checkBalanceEnough, translateIGErr } from '@/lib/bot-trading/grid/infinityQueries';
import { TOO_LITTLE } from '@/lib/bot-trading/grid/serviceQueries';
import { isNumber } from '@/lib/bot-trading/isNumber';
import { noteRefusedAmount } from '@/lib/bot-trading/refusedAmounts';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { IGBalanceAnswer } from '@/lib/trade/api/gridChecks';
import type { Translate } from '@/lib/trade/serverErrors/serviceError';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import type { ConfirmationRow } from '../form/GridProConfirm';
import { GridCheckParamsAlertShow } from '../GridCheckParamsAlert';

function rowsOf(params: InfinityUserParams, $st: Translate): ConfirmationRow[] {
  const { symbol, low, rate, invest, takeProfitPrice, stopLostPrice } = params;
  const inQuote = (amount: string | undefined) => amountText(amount, symbol.quote, { exact: true });
  const rows: ConfirmationRow[] = [
    { name: 'pair', title: $st('sort_pair'), value: `${symbol.baseDisplay}/${symbol.quote}` },
    { name: 'bottom', title: $st('trading_bottom_price'), value: inQuote(low) },
    {
      name: 'profit',
      title: $st('grid_profit_per_grid'),
      value: percentText(SafeDecimal.mul(rate, 100)),
    },
    { name: 'invest', title: $st('trading_total_investment'), value: inQuote(invest) },
  ];
  if (isNumber(takeProfitPrice)) {
    rows.push({ name: 'takeProfit', title: $st('trade_take_profit'), value: inQuote(takeProfitPrice) });
  }
  if (isNumber(stopLostPrice)) {
    rows.push({ name: 'stopLoss', title: $st('trade_stop_loss'), value: inQuote(stopLostPrice) });
  }
  return rows;
}

/** Whether the user agrees to the trade that the grid begins with. */
async function agreesToTrade(
  { balance_order: trade }: IGBalanceAnswer,
  { symbol }: InfinityUserParams,
  $st: Translate,
): Promise<boolean> {
  if (!trade) return true;
  const text = trade.side === 'buy' ? 'trade_grid_balance_order_buy' : 'trade_grid_balance_order_sell';
  const question = NormalAlert({
    title: $st('grid_infinity_first_trade'),
    content: $st(text, { info: amountText(trade.amount, symbol.baseDisplay) }),
    leftText: $st('trade_cancel'),
    rightText: $st('trade_enter'),
  });
  return (await firstValueFrom(question)) === 'right';
}

interface Creation extends Pick<BotCreateFormProps, 'tradeAPI' | 'createBot'> {
  params: InfinityUserParams;
  $st: Translate;
}

/**
 * The way from a filled-in form to a running infinity grid. What stands against it, the user is told. Answers whether the
 * form is done with.
 */
export async function createInfinityGrid({ params, $st, tradeAPI, createBot }: Creation): Promise<boolean> {
  const mistake = GridInfinityProcessor.checkLocalError(params, $st);
  if (mistake) {
    toast(mistake);
    return false;
  }
  if (!(await firstValueFrom(GridCheckParamsAlertShow('long', rowsOf(params, $st))))) return false;

  const services = { market: ExchangeID.VURUDUZ2, tradeAPI };
  const answer = await firstValueFrom(ProgressHud.during(checkBalanceEnough(params, services)));
  if (answer.code !== 'SUCCESS') {
    if (answer.code === TOO_LITTLE) noteRefusedAmount();
    toast(translateIGErr(answer, params.symbol, $st));
    return false;
  }
  if (!(await agreesToTrade(answer, params, $st))) return true;
  const request = GridInfinityProcessor.getCreateOrderRequest(params, answer);
  return sendNewBot(() => createBot(request, ExchangeOrderType.ig));
}
