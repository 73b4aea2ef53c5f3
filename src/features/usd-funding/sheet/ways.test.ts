/*
 * Checks how waysByState sorts a fixed set of four ways for a deposit, given different channel
 * states. Each case lists the names expected under each state, so a way that should be hidden is
 * simply absent.
 */
import type { ChannelStates } from '@/core/wallet/dollarChannels';
import { type DollarWay, waysByState } from './ways';

/**
 * `rest` is spread last and so replaces the defaults. With the default empty channels and no
 * flags, a way would be shown in no state, which is why the ways below all name channels.
 */
const way = (name: string, rest: Partial<DollarWay>): DollarWay => ({
  name,
  icon: 'bank',
  title: name,
  channels: [],
  open: () => {},
  ...rest,
});
const ways = [
  way('bank', { channels: ['STRIPE-ACH'], isAlwaysThere: true }),
  way('linkedBank', { channels: ['CIRCLE-ACH', 'CHECKOUT-ACH'], isOnlyThereWhenOpen: true }),
  way('card', { channels: ['CIRCLE-CARD', 'CHECKOUT-CARD'] }),
  way('wire', { channels: ['FBO'], isForUser: false }),
];

// In the last case, FBO under maintenance gets the wire past the test for hidden ways, and
// isForUser: false then wins over 'maintenance'. The card has no state there and is left out.
it.each<[string, ChannelStates, object]>([
  [
    'one open channel is enough',
    { 'STRIPE-ACH': { deposit: 'OPEN' }, 'CIRCLE-CARD': { deposit: 'MAINTAIN' }, 'CHECKOUT-CARD': { deposit: 'OPEN' } },
    { open: ['bank', 'card'] },
  ],
  [
    'linked accounts are there only when they can pay',
    { 'STRIPE-ACH': { deposit: 'OPEN' }, 'CIRCLE-ACH': { deposit: 'MAINTAIN' } },
    { open: ['bank'] },
  ],
  [
    'maintenance stands below what is open',
    { 'STRIPE-ACH': { deposit: 'OPEN' }, 'CIRCLE-CARD': { deposit: 'MAINTAIN' } },
    { open: ['bank'], maintenance: ['card'] },
  ],
  ['no state, no row, but for the bank', {}, { maintenance: ['bank'] }],
  ['the other direction says nothing', { 'CIRCLE-CARD': { withdraw: 'OPEN' } }, { maintenance: ['bank'] }],
  [
    'what is not for the user says so in maintenance too',
    { 'STRIPE-ACH': { deposit: 'OPEN' }, FBO: { deposit: 'MAINTAIN' } },
    { open: ['bank'], notForUser: ['wire'] },
  ],
])('%s', (_, channels, expected) => {
  // Reduces the groups to names by state. A state without ways has no key, so an unexpected group
  // fails the comparison even if the expected ones are right.
  const groups = waysByState(ways, channels, 'deposit');
  expect(Object.fromEntries(groups.map(({ state, ways: found }) => [state, found.map(({ name }) => name)]))).toEqual(
    expected,
  );
});
