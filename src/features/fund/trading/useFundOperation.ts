import { firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { type FMTradType, type FundOperation, operateFund } from '@/lib/earn/fundOperation';
import { coinDeposits } from '@/lib/trade/api/coinDeposits';
import { ParseErrorUtils } from '@/lib/trade/serverErrors/ParseErrorUtils';
import type { MessageKey } from '@/locales/en';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';

/** How long a toast stays if the user needs time to read it (ms). */
const LONG = 4000;

const DONE: Readonly<Record<Exclude<FMTradType, 'Collect'>, MessageKey>> = {
  Invest: 'fm_arbitrage_invest_success',
  Redeem: 'fm_arbitrage_redeem_success',
};

/**
 * Sends an operation to the fund, and tells the user how it went. Answers false if it never arrived, so that it can be
 * sent again with the same id.
 */
export function useFundOperation(): (operation: FundOperation, done?: string) => Promise<boolean> {
  const $st = useStr();
  return async (operation, done) => {
    const outcome = await firstValueFrom(operateFund(coinDeposits, operation));
    const { type } = operation;
    switch (outcome.state) {
      case 'done':
        toast(done ?? $st(DONE[type === 'Collect' ? 'Redeem' : type]));
        break;
      case 'refused':
        toast(
          outcome.failure
            ? ParseErrorUtils.queryFMOperationError(outcome.failure, $st, type)
            : $st('fm_arbitrage_refused'),
          LONG,
        );
        break;
      case 'pending':
        toast($st('fm_arbitrage_pending'), LONG);
        break;
      case 'absent':
        toast($st('fm_arbitrage_absent'), LONG);
        break;
      case 'unknown':
        tellOutcomeUnknown({ text: $st('fm_arbitrage_unknown') });
    }
    return outcome.state !== 'absent';
  };
}
