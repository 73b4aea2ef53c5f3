import { rebalanceModeText } from '@/lib/bot-trading/rebalance/ruleTexts';
import {
  SmartRebalanceProcessor,
  type SmartRebalanceRequest,
  type SmartRebalanceUserParams,
} from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import { answerOrText } from '@/lib/bot-trading/thrownText';
import type { TickerMap } from '@/lib/quotation/ticker';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { toast } from '@/ui/overlays/toast';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';
import { typedTriggerText } from '../rules/triggerPrices';

/** The request to start a bot. If something is wrong, a toast tells the user, and nothing comes back. */
export function requestOf(params: SmartRebalanceUserParams, $st: TextLookup): SmartRebalanceRequest | undefined {
  const [request, mistake] = answerOrText(() => SmartRebalanceProcessor.getCreateOrderRequest(params, $st));
  if (!request) toast(mistake);
  return request;
}

/** Rule and trigger prices of a portfolio, for the question before it starts. */
export function factsOf(
  request: SmartRebalanceRequest,
  { validCoins }: Pick<SmartRebalanceUserParams, 'validCoins'>,
  tickers: TickerMap | undefined,
  $st: TextLookup,
): MoneyFact[] {
  return [
    { name: 'rule', title: $st('sr_advance_rebalance'), value: rebalanceModeText(request, $st) },
    ...validCoins.flatMap((coin) => {
      const value = typedTriggerText(coin, tickers?.get(coin.symbol.symbol)?.latest, $st);
      return value ? { name: coin.symbol.base, title: coin.symbol.baseDisplay, value } : [];
    }),
  ];
}
