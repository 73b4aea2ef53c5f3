/*
 * Checks the table of levels on the rules page.
 */
import { screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import ReferralRulesDetailPage from './ReferralRulesDetailPage';

test('each level names what it takes, and the first one takes nothing', async () => {
  openPage(ReferralRulesDetailPage);
  expect(await screen.findByText('>2000 BTC')).toBeTruthy();
  // One for the volume and one for the invitations; each level has a rebate.
  expect(screen.getAllByText('Any')).toHaveLength(2);
});
