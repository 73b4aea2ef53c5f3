/*
 * Turns the state of a bonus task into the notice a user reads after registering, after claiming,
 * or before signing in. Each exported builder first has `read` derive the shared facts, which are
 * the time window, the platform, the kind of condition and the values for the texts, and then
 * walks through its cases from top to bottom and returns the first that fits. The order of the
 * checks is thus part of the behaviour. Nothing is kept between calls, but the clock is read anew
 * each time, so the same state can give another notice later.
 */
import type { DateFormatter as Dates } from '@/core/i18n/DateFormatter';
import { DateFormatter } from '@/core/i18n/DateFormatter';
import type { Translate } from '@/core/i18n/translate';
import { now } from '@/lib/common/serverTime';
import type { MessageKey } from '@/locales/en';
import {
  BonusConditionType,
  BonusRegisterFailedReason,
  type BonusTaskState,
  BotBonusFailReason,
  EButtonType,
  PlatformType,
} from './bonusTask';

const { cancel, support, register, claim, gotIt, bonusDetail, goForBill, goToDeposit } = EButtonType;

/** Texts about a bonus, and the buttons below them. */
export interface BonusNotice {
  title: string;
  /**
   * Paragraphs in reading order; may be empty when the title and tips say enough.
   */
  textDesc: string[];
  /**
   * The notices for failures leave this undefined, while the one for a successful registration
   * uses an empty string when it has no tip.
   */
  tips?: string;
  /**
   * Empty in the notices for visitors who aren't signed in.
   */
  btnType: EButtonType[];
  /** The user has to verify themselves first. */
  needKycView?: boolean;
}

interface Options {
  /**
   * Missing data is read as an empty state, which counts as an unknown bonus.
   */
  data?: BonusTaskState;
  $st: Translate;
  dateFormatter: Pick<Dates, 'year_second'>;
  /**
   * Whatever isn't H5, a missing value included, takes the other branch.
   */
  platformType?: PlatformType;
}

/**
 * Serves two purposes: it names a condition, and having an entry here is what makes a condition
 * count as a deposit in `read`. A new entry therefore also changes which notices are chosen.
 */
const CONDITIONS: Readonly<Record<string, MessageKey>> = {
  [BonusConditionType.deposit_first]: 'bonus_task_register_deposit_first',
  [BonusConditionType.deposit_cumulative]: 'bonus_task_register_deposit_cumulative',
};

/** The name of a condition; empty for those that need no words. */
export function getBonusTaskConditionTypeI18n($st: Translate, type?: string): string {
  const key = CONDITIONS[type ?? ''];
  return key ? $st(key) : '';
}

/** Values for the notices about a task, and whether the task has begun or ended. */
function read({ data = {}, $st, dateFormatter, platformType }: Options) {
  // Bonus, task and condition may each be missing; the values below then fall back to empty texts,
  // so the translations still get all their parameters.
  const { bonus, task, condition } = data;
  // A missing time becomes 0. Without a task the end is then 0 and the task looks ended, which is
  // why the builders that look at the window check `isKnown` first.
  const [start, end] = [Number(task?.start_time ?? 0), Number(task?.end_time ?? 0)];
  const left = DateFormatter.getFormatTimeLasting(end - now());
  // Pads to two digits: 7 becomes "07", while 123 stays "123".
  const two = (count: number) => String(count).padStart(2, '0');
  // Both time comparisons are strict, so at the very start or end the task still counts as open.
  return {
    isKnown: !!bonus && !!task,
    isH5: platformType === PlatformType.H5,
    isBefore: now() < start,
    isAfter: now() > end,
    isDeposit: condition?.type !== undefined && condition.type in CONDITIONS,
    values: {
      bonusDesc: bonus?.bonus_copywriting ?? '',
      bonusAmount: bonus?.bonus_amount ?? '',
      start: dateFormatter.year_second(start),
      end: dateFormatter.year_second(end),
      type: getBonusTaskConditionTypeI18n($st, condition?.type),
      amount: condition?.deposit_amount ?? '',
    },
    left: { day: two(left.day), hour: two(left.hour), minute: two(left.minute), second: two(left.second) },
  };
}

/**
 * Splits on `sendable`, meaning the bonus can be claimed now. Before that, the notice says what is
 * still to be done; after it, the notice offers the claim, or on H5 without any condition leads on
 * with `goForBill`.
 */
