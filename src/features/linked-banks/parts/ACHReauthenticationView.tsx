import { useStr } from '@/core/i18n/useTranslators';
import { PButton } from '@/ui/buttons/PButton';
import { linkedBankIds } from '../testIds';
import { useLinkRenewal } from '../useBankLink';
import { AccountStatus } from './AccountStatus';

interface Props {
  accountId: string;
  /** Called after the user has renewed the link, or left it as it is. */
  refresh: () => void;
}

/** Shown for a linked account to which the bank no longer gives the vendor access. A button renews the link. */
export function ACHReauthenticationView({ accountId, refresh }: Props) {
  const $st = useStr();
  const { isBusy, renew } = useLinkRenewal(accountId, refresh);
  return (
    <AccountStatus
      icon="clock"
      title={$st('ach_expired_title')}
      text={$st('ach_expired_text')}
      testID={linkedBankIds.status('Expired')}
    >
      <PButton
        block
        type="primary"
        text={$st('ach_expired_verify')}
        testID={linkedBankIds.renew}
        loading={isBusy}
        disabled={isBusy}
        onPress={renew}
      />
    </AccountStatus>
  );
}
