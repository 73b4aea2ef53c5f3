import { firstValueFrom } from 'rxjs';
import type { KycInfo } from '@/lib/account/kycVocabulary';
import { SharedAnswer } from '@/lib/common/SharedAnswer';
import { type ChannelStates, requestChannelStates } from '@/lib/trade/api/dollarCalls';
import { CHANNELS_STATUS, type DollarChannel } from '@/lib/trade/wireDollars';
import type { AccountInfo } from '../account/accountInfo';
import { type LiveData, useOwnLive } from '../useLive';

export { CHANNELS_STATUS, type ChannelStates };

const channelStates = new SharedAnswer<ChannelStates>({
  name: 'channel_status',
  ask: requestChannelStates,
  goodFor: 600_000,
  mayBeOld: true,
});

/**
 * Which payment channels for US dollars are open, for `Loaded`. A channel whose state isn't known is neither open nor
 * closed. All screens share one answer for ten minutes, and it is asked for until it comes.
 */
export const useChannelStatus = (): LiveData<ChannelStates> =>
  useOwnLive('dollar channels', (reloads) => channelStates.follow(reloads));

const A_MINUTE = 60_000;

/**
 * Which payment channels for US dollars are open, for a form that can stay open for long: it asks again every minute,
 * since a channel can close meanwhile.
 */
export const useOpenChannels = (): LiveData<ChannelStates> =>
  useOwnLive('dollar channels of a form', (reloads) => channelStates.follow(reloads, A_MINUTE));

export type QuotaDirection = 'deposit' | 'withdraw';

/** Whether a way to pay is open: at least one of its channels must be. */
export const wayIsOpen = (channels: readonly DollarChannel[], states: ChannelStates, direction: QuotaDirection) =>
  channels.some((channel) => states[channel]?.[direction] === CHANNELS_STATUS.OPEN);

/**
 * Whether a way to pay is still open right now. Open forms get the fresh answer too. Without an answer it counts as
 * open, and the way's own service decides.
 */
export const wayIsStillOpen = (channels: readonly DollarChannel[], direction: QuotaDirection): Promise<boolean> =>
  firstValueFrom(channelStates.fresh).then(
    (states) => wayIsOpen(channels, states, direction),
    () => true,
  );

export const DWPayMethod = { ACH: 'ACH', DEBIT: 'DEBIT', WIRE: 'WIRE' } as const;
export type DWPayMethod = keyof typeof DWPayMethod;

const CHANNELS: Readonly<Record<DWPayMethod, readonly DollarChannel[]>> = {
  ACH: ['CIRCLE-ACH', 'CHECKOUT-ACH'],
  WIRE: ['FBO'],
  DEBIT: ['CIRCLE-CARD', 'CHECKOUT-CARD'],
};

export const getPayMethodStatus = (method: DWPayMethod, all: ChannelStates, direction: QuotaDirection) =>
  wayIsOpen(CHANNELS[method], all, direction) ? 'OPEN' : 'CLOSE';

/** 23 July 2024, 16:00 UTC. The age limit applies to accounts made after this time. */
export const LIMIT_WIRE_TIME = 1_721_750_400_000;
const AGE_LIMIT = 65;

/**
 * Whether the user's age allows deposits by wire. This is a rule of the receiving bank, which only counts calendar
 * years. A user without a known date of birth may pay.
 */
export function canDepositWire(kycInfo: KycInfo['kycInfo']): boolean {
  const year = Number.parseInt(kycInfo?.userInfo?.dob?.split('-')[0] ?? '', 10);
  return Number.isNaN(year) || new Date().getFullYear() - year < AGE_LIMIT;
}

/** Whether a user may make deposits by wire at all. */
export const isWireForUser = ({ createTime, kycData }: Partial<AccountInfo>): boolean =>
  !createTime || createTime <= LIMIT_WIRE_TIME || canDepositWire(kycData?.kycInfo);