export function getBonusRegisterSuccessTipsConfig(options: Options): BonusNotice {
  const { data = {}, $st } = options;
  const { sendable = false, task_registered, first_registered_success = false, condition } = data;
  const { isH5, isDeposit, values, left } = read(options);
  // All texts are given the same full set of values, and each translation picks the ones it needs.
  const say = (title: MessageKey, texts: MessageKey[], btnType: EButtonType[], tips?: string): BonusNotice => ({
    title: $st(title),
    textDesc: texts.map((text) => $st(text, values)),
    tips: tips ?? '',
    btnType,
  });
  const title = 'bonus_task_register_success_title';
  // Carries the start and end dates; used just by notices for a bonus that is ready.
  const until = $st('bonus_task_register_success_tips', values);
  if (!sendable) {
    const onward = isH5 ? [goToDeposit] : [gotIt];
    // Registered, but not by this request: the user tried a second time.
    if (task_registered && !first_registered_success) {
      // Without a deposit to make there is nowhere to send the user, so even on H5 the button is
      // `gotIt`.
      return isDeposit
        ? say('bonus_task_dup_register_title', ['bonus_task_dup_register_deposit_not_ready'], onward)
        : say('bonus_task_dup_register_title', ['bonus_task_dup_register_default_tip'], [gotIt]);
    }
    if (!isDeposit) return say(title, ['bonus_task_register_success_condition_not_ready'], [gotIt]);
    return isH5
      ? say(
          'bonus_task_register_deposit_title_h5',
          ['bonus_task_register_deposit_content1_h5', 'bonus_task_register_deposit_content2_h5'],
          onward,
        )
      : say(title, ['bonus_task_register_success_deposit_not_ready'], onward);
  }
  const claims = [cancel, claim];
  const claimTitle = 'bonus_task_register_success_title_claim';
  // Has to come before the check for any condition, since a deposit is a condition too and would
  // otherwise get the general text.
  if (isDeposit) return say(claimTitle, ['bonus_task_register_success_deposit_ready'], claims, until);
  const ready: MessageKey[] = ['bonus_task_register_success_claim_ready'];
  // Some condition other than a deposit, such as `{ type: 'trade' }`.
  if (condition) return say(isH5 ? claimTitle : 'bonus_task_claim_success_title_h5', ready, claims, until);
  if (!isH5) return say(title, ready, claims, until);
  // No condition at all, on H5. The tip counts down the time left, for example "00", "05", "07",
  // "30" for five hours, seven minutes and thirty seconds, instead of naming the dates.
  return say(
    title,
    ['bonus_task_register_success_content1_h5', 'bonus_task_register_success_content2_h5'],
    [goForBill],
    $st('bonus_task_register_success_tips_h5', left),
  );
}

/**
 * Partial on purpose of type: reasons without an entry get the default text.
 */
const REFUSALS: Partial<Record<BonusRegisterFailedReason, MessageKey>> = {
  [BonusRegisterFailedReason.only_invited]: 'bonus_task_register_failed_only_invited',
  [BonusRegisterFailedReason.only_newly_user]: 'bonus_task_register_failed_only_newly_user',
  [BonusRegisterFailedReason.only_no_future_traded]: 'bonus_task_register_failed_only_future_traded',
};

export function getBonusRegisterFailedTipsConfig(options: Options): BonusNotice {
  const { data, $st } = options;
  const { isKnown, isBefore, isAfter, values } = read(options);
  const say = (title: MessageKey, text: MessageKey, btnType = [gotIt]): BonusNotice => ({
    title: $st(title),
    textDesc: [$st(text, values)],
    btnType,
  });
  // Must precede the time checks, because a missing task has its times read as 0.
  if (!isKnown) {
    return say('bonus_task_register_failed_error', 'bonus_task_register_failed_error_content', [cancel, support]);
  }
  const reason = data?.failed_reason;
  // The window matters here only if the server gave time as the reason. If this clock finds the
  // task open all the same, neither line returns and the default text is used.
  if (reason === BonusRegisterFailedReason.task_time_invalid) {
    if (isBefore) return say('bonus_task_register_failed_title_start', 'bonus_task_register_failed_not_start');
    if (isAfter) return say('bonus_task_register_failed_title_end', 'bonus_task_register_failed_after_end');
  }
  const text = (reason && REFUSALS[reason]) ?? 'bonus_task_register_failed_default';
  return say('bonus_task_register_failed_title', text);
}

/**
 * Checks in order whether the bonus is known, the task is open and the user is registered, and
 * looks at the reason for the refusal last. An ended task is thus reported as ended even if the
 * user also lacks verification.
 */
