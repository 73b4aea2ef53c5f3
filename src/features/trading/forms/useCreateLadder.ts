/*
 * Sends the orders of a ladder together and tells the user the result. The hook runs the order
 * checks on the first order alone, then starts a request for each order and waits until all have
 * answered. A failed request becomes a value that carries its price, so the answers can be sorted
 * afterwards. `tellFailures` then puts unknown outcomes and plain refusals into a single alert.
 */
import { catchError, firstValueFrom, forkJoin, map, of } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { isNotSent, isOutcomeUnknown } from '@/lib/common/failure';
import { priceText } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { CustomParam } from '@/lib/trade/api/orderRequest';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { ParseErrorUtils } from '@/lib/trade/serverErrors/ParseErrorUtils';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { tellOrderUnknown } from '../manual/tellOrderUnknown';
import { useOrderChecks } from '../manual/useOrderChecks';

interface Failed {
  price: string;
  failure: unknown;
}

const { limit } = ExchangeOrderType;

/**
 * Tells all failures of a ladder in one message: ten messages would cover each other. Prices whose orders may have been
 * placed are named, so that nobody has to guess which to look for.
 */
export function tellFailures(failed: readonly Failed[], { baseDisplay, quote }: SymbolRecord, $st: Translate): void {
  const inDoubt = failed.filter(({ failure }) => isOutcomeUnknown(failure));
  const refusals = failed
    .filter((each) => !inDoubt.includes(each))
    .map(({ price, failure }) =>
      $st('sepatate_trading_create_error', {
        price: priceText(price, { exact: true }),
        error: ParseErrorUtils.parseCreateOrderError(limit, failure, baseDisplay, quote, $st),
      }),
    );
  // One order in doubt decides which alert is shown; refusals are then added below it. With three
  // failures, one of them in doubt, the title counts 1 and two lines of refusals follow the text.
  if (inDoubt.length > 0) {
    const prices = inDoubt.map(({ price }) => priceText(price, { exact: true })).join(', ');
    const count = inDoubt.length;
    const text = $st('manual_ladder_unknown', { prices, quote, count });
    tellOrderUnknown($st, $st('manual_ladder_unknown_title', { count }), [text, ...refusals].join('\n'));
    return;
  }
  SingleAlert({
    title: $st('manual_ladder_failed', { count: failed.length }),
    content: refusals.join('\n'),
    enterText: $st('button_ok'),
  }).subscribe();
}

/** Checks a ladder by its first order and places all its orders, each once. Answers whether they were sent. */
export function useCreateLadder(symbol: SymbolRecord, tradeAPI: TradeAPI) {
  const $st = useStr();
  const check = useOrderChecks();
  // The error is caught inside each request: `forkJoin` would otherwise fail with the first one
  // and lose the answers of the others. An order that was placed answers undefined.
  const place = (customParam: CustomParam) =>
    tradeAPI.createOrderObservable({ customParam }).pipe(
      map(() => undefined),
      catchError((failure) => of({ price: String(customParam.price), failure })),
    );
  return async (orders: readonly CustomParam[]): Promise<boolean> => {
    try {
      if (!(await check({ customParam: orders[0] }, limit))) return false;
    } catch (failure) {
      toast(ParseErrorUtils.formatterToString(failure));
      return false;
    } finally {
      ProgressHud.dismiss();
    }
    // `forkJoin` gives its answers once, after the last request has completed. It gives none for
    // an empty list, so a ladder needs at least one order.
    const answers = await firstValueFrom(ProgressHud.during(forkJoin(orders.map(place))));
    const failed = answers.filter((answer) => answer !== undefined);
    // False is answered here only if no order at all was sent. If five orders fail and just four
    // of them were never sent, the failures are told below and the answer is true.
    if (failed.length === orders.length && failed.every(({ failure }) => isNotSent(failure))) {
      toast(ParseErrorUtils.formatterToString(failed[0]?.failure));
      return false;
    }
    if (failed.length > 0) tellFailures(failed, symbol, $st);
    else toast($st('manual_orders_placed', { count: orders.length }));
    return true;
  };
}
