/*
 * Chooses how a refused staking request is told, by the code of the failure. Some codes get an
 * alert that only explains, others an alert with a button that leads to a remedy, and the rest
 * fall through to the general toast. `useStakingChange` calls this only when it is certain that
 * the request was not carried out.
 */
import { filter } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ErrorGenerate } from '@/lib/common/failure';
import { STAKING_REFUSALS } from '@/lib/earn/wireStaking';
import type { MessageKey } from '@/locales/en';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { toastError } from '@/ui/overlays/toast';

/**
 * Refusals about which the user can do nothing from the alert. Codes without an entry give
 * undefined, and two codes share the text about the region.
 */
const EXPLAINED: Partial<Record<number | string, MessageKey>> = {
  [STAKING_REFUSALS.balance]: 'fm_staking_operate_account_insufficient_balance',
  [STAKING_REFUSALS.renewal]: 'fm_staking_repeat_setting_error_msg',
  [STAKING_REFUSALS.region]: 'fm_staking_warning_in_china',
  [STAKING_REFUSALS.regionToo]: 'fm_staking_warning_in_china',
};

/**
 * A remedy: what the alert says, the label of its right button, and what that button opens.
 */
interface Way {
  text: MessageKey;
  button: MessageKey;
  open: () => void;
}

/** Tells why the service refused, and what the user can do. */
export function tellStakingRefusal(failure: unknown, $st: Translate, contact: () => void): void {
  const { code } = ErrorGenerate.formatterError(failure);
  // Built on each call, because one of the ways out is the `contact` of the caller.
  const limits: Partial<Record<number | string, Way>> = {
    [STAKING_REFUSALS.limit]: {
      text: 'trade_error_for_limit_area_has_kyc',
      button: 'dw_warning_contact',
      open: contact,
    },
    [STAKING_REFUSALS.limitUntilVerified]: {
      text: 'trade_error_for_limit_coin_or_bots',
      button: 'account_kyc_go_certify',
      open: () => navigate(MainRouterName.KycResultPage, { autoStart: true }),
    },
  };
  const [explained, limit] = [EXPLAINED[code], limits[code]];
  if (explained) {
    const texts = { title: $st('staking_failed_title'), content: $st(explained), enterText: $st('button_ok') };
    SingleAlert(texts).subscribe();
  } else if (limit) {
    // Only the right button leads on; any other answer is filtered out and just ends the alert.
    NormalAlert({
      title: $st('staking_limit_title'),
      content: $st(limit.text),
      leftText: $st('button_not_now'),
      rightText: $st(limit.button),
    })
      .pipe(filter((answer) => answer === 'right'))
      .subscribe(limit.open);
  } else {
    toastError(failure);
  }
}
