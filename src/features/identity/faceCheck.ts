import { firstValueFrom } from 'rxjs';
import { USE_BETA } from '@/core/settings';
import { IdentityService } from '@/lib/account/IdentityService';
import { checkFace } from '@/platform/identityCheck';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';
import { vendorLocale } from './vendorLocale';

let isOpen = false;

/**
 * Opens the vendor's check of the user's face. `token` starts it; without one, the app asks the service for a token.
 */
export function verifyFace(token: string | undefined, locale: string, onComplete: () => void): void {
  if (isOpen) return;
  isOpen = true;
  const admit = async () => token ?? (await firstValueFrom(IdentityService.getResetOtpSumsubToken()));
  const check = async () => {
    const first = token ?? (await firstValueFrom(ProgressHud.during(IdentityService.getResetOtpSumsubToken())));
    const request = { token: first, renewToken: admit, locale: vendorLocale(locale), debug: USE_BETA };
    if (await checkFace(request)) onComplete();
  };
  check()
    .catch(toastError)
    .finally(() => {
      isOpen = false;
    });
}
