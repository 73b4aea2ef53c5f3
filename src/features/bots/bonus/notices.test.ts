/*
 * Checks which title, first text and buttons each bonus notice gets for a given task state. Every
 * case goes through the same path: a partial state is laid over an open task, the notice function
 * runs with a translator that returns its key, and the result is cut down to three parts. The
 * expected strings are therefore message keys, not texts in a language.
 */
import { HOUR } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';
import { type BonusTaskState, EButtonType } from './bonusTask';
import {
  getBonusClaimFailedTipsConfig,
  getBonusRegisterFailedTipsConfig,
  getBonusRegisterSuccessTipsConfig,
} from './notices';

const { cancel, support, register, claim, gotIt, goForBill, goToDeposit, bonusDetail } = EButtonType;

/**
 * Open from an hour ago until an hour from now, so a case fails on time only if it brings its own
 * task. The times are strings, which the code under test turns into numbers.
 */
const task = { start_time: String(now() - HOUR), end_time: String(now() + HOUR) };
const bonus = { bonus_copywriting: 'Spring bonus', bonus_amount: 10 };
const deposit = { type: 'deposit_first', deposit_amount: 100 };

/**
 * Tips and any second text are left out, so a change to those goes unnoticed here.
 */
const said = (notice: { title: string; textDesc: string[]; btnType: EButtonType[] }) => [
  notice.title,
  notice.textDesc[0],
  notice.btnType,
];
/**
 * The case's state is spread last and can replace the defaults, even with undefined: `{ task:
 * undefined }` removes the task.
 */
const options = (data: BonusTaskState, platformType?: 'H5') => ({
  data: { bonus, task, ...data },
  $st: (key: string) => key,
  dateFormatter: { year_second: String } as never,
  platformType,
});

// Between them the cases cover sendable or not, deposit, other or no condition, and H5 or not. The
// first two differ by `first_registered_success`, which separates a fresh registration from a
// repeated one.
it.each<[BonusTaskState, 'H5' | undefined, unknown[]]>([
  [
    { task_registered: true, condition: deposit },
    'H5',
    ['bonus_task_dup_register_title', 'bonus_task_dup_register_deposit_not_ready', [goToDeposit]],
  ],
  [
    { first_registered_success: true, condition: deposit },
    undefined,
    ['bonus_task_register_success_title', 'bonus_task_register_success_deposit_not_ready', [gotIt]],
  ],
  [
    { sendable: true, condition: deposit },
    undefined,
    ['bonus_task_register_success_title_claim', 'bonus_task_register_success_deposit_ready', [cancel, claim]],
  ],
  [
    { sendable: true, condition: { type: 'trade' } },
    undefined,
    ['bonus_task_claim_success_title_h5', 'bonus_task_register_success_claim_ready', [cancel, claim]],
  ],
  [
    { sendable: true },
    'H5',
    ['bonus_task_register_success_title', 'bonus_task_register_success_content1_h5', [goForBill]],
  ],
])('who takes part (%j) reads what comes next', (data, platform, notice) => {
  expect(said(getBonusRegisterSuccessTipsConfig(options(data, platform)))).toEqual(notice);
});

// A missing task is reported before any reason is looked at. A reason without a text of its own
// ends in the default text, as the last case shows.
it.each<[BonusTaskState, unknown[]]>([
  [
    { task: undefined },
    ['bonus_task_register_failed_error', 'bonus_task_register_failed_error_content', [cancel, support]],
  ],
  [
    { failed_reason: 'only_no_future_traded' },
    ['bonus_task_register_failed_title', 'bonus_task_register_failed_only_future_traded', [gotIt]],
  ],
  [
    { failed_reason: 'only_future_traded' },
    ['bonus_task_register_failed_title', 'bonus_task_register_failed_default', [gotIt]],
  ],
])('who may not take part (%j) reads why', (data, notice) => {
  expect(said(getBonusRegisterFailedTipsConfig(options(data)))).toEqual(notice);
});

const refused = (failed_reason: string): BonusTaskState =>
  ({ task_registered: true, failed_info: { failed_reason } }) as BonusTaskState;
/**
 * Ended two milliseconds after the epoch, so long past. Joined with a need_kyc refusal, it shows
 * that the end of the task outranks the reason.
 */
const over = { start_time: 1, end_time: 2 };

it.each<[BonusTaskState, unknown[]]>([
  [
    { ...refused('need_kyc'), task: over },
    ['bonus_task_register_failed_title_end', 'bonus_claim_error_after_end', [gotIt]],
  ],
  [{}, ['bonus_claim_error_not_register', 'bonus_claim_error_not_register_content', [cancel, register]]],
  [
    refused('exist_not_used_bonus'),
    ['bonus_claim_error_bonus_un_use', 'bonus_claim_error_bonus_un_use_content', [cancel, bonusDetail]],
  ],
  [
    refused('bonus_expire'),
    ['bonus_claim_error_bonus_default', 'bonus_claim_error_bonus_default_content', [cancel, support]],
  ],
])('who gets no bonus (%j) reads why', (data, notice) => {
  expect(said(getBonusClaimFailedTipsConfig(options(data)))).toEqual(notice);
});

it('sends people to their verification', () => {
  const setNeedKycView = jest.fn();
  // The callback is called while the notice is being built, so no rendering is needed to see it.
  const notice = getBonusClaimFailedTipsConfig({ ...options(refused('need_kyc')), setNeedKycView });
  expect(notice.needKycView).toBe(true);
  expect(setNeedKycView).toHaveBeenCalledWith(true);
});
