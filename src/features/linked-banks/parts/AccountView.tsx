/*
 * Chooses what to show when the user has no linked account, or one that can't pay. `AccountView`
 * goes by the state that `toAchAccount` derived from the service's status. The views for renewal
 * and proof get `reload`, because they can change the account; `onConnect` serves the button that
 * links another one.
 */
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { EBankState } from '@/features/funding-accounts';
import { PButton } from '@/ui/buttons/PButton';
import type { AchAccount } from '../achAccount';
import { getAchFailedDesc } from '../failureTexts';
import { linkedBankIds } from '../testIds';
import { ACHFurtherVerificationView } from './ACHFurtherVerificationView';
import { ACHReauthenticationView } from './ACHReauthenticationView';
import { AccountStatus } from './AccountStatus';

interface ConnectProps {
  /** Links an account. */
  onConnect: () => void;
}

/** Shown to users who have linked no bank account, with a button to link one. */
export function NoAccount({ onConnect }: ConnectProps) {
  const $st = useStr();
  return (
    <AccountStatus
      icon="bank"
      title={$st('ach_none_title')}
      text={$st('ach_none_text')}
      testID={linkedBankIds.status('none')}
    >
      <PButton block type="primary" text={$st('ach_connect')} testID={linkedBankIds.connect} onPress={onConnect} />
    </AccountStatus>
  );
}

/**
 * `onConnect` is used just for a rejected account, `reload` just for an expired one and for one
 * that needs proof.
 */
interface Props extends ConnectProps {
  account: AchAccount;
  reload: () => void;
}

/** Shows what a linked account waits for that can't pay now, and what the user can do. */
export function AccountView({ account: { id, state, record }, reload, onConnect }: Props) {
  const $st = useStr();
  const theme = useTheme();
  // Read before the first return because hooks must run in the same order on every render, though
  // only the rejected view uses the texts.
  const texts = useGlobalConfig(({ errorMap }) => errorMap?.ach?.cardAsyncFailReason);
  if (state === EBankState.Expired) return <ACHReauthenticationView accountId={id} refresh={reload} />;
  if (state === EBankState.Pending) {
    // Proof is asked for within the pending state: an account with status PENDING and this flag
    // gets the form, and without the flag a text that asks for nothing.
    if (record.verify_required) return <ACHFurtherVerificationView accountId={id} onOk={reload} />;
    return (
      <AccountStatus
        icon="clock"
        title={$st('ach_pending_title')}
        text={$st('ach_pending_text')}
        testID={linkedBankIds.status(state)}
      />
    );
  }
  // Whatever is neither expired nor pending ends here as rejected, so callers mustn't pass an
  // approved account. A status that `STATES` doesn't list, such as A_NEW_WORD, comes here too.
  return (
    <AccountStatus
      icon="failure"
      color={theme.errorText}
      title={$st('ach_rejected_title')}
      text={getAchFailedDesc(record.fail_reason, texts, $st)}
      testID={linkedBankIds.status(state)}
    >
      <PButton
        block
        type="primary"
        text={$st('ach_connect_other')}
        testID={linkedBankIds.connect}
        onPress={onConnect}
      />
    </AccountStatus>
  );
}
