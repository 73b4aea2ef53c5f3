/*
 * Renders the fee-level row with a mocked account and compares its whole text for known, unknown
 * and absent levels. The cases share mockAccount, which gets a new return value before each
 * render.
 */
import { screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import { settingsIds } from '../testIds';
import { VipStatusItem } from './VipStatusItem';

const mockAccount = jest.fn();
jest.mock('@/core/account/useAccount', () => ({
  ...jest.requireActual('@/core/account/useAccount'),
  // Called inside an arrow function because jest hoists the mock above the constant, which has no
  // value at that point.
  useAccountInfo: () => mockAccount(),
}));

// Each pattern joins the title, the emblem and the level's text: 'vip9' gives emblem 0 and then
// the raw level, while 'vip0' gives the emblem alone.
test.each<[string | undefined, RegExp | undefined]>([
  ['vip3', /^VIP level3vip3$/],
  ['mm', /^VIP levelMMMarket maker$/],
  ['vip0', /^VIP level0$/],
  ['vip9', /^VIP level0vip9$/],
  ['10', /^VIP level010$/],
  [undefined, undefined],
])('whoever is on level %s reads that in their profile', (vipLevel, text) => {
  mockAccount.mockReturnValue({ userId: '1', membership: vipLevel && { vipLevel } });
  openPage(VipStatusItem);
  const row = screen.queryByTestId(settingsIds.vip, { includeHiddenElements: true });
  if (text) expect(row).toHaveTextContent(text);
  else expect(row).toBeNull();
});
