import { firstValueFrom } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { cancelErrorText } from '@/core/wallet/walletErrors';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { isOutcomeUnknown } from '@/lib/common/failure';
import type { ExchangeApiKey } from '@/lib/trade/api/ExchangeApiKey';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';

/** Cancels a withdrawal that still waits for its review, and tells the user how that went. */
export async function cancelWithdrawal(id: string, key: ExchangeApiKey): Promise<void> {
  try {
    await firstValueFrom(AssetAPILib.withdrawCancel(id, key), { defaultValue: undefined });
    toast($st('cancel_withdraw_success'));
  } catch (failure) {
    if (isOutcomeUnknown(failure)) tellOutcomeUnknown({ text: $st('withdraw_cancel_unknown') });
    else toast($st('withdraw_cancel_failed', { reason: cancelErrorText(failure, $st) }));
  }
}
