import { useKycData } from '@/core/account/kycData';
import { isUnderReview } from '@/core/account/kycStatus';
import type { MessageKey } from '@/locales/en';
import { refusalText } from './standing';

interface Notice {
  text: MessageKey;
  /** On the button that leads to the check. */
  action: MessageKey;
}

/** What people who have handed something in read in place of the invitation to do so. */
export function useCheckNotice(invitation: Notice): Notice {
  const data = useKycData();
  if (data && isUnderReview(data)) return { text: 'kyc_banner_reviewing', action: 'kyc_banner_details' };
  const refusal = data && refusalText(data);
  return refusal ? { text: refusal, action: 'kyc_banner_details' } : invitation;
}
