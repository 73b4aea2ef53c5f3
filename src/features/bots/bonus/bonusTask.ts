import { named } from '@/lib/common/named';

/** States of a bonus that hasn't been claimed yet, or hasn't been spent yet. */
export const BotBonusStatus = named('un_collect', 'un_use');
export type BotBonusStatus = (typeof BotBonusStatus)[keyof typeof BotBonusStatus];

/** How a bonus ended. */
export const BotBonusRecordStatus = named('used', 'expired', 'uncollect_expired');
export type BotBonusRecordStatus = (typeof BotBonusRecordStatus)[keyof typeof BotBonusRecordStatus];

/** Why a bonus can't be claimed. */
export const BotBonusFailReason = named(
  'need_kyc',
  'bonus_expire',
  'bonus_not_exist',
  'first_deposit_not_enough',
  'cumulative_deposit_not_enough',
  'task_expire',
  'exceed_budget',
  'exist_not_used_bonus',
  'exist_not_collect_bonus',
  'duplicate_collect',
);
export type BotBonusFailReason = (typeof BotBonusFailReason)[keyof typeof BotBonusFailReason];

/** Why a user can't take part in a task. */
export const BonusRegisterFailedReason = named(
  'task_time_invalid',
  'only_invited',
  'only_newly_user',
  'only_future_traded',
  'only_no_future_traded',
);
export type BonusRegisterFailedReason = (typeof BonusRegisterFailedReason)[keyof typeof BonusRegisterFailedReason];

export const BonusConditionType = named('deposit_first', 'deposit_cumulative');
export type BonusConditionType = (typeof BonusConditionType)[keyof typeof BonusConditionType];

/** Where a notice is shown. Its texts and buttons depend on that. */
export const PlatformType = named('H5', 'WEB');
export type PlatformType = (typeof PlatformType)[keyof typeof PlatformType];

/** The buttons of a notice, by what they do. */
export enum EButtonType {
  cancel,
  support,
  register,
  claim,
  gotIt,
  bonusDetail,
  goForBill,
  goToDeposit,
}

/** How far a user has come with a task. */
export interface BonusTaskState {
  bonus?: { bonus_copywriting?: string; bonus_amount?: string | number };
  task?: { start_time: string | number; end_time: string | number };
  task_registered?: boolean;
  /** The user has just registered for the task, and hadn't done so before. */
  first_registered_success?: boolean;
  /** The bonus can be claimed now. */
  sendable?: boolean;
  condition?: { type?: string; deposit_amount?: string | number };
  failed_reason?: BonusRegisterFailedReason;
  failed_info?: { failed_reason?: BotBonusFailReason; deposit_amount?: string | number };
}
