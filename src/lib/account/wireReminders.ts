/**
 * Path at the host `reminderHost`. GET answers the user's reminders, each "open" or "close". POST with some of them
 * changes these.
 */
export const REMINDERS_PATH = '/remind/user_conf/';

/** Subjects of push notifications. */
export const REMINDERS = [
  'announcement_switch',
  'system_msg_switch',
  'activity_msg_switch',
  'future_msg_switch',
  'bot_msg_switch',
  'hot_copy_msg_switch',
  'copy_motion_msg_switch',
  'financial_motion_msg_switch',
  'market_remind_switch',
  'personal_remind_switch',
  'collect_remind_switch',
  'account_operation_msg_switch',
  'interaction_msg_switch',
  'extra_switch',
] as const;
export type Reminder = (typeof REMINDERS)[number];

/**
 * Paths for the user's notifications, at the host `kolTApi`. "read" takes the `message_id` of one that the user has
 * seen.
 */
export const NOTIFICATION_PATHS = {
  list: '/notification_list',
  unreadCount: '/notification_unread_count',
  read: '/notification_read',
  allRead: '/notification_all_read',
} as const;
