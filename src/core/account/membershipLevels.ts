import { number, oneOf, type ReadBy, recordOf, text } from '@/lib/common/readers';

/** Levels of trading fees. */
export const MembershipInfo = {
  vip0: 'vip0',
  vip1: 'vip1',
  vip2: 'vip2',
  vip3: 'vip3',
  vip4: 'vip4',
  vip5: 'vip5',
  vip6: 'vip6',
  vip7: 'vip7',
  vip8: 'vip8',
  vip: 'vip',
  svip: 'svip',
  mm: 'mm',
} as const;
export type MembershipInfo = (typeof MembershipInfo)[keyof typeof MembershipInfo];

export interface VipDiscount {
  level?: number;
  volume_require: number;
  /** Fee rate, as a decimal text. `spotDiscount` is this rate as a part of the lowest level's rate. */
  spot: string;
  spotDiscount: number;
  leverage: string;
  leverageDiscount: number;
}

const discount = (
  [level, volume_require]: [number | undefined, number],
  [spot, spotDiscount]: [string, number],
  [leverage, leverageDiscount]: [string, number],
): VipDiscount => ({
  ...(level === undefined ? {} : { level }),
  volume_require,
  spot,
  spotDiscount,
  leverage,
  leverageDiscount,
});

export const VipDiscountInfo: Record<MembershipInfo, VipDiscount> = {
  vip0: discount([0, 0], ['0.0005', 1], ['0.001', 1]),
  vip1: discount([1, 15], ['0.00045', 0.9], ['0.0009', 0.9]),
  vip2: discount([2, 30], ['0.0004', 0.8], ['0.0008', 0.8]),
  vip3: discount([3, 75], ['0.00035', 0.7], ['0.0007', 0.7]),
  vip4: discount([4, 120], ['0.0003', 0.6], ['0.0006', 0.6]),
  vip5: discount([5, 180], ['0.00025', 0.5], ['0.0005', 0.5]),
  vip6: discount([6, 300], ['0.0002', 0.4], ['0.0005', 0.5]),
  vip7: discount([7, 750], ['0.00015', 0.3], ['0.0005', 0.5]),
  vip8: discount([8, 1500], ['0.0001', 0.2], ['0.0005', 0.5]),
  vip: discount([undefined, 0], ['0.0005', 1], ['0.0005', 0.5]),
  svip: discount([undefined, 0], ['0.00025', 0.5], ['0.0005', 0.5]),
  mm: discount([undefined, 0], ['0', 0], ['0.0005', 0.5]),
};

/** The level, if the app knows it. The service may name others, such as "vip9" or "10". */
export const knownLevel = oneOf(Object.values(MembershipInfo));

export const readMembership = recordOf(
  {
    /** Level as the service names it: see `knownLevel`. */
    vipLevel: text,
    realtime_btc_amount: text,
    realtime_usdt_amount: text,
    coin_fee_rate: text,
    leverage_fee_rate: text,
  },
  'vipLevel',
);
export type Membership = ReadBy<typeof readMembership>;

export const LOWEST_MEMBERSHIP: Membership = {
  vipLevel: MembershipInfo.vip0,
  realtime_btc_amount: '0',
  realtime_usdt_amount: '0',
  coin_fee_rate: '0.0005',
  leverage_fee_rate: '0.001',
};

/** Levels of the commission for inviting people. */
export const RebateLevel = {
  rebate0: '0',
  rebate10: '10',
  rebate20: '20',
  rebate25: '25',
  rebate30: '30',
  rebatePro: 'pro',
} as const;
export type RebateLevel = (typeof RebateLevel)[keyof typeof RebateLevel];

const readStep = recordOf(
  {
    level: oneOf(Object.values(RebateLevel)),
    inviteNumber: number,
    /** Name of the level's picture. */
    icon: text,
  },
  'level',
  'inviteNumber',
  'icon',
);

export const readRebateLevel = recordOf(
  { currentLevel: readStep, nextLevel: readStep, currentInviteNumber: number },
  'currentLevel',
  'currentInviteNumber',
);
export type RebateLevelInfo = ReadBy<typeof readRebateLevel>;