export function getBonusClaimFailedTipsConfig(
  options: Options & { setNeedKycView?: (isNeeded: boolean) => void },
): BonusNotice {
  const { data = {}, $st, setNeedKycView } = options;
  const { isKnown, isH5, isBefore, isAfter, values } = read(options);
  // `more` is spread last, so its type and amount replace those of the task's condition.
  const say = (title: MessageKey, text: MessageKey, btnType = [gotIt], more = {}): BonusNotice => ({
    title: $st(title),
    textDesc: [$st(text, { ...values, ...more })],
    btnType,
    needKycView: false,
  });
  // Built up front because three paths share it: an unknown bonus, a reason without a case, and
  // missing verification.
  const usual = say('bonus_claim_error_bonus_default', 'bonus_claim_error_bonus_default_content', [cancel, support]);
  if (!isKnown) return usual;
  if (isBefore) return say('bonus_task_register_failed_title_start', 'bonus_claim_error_not_start');
  if (isAfter) return say('bonus_task_register_failed_title_end', 'bonus_claim_error_after_end');
  if (!data.task_registered) {
    return say('bonus_claim_error_not_register', 'bonus_claim_error_not_register_content', [cancel, register]);
  }
  // A sendable bonus makes an old refusal void; the switch then falls to the default.
  const reason = data.sendable ? undefined : data.failed_info?.failed_reason;
  const details = isH5 ? [goForBill] : [cancel, bonusDetail];
  // Takes the amount from the refusal rather than the condition, and the type from the case that
  // calls it.
  const missingDeposit = (type: BonusConditionType) =>
    say(
      'bonus_claim_error_condition_not_ready',
      'bonus_claim_error_deposit_not_ready_content',
      isH5 ? [goToDeposit] : [gotIt],
      { type: getBonusTaskConditionTypeI18n($st, type), amount: data.failed_info?.deposit_amount ?? '' },
    );
  switch (reason) {
    case BotBonusFailReason.duplicate_collect:
      return say('bonus_claim_error_duplicate', 'bonus_claim_error_duplicate_content', details);
    case BotBonusFailReason.first_deposit_not_enough:
      return missingDeposit(BonusConditionType.deposit_first);
    case BotBonusFailReason.cumulative_deposit_not_enough:
      return missingDeposit(BonusConditionType.deposit_cumulative);
    case BotBonusFailReason.need_kyc:
      // A side effect in a function that otherwise just computes: calling it during a render would
      // set state there. It reports true only, so resetting the flag is up to the caller.
      setNeedKycView?.(true);
      return { ...usual, needKycView: true };
    case BotBonusFailReason.exist_not_used_bonus:
      return say('bonus_claim_error_bonus_un_use', 'bonus_claim_error_bonus_un_use_content', details);
    case BotBonusFailReason.exist_not_collect_bonus:
      // Unlike the case above, this one offers no way to the details, just `gotIt`.
      return say('bonus_claim_error_bonus_un_use', 'bonus_claim_error_bonus_un_collect_content');
    case BotBonusFailReason.task_expire:
      return say('bonus_claim_error_condition_not_ready', 'bonus_claim_error_condition_not_ready_content');
    default:
      return usual;
  }
}

export function getBonusClaimSuccessTipsConfig(options: Options): BonusNotice {
  const { $st } = options;
  const { isH5, values, left } = read(options);
  // Time left until the end of the task, shown on both platforms.
  const tips = $st('bonus_task_claim_success_tips_h5', left);
  // Outside H5 the countdown is all there is below the title.
  if (!isH5) return { title: $st('bonus_task_register_success_title'), textDesc: [], tips, btnType: [gotIt] };
  return {
    title: $st('bonus_task_claim_success_title_h5'),
    textDesc: [
      $st('bonus_task_claim_success_content1_h5', { info: values.bonusDesc, bonusAmount: values.bonusAmount }),
      $st('bonus_task_claim_success_content2_h5'),
    ],
    tips,
    btnType: [goForBill],
  };
}

/** Notice for visitors who aren't signed in. */
export function getBonusUnloginTipsConfig(options: Options): BonusNotice {
  const { $st } = options;
  const { isKnown, isH5, isBefore, isAfter, values } = read(options);
  if (!isKnown) {
    const tips = $st('bonus_task_register_failed_error_content');
    return { title: $st('bonus_task_register_failed_error'), textDesc: [], tips, btnType: [] };
  }
  // For a known bonus the title stays the same whatever the time; whether the task has yet to
  // begin or has ended is told in the text below.
  const say = (textDesc: string[], tips: string): BonusNotice => ({
    title: $st('bonus_task_register_login_title_h5'),
    textDesc,
    tips,
    btnType: [],
  });
  if (isBefore) {
    return say([$st('bonus_task_register_failed_title_start')], $st('bonus_task_register_failed_not_start', values));
  }
  if (isAfter) {
    return say([$st('bonus_task_register_failed_title_end')], $st('bonus_task_register_failed_after_end', values));
  }
  // The bonus description is shown as it came, without translation. Outside H5 an open task leaves
  // just the title.
  return isH5 ? say([$st('bonus_task_register_login_bonus_amount_h5', values)], values.bonusDesc) : say([], '');
}
