import { type BehaviorSubject, defer, firstValueFrom } from 'rxjs';
import { type BotCreateFormProps, confirmBot, distantPrice } from '@/features/bots';
import { GridInfinityProcessor, type InfinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { checkBalanceEnough, InvestCoinType, translateIGErr } from '@/lib/bot-trading/grid/infinityQueries';
import { TOO_LITTLE } from '@/lib/bot-trading/grid/serviceQueries';
import { isSet } from '@/lib/bot-trading/isSet';
import { noteRefusedAmount } from '@/lib/bot-trading/refusedAmounts';
import { amountText, percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { IGBalanceAnswer } from '@/lib/trade/api/gridChecks';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';
import { exactText } from '../form/gridQuestion';

/** Facts in the question before an infinity grid starts. A setting without a value has no row. */
function factsOf({ symbol, ...params }: InfinityUserParams, latest: DecimalInput, $st: TextLookup): MoneyFact[] {
  const { low, rate, takeProfitPrice, stopLostPrice } = params;
  const stop = (value: string | undefined) => isSet(value) && distantPrice(value, symbol.quote, latest, $st);
  const facts: { name: string; title: string; value: string | false }[] = [
    { name: 'pair', title: $st('sort_pair'), value: `${symbol.baseDisplay}/${symbol.quote}` },
    { name: 'bottom', title: $st('trading_bottom_price'), value: isSet(low) && exactText(low, symbol.quote) },
    { name: 'profit', title: $st('grid_profit_per_grid'), value: percentText(SafeDecimal.mul(rate, 100)) },
    { name: 'takeProfit', title: $st('trade_take_profit'), value: stop(takeProfitPrice) },
    { name: 'stopLoss', title: $st('trade_stop_loss'), value: stop(stopLostPrice) },
  ];
  return facts.flatMap(({ value, ...fact }) => (value ? { ...fact, value } : []));
}

/** Text about the trade that the grid begins with. */
function firstTradeText({ balance_order: trade }: IGBalanceAnswer, base: string, $st: TextLookup): string | undefined {
  if (!trade) return undefined;
  const text = trade.side === 'buy' ? 'trade_grid_balance_order_buy' : 'trade_grid_balance_order_sell';
  return $st(text, { info: amountText(trade.amount, base) });
}

/** Text that names the coins that pay for the grid. Nothing if only the quote coin pays. */
function payingCoins({ investCoinType, symbol }: InfinityUserParams, $st: TextLookup): string | undefined {
  const { baseDisplay: base, quote } = symbol;
  if (investCoinType === InvestCoinType.base) return $st('grid_infinity_from_base', { base });
  return investCoinType === InvestCoinType.both ? $st('grid_infinity_from_both', { base, quote }) : undefined;
}

interface Creation extends Pick<BotCreateFormProps, 'tradeAPI' | 'createBot'> {
  params: InfinityUserParams;
  /** The current price, which the confirmation follows: the user may take a while to confirm. */
  price: BehaviorSubject<number | undefined>;
  $st: TextLookup;
}

/**
 * Asks the exchange whether it would take this very grid, and how it would divide the investment. If not, this answers
 * nothing once the user knows why.
 */
async function checkAccepted({ params, tradeAPI, $st }: Creation): Promise<IGBalanceAnswer | undefined> {
  const answer = await firstValueFrom(checkBalanceEnough(params, { market: ExchangeID.VURUDUZ2, tradeAPI }));
  if (answer.code === 'SUCCESS') return answer;
  if (answer.code === TOO_LITTLE) noteRefusedAmount();
  toast(translateIGErr(answer, params.symbol, $st));
  return undefined;
}

/**
 * Leads from a filled-in form to a running infinity grid. Answers whether there is one; if not, the user has been told
 * why.
 */
export async function createInfinityGrid(creation: Creation): Promise<boolean> {
  const { params, price, $st, createBot } = creation;
  const mistake = GridInfinityProcessor.checkLocalError(params, $st);
  if (mistake) {
    toast(mistake);
    return false;
  }
  const { symbol, invest } = params;
  const answer = await firstValueFrom(ProgressHud.during(defer(() => checkAccepted(creation))));
  if (!answer) return false;
  const create = async () => {
    // The user may have read for a while: the price has moved on.
    const latest = await checkAccepted(creation);
    if (!latest) throw new Error('The exchange no longer takes this grid');
    return createBot(GridInfinityProcessor.getCreateOrderRequest(params, latest), ExchangeOrderType.ig);
  };
  const question = (latest: number | undefined) => ({
    leaves: exactText(invest, symbol.quote),
    from: payingCoins(params, $st),
    facts: factsOf(params, latest, $st),
    notes: [firstTradeText(answer, symbol.baseDisplay, $st), $st('grid_infinity_risk')],
    type: ExchangeOrderType.ig,
    create,
  });
  return confirmBot(question, price);
}
