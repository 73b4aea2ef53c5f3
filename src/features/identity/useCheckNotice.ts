import { useKycData } from '@/core/account/kycData';
import { isUnderReview } from '@/core/account/kycStatus';
import type { MessageKey } from '@/locales/en';
import { refusalText } from './standing';

interface Notice {
  text: MessageKey;
  /** Text of the button that leads to the check. */
  action: MessageKey;
}

/** Notice about the identity check: that it is under review or was refused, else `invitation`. */
export function useCheckNotice(invitation: Notice): Notice {
  const data = useKycData();
  if (data && isUnderReview(data)) return { text: 'kyc_banner_reviewing', action: 'kyc_banner_details' };
  const refusal = data && refusalText(data);
  return refusal ? { text: refusal, action: 'kyc_banner_details' } : invitation;
}
