import { useCallback } from 'react';
import { defer, type Observable, of, switchMap, tap } from 'rxjs';
import { isTradeEnabled } from '@/core/account/kycGates';
import { useBindAccountData } from '@/core/account/secondFactorPrompt';
import { useAccountBindEmail, useAccountInfo } from '@/core/account/useAccount';
import { useBalanceTotalUSD } from '@/core/balances/balanceHooks';
import { CloudStats } from '@/core/config/CloudStats';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportManager } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { checkLeveragedOrder, leveragedOrderOf } from '@/features/leveraged-tokens';
import { useEmailBindSheet } from '@/features/security';
import { isRecord } from '@/lib/common/isRecord';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import { ExchangeOrderSide, type ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { CreateOrderPrepare } from './CreateOrderPrepare';
import { showFactorAuthWarning } from './showFactorAuthWarning';

const { buy } = ExchangeOrderSide;

function sideOf({ customParam, marketParam, bot }: CreateOrderRequest): string | undefined {
  const order = customParam ?? marketParam ?? (bot && 'customParam' in bot ? bot.customParam : bot);
  return isRecord(order) && order.side ? String(order.side) : undefined;
}

function reportSubmit({ marketParam }: CreateOrderRequest, orderType: ExchangeOrderType): void {
  const { side, base, quote, amount, spending } = marketParam ?? {};
  void ReportManager.report('trading_manual_submit', {
    type: side,
    price: '',
    amount: amount ?? spending ?? '',
    order_type: orderType,
    symbol: marketParam && `${base}/${quote}`,
  });
}

/** Hides the progress sign of the order while a question is open. */
const inFront = (question: Observable<boolean>): Observable<boolean> =>
  defer(() => {
    ProgressHud.dismiss();
    return question.pipe(tap(() => ProgressHud.show()));
  });

/** Checks whether the account may trade. The form can't be changed meanwhile: what it shows is what is placed. */
const checkLevel = (): Observable<boolean> => ProgressHud.during(CreateOrderPrepare());

/**
 * Checks before a manual order. They answer whether to send the order, and tell the user why not. An order
 * `inOneStep`, from one coin to another, never buys a leveraged token: the checks for those tokens are left out.
 */
export function useManualTrade({ inOneStep = false } = {}) {
  const $st = useStr();
  const account = useAccountInfo();
  const [bindData] = useBindAccountData(account, $st, useBalanceTotalUSD(account.apiKey));
  const [mustBindEmail] = useAccountBindEmail();
  const openEmailSheet = useEmailBindSheet();
  const onOrderCreatePrepare = useCallback(
    (request: CreateOrderRequest, orderType: ExchangeOrderType): Observable<boolean> => {
      reportSubmit(request, orderType);
      const leveraged = inOneStep ? undefined : leveragedOrderOf(request);
      if (leveraged) {
        // Leveraged tokens have checks of their own, in place of those that only remind of safety.
        const check = () => checkLeveragedOrder({ ...leveraged, passedQuiz: account.passLCExam, $st });
        return inFront(defer(check)).pipe(switchMap((goesOn) => (goesOn ? checkLevel() : of(false))));
      }
      // Users who can't trade yet aren't reminded to protect their trades.
      if (bindData && isTradeEnabled(account) !== false) {
        return inFront(showFactorAuthWarning(bindData)).pipe(
          switchMap((goesOn) => (goesOn ? checkLevel() : of(false))),
        );
      }
      if (mustBindEmail && !CloudStats.shared.showTradeAlert && sideOf(request) === buy) {
        openEmailSheet();
        return of(false);
      }
      return checkLevel();
    },
    [inOneStep, account, bindData, mustBindEmail, openEmailSheet, $st],
  );
  return { onOrderCreatePrepare };
}

/** Reports an order on the spot market that was placed by hand. */
export function onCreateOrderSuccess({ marketParam }: CreateOrderRequest, orderType: ExchangeOrderType): void {
  if (!marketParam) return;
  ReportUtils.reportUserManualTrade(marketParam.base, marketParam.quote, orderType, marketParam.side);
}
