/*
 * Links a new bank account through the vendor's screens and renews a link that has expired. Both
 * hooks follow the same path: get a token from the service, open the vendor's screens, then tell
 * the service what came of it. A user who leaves those screens causes no message, while failures
 * are turned into notices here, so callers have nothing to catch. An unknown outcome is kept apart
 * from a refusal, because the service may have done the work all the same.
 */
import { firstValueFrom } from 'rxjs';
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { sandboxOrigin, USE_BETA } from '@/core/settings';
import { EBankState } from '@/features/funding-accounts';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import {
  addLinkedBank,
  type LinkedBankRecord,
  refusalOf,
  requestAchProcessor,
  requestLinkToken,
  tellLinkRenewed,
} from '@/lib/trade/api/linkedBankCalls';
import { TEST_LINK_PATH, type WireNewLink } from '@/lib/trade/wireLinkedBanks';
import { canLinkBank, type NewBankLink, prepareBankLink } from '@/platform/bankLink';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { CommonAlertSheet } from '@/ui/sheets/CommonAlertSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { requestAchAccounts } from './achAccount';
import { linkFailureText } from './failureTexts';

const CHANNEL = { channel: 'ach' };

/**
 * Opens the vendor's screens that link a new account, or renew the link of the account with this id. Answers nothing if
 * the user has left them.
 */
async function openBankLink(accountId?: string): Promise<NewBankLink | undefined> {
  ProgressHud.show();
  let open: Awaited<ReturnType<typeof prepareBankLink>>;
  try {
    // The token has to come first, since the vendor's screens are prepared with it. An account id
    // asks for a token that renews that account; without one the token is for a new link.
    const token = await firstValueFrom(requestLinkToken(accountId));
    open = await prepareBankLink({ token, testUrl: USE_BETA ? sandboxOrigin() + TEST_LINK_PATH : '' });
  } finally {
    // Closed on failure too, and before the vendor's screens open, so the progress display doesn't
    // lie over them.
    ProgressHud.dismiss();
  }
  const outcome = await open();
  // A failure is thrown but leaving is not, so callers can tell the two apart. The class is
  // declared further down, which works because this line runs only after the module has loaded.
  if (outcome.end === 'failed') throw new LinkFailed(outcome.message);
  return outcome.end === 'linked' ? outcome.link : undefined;
}

/** Failure of the vendor's screens. */
class LinkFailed extends Error {}

/**
 * Institution and account may be missing from the vendor's answer. Their fields are then
 * undefined, and only the channel and the token are certain to be there.
 */
const newLink = (channel: string, { publicToken, institution, account }: NewBankLink): WireNewLink => ({
  channel,
  plaid_public_token: publicToken,
  plaid_institution_id: institution?.id,
  plaid_institution_name: institution?.name,
  plaid_account_id: account?.id,
  plaid_account_name: account?.name,
  plaid_account_mask: account?.mask,
});

/** Says what went wrong between the app, the vendor and the service. */
function useFailureNotice() {
  const $st = useStr();
  const texts = useGlobalConfig(({ errorMap }) => errorMap?.ach);
  // The vendor's own message is preferred where there is one. For other failures isAdding picks
  // the set of configured texts: one for adding the account, one for the steps before it.
  return (failure: unknown, isAdding = false) => {
    if (failure instanceof LinkFailed) toast(failure.message || $st('ach_link_failed'));
    else toast(linkFailureText(failure, isAdding ? texts?.cardSubFailReason : texts?.linkTokenError, $st));
  };
}

/**
 * Links a bank account, one at a time. Users who have one can't add a second. The user is told here what goes wrong.
 */
export function useAchBind(onAddSuccess: (bank: LinkedBankRecord) => void) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const appSheet = useAppSheet();
  const tellFailure = useFailureNotice();

  // Handles its own failures, so the catch in start sees only those of the earlier steps and no
  // failure is told twice.
  const add = async (link: WireNewLink) => {
    const report = (result: object) =>
      void ReportManager.report(AppReportEventName.deposit_fiat_bind_card_result, { ...CHANNEL, ...result });
    try {
      const bank = await firstValueFrom(ProgressHud.during(addLinkedBank(link)));
      report({ result: 'success' });
      onAddSuccess(bank);
    } catch (failure) {
      // The code of a refusal is reported if there is one, otherwise the message of the service.
      const reason = refusalOf(failure) ?? ErrorGenerate.formatterError(failure).serverMessage;
      report({ result: 'failed', failed_reason: reason });
      // The bank may have been added although no clear answer came, so the user must not be told
      // that it failed.
      if (isOutcomeUnknown(failure)) tellOutcomeUnknown({ text: $st('ach_link_unknown') });
      else tellFailure(failure, true);
    }
  };
  /** Warns the user before they link their account: a fraudster may have told them to do so. */
  const askForAgreement = async () => {
    const content = $st('ach_connect_sheet_text');
    const texts = { title: $st('ach_connect_sheet_title'), content, confirmTitle: $st('ach_connect_confirm') };
    // Only the answer '1' counts as agreement; any other answer of the sheet ends the linking
    // without a message.
    return (await firstValueFrom(CommonAlertSheet({ appSheet, ...texts, cancelTitle: $st('button_cancel') }))) === '1';
  };
  const start = async () => {
    // Checked before anything is reported or requested, so a platform that can't link causes no
    // traffic.
    if (!canLinkBank) return toast($st('ach_link_only_on_phones'));
    void ReportManager.report(AppReportEventName.deposit_fiat_bind_card_click, CHANNEL);
    try {
      // The accounts are read anew, since the list on the page may be out of date by now.
      const accounts = await firstValueFrom(ProgressHud.during(requestAchAccounts()));
      const has = (...states: EBankState[]) => accounts.some(({ state }) => states.includes(state));
      // An expired account counts as one the user has, because it can be renewed. A list with only
      // a rejected account passes both checks, so the user can try another bank.
      if (has(EBankState.Approved, EBankState.Expired)) return toast($st('ach_failure:CIRCLE_ACH_ACCOUNT_TOO_MUCH'));
      if (has(EBankState.Pending)) return toast($st('ach_link_pending'));
      if (!(await askForAgreement())) return;
      void ReportManager.report(AppReportEventName.deposit_fiat_bind_card, CHANNEL);
      // The processor is asked for before the vendor's screens open. If that request fails, the
      // user hasn't gone through them in vain.
      const processor = await firstValueFrom(ProgressHud.during(requestAchProcessor()));
      const link = await openBankLink();
      if (link) await add(newLink(processor, link));
    } catch (failure) {
      tellFailure(failure);
    }
  };
  return { isBusy, onCreate: () => run(start) };
}

/**
 * Renews the link of a bank account after it has expired. `onEnd` reads the account again, since only the service knows
 * the result.
 */
export function useLinkRenewal(accountId: string, onEnd: () => void) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const tellFailure = useFailureNotice();
  const renew = async () => {
    // Returns before the try block, so onEnd isn't called: nothing was attempted and there is
    // nothing to read again.
    if (!canLinkBank) return toast($st('ach_link_only_on_phones'));
    try {
      // The service is told only if the user finished the vendor's screens.
      if (await openBankLink(accountId)) await firstValueFrom(ProgressHud.during(tellLinkRenewed(accountId)));
    } catch (failure) {
      if (isOutcomeUnknown(failure)) toast($st('ach_renew_unknown'));
      else tellFailure(failure);
    } finally {
      // Runs after success, failure and leaving alike, as the state of the account may have
      // changed in each case.
      onEnd();
    }
  };
  return { isBusy, renew: () => run(renew) };
}
