import { defer, firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportManager } from '@/core/reports/ReportManager';
import type { BotCreateFormProps } from '@/features/bots';
import { SR_QUOTE } from '@/lib/bot-trading/rebalance/portfolio';
import { rebalanceModeText } from '@/lib/bot-trading/rebalance/ruleTexts';
import {
  SmartRebalanceProcessor,
  type SmartRebalanceRequest,
  type SmartRebalanceUserParams,
} from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import type { Translate } from '@/lib/trade/serverErrors/serviceError';
import { OrderFollowType, SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { type CheckRow, SecondCheckSheetShow } from './SecondCheckSheet';

const { double_coins } = SmartRebalanceSubType;

/** The request, or nothing once the user knows what is wrong. */
export function requestOf(params: SmartRebalanceUserParams, $st: Translate): SmartRebalanceRequest | undefined {
  try {
    return SmartRebalanceProcessor.getCreateOrderRequest(params, $st);
  } catch (text) {
    toast(String(text));
    return undefined;
  }
}

const priceText = (price: string) => `${NumberUtils.numberWithCommas(price)} ${SR_QUOTE}`;

export function checkRows(
  request: SmartRebalanceRequest,
  { validCoins }: Pick<SmartRebalanceUserParams, 'validCoins'>,
  $st: Translate,
): CheckRow[] {
  return [
    { name: 'invest', key: $st('trading_total_investment'), value: priceText(request.investment) },
    { name: 'rule', key: $st('sr_advance_rebalance'), value: rebalanceModeText(request, $st) },
    ...validCoins.flatMap(({ symbol: { base, baseDisplay }, condition }) =>
      condition ? { name: base, key: $st('sr_buys_at', { coin: baseDisplay }), value: priceText(condition) } : [],
    ),
  ];
}

/** Starts the bot of a form, once however often the button is pressed. `indexId`: of a published portfolio taken whole. */
export function useCreateRebalance(
  { createBot, followOrder }: BotCreateFormProps,
  params: SmartRebalanceUserParams,
  indexId?: string,
): { create: () => void; isBusy: boolean } {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const create = () =>
    run(async () => {
      const request = requestOf(params, $st);
      if (!request) return;
      // Of bots of two coins it is counted how many move along with their owner.
      const isMoving = followOrder?.copyType === OrderFollowType.migrate_reopen && request.subType === double_coins;
      if (isMoving) void ReportManager.report('recreate_bot_create_app', { value1: request.subType });
      const rows = checkRows(request, params, $st);
      const isWanted = SecondCheckSheetShow($st('params_confirmation_title'), params.validCoins, rows, $st);
      if (!(await firstValueFrom(isWanted))) return;
      if (isMoving) void ReportManager.report('recreate_bot_ok_app', { value1: request.subType });
      const smartRebalance = { ...request, index_id: indexId };
      const sending = defer(() =>
        createBot({ smartRebalance }, ExchangeOrderType.SR, { baseDisplay: '', quote: SR_QUOTE }),
      );
      // Whatever failed, the user has been told.
      await firstValueFrom(ProgressHud.during(sending)).catch(() => {});
    });
  return { create, isBusy };
}
