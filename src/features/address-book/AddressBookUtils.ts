import { StackActions } from '@react-navigation/native';
import { catchError, map, type Observable, of, tap } from 'rxjs';
import { dispatchAccount, TYPE_ADDRESS_WHITE_LIST_ONLY } from '@/core/account/accountActions';
import { codeRefusalText } from '@/core/account/accountErrors';
import { $st } from '@/core/i18n/translate';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { changingAddresses } from '@/core/wallet/savedAddresses';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import type { WhiteListStatus } from '@/lib/account/wireWhiteList';
import { AssetAPILib, type NewAddress, type VerificationCodes } from '@/lib/balances/AssetAPILib';
import { ErrorGenerate, isNotSent, isOutcomeUnknown, type RequestFailure } from '@/lib/common/failure';
import { ANSWER_REFUSED } from '@/lib/common/wireRefusals';
import type { MessageKey } from '@/locales/en';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';

const LONGEST_TAG = 28;
/** Characters that a shortened address keeps at each end. */
const KEPT = 14;

export const DUPLICATE_ADDRESS = 40_020_337;
export const DUPLICATE_TAG = 40_020_336;

const TEXTS: Readonly<Record<string, MessageKey>> = {
  '40300930': 'address_book_memo_invalid',
  '40300940': 'duplicate_address',
  '40300700': 'disable_withdraw_not_whitelist_address',
  '40300800': 'address_tag_too_long',
  [DUPLICATE_ADDRESS]: 'duplicate_address',
  [DUPLICATE_TAG]: 'duplicate_tag',
  '40020338': 'address_not_exists',
  '50020299': 'add_address_factor_desc',
};

/** Whether a text can be the name of an address: not empty, and not too long. */
export const checkMaxLength = (tag: string): boolean => {
  const { length } = tag.trim();
  return length > 0 && length <= LONGEST_TAG;
};

/** Cuts the middle out of a long address: people compare the ends. */
export const handleMaxAddressLengthDisplay = (address: string): string =>
  address.length < 26 ? address : `${address.slice(0, KEPT)}...${address.slice(-KEPT)}`;

/** Tells the user why the address book couldn't be changed, or that nobody knows whether the change was made. */
export function parseError(error: unknown): void {
  const failure = ErrorGenerate.formatterError(error);
  const { code, message } = failure;
  const key = TEXTS[String(code)];
  const refusedCode = codeRefusalText(failure, $st);
  if (isOutcomeUnknown(failure)) tellOutcomeUnknown({ text: $st('address_outcome_unknown') });
  else if (refusedCode) toast(refusedCode);
  else if (isNotSent(failure)) toast(message);
  else toast(key ? $st(key) : $st('address_unknown_error', { message, errorCode: String(code) }));
}

interface Confirmed {
  action: VerifyCodeAction;
  send: (codes: VerificationCodes) => Observable<unknown>;
  onDone: () => void;
  onRefused?: (failure: RequestFailure) => void;
  /** Whether the page on which the change began is closed too, once the change is saved. */
  closesPage?: boolean;
}

/**
 * Asks for verification codes and sends a change with them. After a wrong code, the page with the codes stays open.
 * After any other refusal it closes, since the user has to correct something on the page before.
 */
function confirmByCodes({ action, send, onDone, onRefused = parseError, closesPage = false }: Confirmed): void {
  let refusal: RequestFailure | undefined;
  navigate(MainRouterName.VerifyCode, {
    action,
    networkRequest: (codes) =>
      changingAddresses(send(codes as VerificationCodes)).pipe(
        map(() => true),
        catchError((error: unknown) => {
          const failure = ErrorGenerate.formatterError(error);
          if (ANSWER_REFUSED.includes(Number(failure.code))) {
            parseError(failure);
            return of(false);
          }
          refusal = failure;
          return of(true);
        }),
      ),
    onResult: () => {
      // In a browser, the user can go back while the answer is on its way: then nothing is left to close.
      if (navigationRef.getCurrentRoute()?.name === MainRouterName.VerifyCode) {
        navigationRef.dispatch(StackActions.pop(closesPage && !refusal ? 2 : 1));
      }
      if (refusal) onRefused(refusal);
      else onDone();
    },
  });
}

const storeStatus = tap<{ whitelist_status: WhiteListStatus }>(({ whitelist_status: whitelistStatus }) =>
  dispatchAccount(TYPE_ADDRESS_WHITE_LIST_ONLY, { whitelistStatus }),
);

/** Asks the exchange whether withdrawals are limited to whitelisted addresses. Another device can have changed that. */
export const readWhitelistStatus = () => AssetAPILib.getWhiteListStatus().pipe(storeStatus);

/** Lets withdrawals go to whitelisted addresses alone, or to all again. */
export function setAddressBookWhitelistStatus(status: WhiteListStatus): void {
  const isOn = status === 'on';
  confirmByCodes({
    action: isOn ? VerifyCodeAction.open_whitelist_withdraw : VerifyCodeAction.close_whitelist_withdraw,
    send: (codes) => AssetAPILib.setWhiteListStatus(status, codes).pipe(storeStatus),
    onDone: () => toast($st(isOn ? 'whitelist_status_turn_on_success' : 'whitelist_status_turn_off_success')),
    onRefused: (failure) => {
      if (isOutcomeUnknown(failure)) parseError(failure);
      else {
        const key = isOn ? 'whitelist_status_turn_on_failed' : 'whitelist_status_turn_off_failed';
        toast($st(key, { error: failure.message }));
      }
    },
  });
}

/** Saves an address that joins the whitelist; the page on top closes once it is saved. */
export const addToWhitelist = (address: NewAddress, onRefused: (failure: RequestFailure) => void): void =>
  confirmByCodes({
    action: VerifyCodeAction.add_whitelist_address,
    send: (codes) => AssetAPILib.addAddressBookItem(address, codes),
    onDone: () => toast($st('add_address_success')),
    onRefused,
    closesPage: true,
  });

/** Moves a saved address onto the whitelist. Taking an address off the whitelist needs no codes. */
export const moveToWhitelist = (address_id: string): void =>
  confirmByCodes({
    action: VerifyCodeAction.move_to_whitelist_address,
    send: (codes) => AssetAPILib.modifyAddressBookItemWhiteListStatus({ address_id, action: 'add', ...codes }),
    onDone: () => toast($st('add_whitelist_success')),
  });
