import { isCampaignOpen } from './useMasterTradeActivity';

it.each([
  ['while it runs', { open: true, startTime: 10, endTime: 20 }, 15, true],
  ['before it begins', { open: true, startTime: 10, endTime: 20 }, 10, false],
  ['when it is over', { open: true, startTime: 10, endTime: 20 }, 20, false],
  ['when the operators have closed it', { open: false, startTime: 10, endTime: 20 }, 15, false],
  ['without a beginning', { open: true, endTime: 20 }, 15, false],
  ['without an end, until the usual one', { open: true, startTime: 10 }, 1_727_711_998_999, true],
  ['without an end, after the usual one', { open: true, startTime: 10 }, 1_727_711_999_000, false],
  ['when there is none', undefined, 15, false],
])('a campaign %s', (_, campaign, time, isOpen) => {
  expect(isCampaignOpen(campaign, time)).toBe(isOpen);
});
