/**
 * Test ids of the VIP screens; levels and activities get a suffix.
 */
export const vipIds = {
  emblem: 'vip-emblem',
  level: (level: string) => `vip-level-${level}`,
  fees: 'vip-fees',
  activity: 'vip-activity',
  activityAction: (place: number) => `vip-activity-${place}`,
};
