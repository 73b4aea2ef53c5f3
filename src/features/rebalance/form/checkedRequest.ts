import { SR_QUOTE } from '@/lib/bot-trading/rebalance/portfolio';
import { rebalanceModeText } from '@/lib/bot-trading/rebalance/ruleTexts';
import {
  SmartRebalanceProcessor,
  type SmartRebalanceRequest,
  type SmartRebalanceUserParams,
} from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import { amountText } from '@/lib/common/figures';
import type { Translate } from '@/lib/trade/serverErrors/serviceError';
import { toast } from '@/ui/overlays/toast';
import { typedTriggerText } from '../rules/triggerPrices';
import type { CheckRow } from './SecondCheckSheet';

/** The request, or nothing once the user knows what is wrong. */
export function requestOf(params: SmartRebalanceUserParams, $st: Translate): SmartRebalanceRequest | undefined {
  try {
    return SmartRebalanceProcessor.getCreateOrderRequest(params, $st);
  } catch (text) {
    toast(String(text));
    return undefined;
  }
}

/** What is told of a portfolio before it is sent, beside its coins. */
export function checkRows(
  request: SmartRebalanceRequest,
  { validCoins }: Pick<SmartRebalanceUserParams, 'validCoins'>,
  $st: Translate,
): CheckRow[] {
  return [
    {
      name: 'invest',
      key: $st('trading_total_investment'),
      value: amountText(request.investment, SR_QUOTE, { exact: true }),
    },
    { name: 'rule', key: $st('sr_advance_rebalance'), value: rebalanceModeText(request, $st) },
    ...validCoins.flatMap((coin) => {
      const value = typedTriggerText(coin, $st);
      return value ? { name: coin.symbol.base, key: coin.symbol.baseDisplay, value } : [];
    }),
  ];
}
