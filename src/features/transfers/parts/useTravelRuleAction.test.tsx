import { act, screen } from '@testing-library/react-native';
import type { RootState } from '@/core/store/AppState';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';
import { useTravelRuleAction } from './useTravelRuleAction';

function Page() {
  useTravelRuleAction(<Text>Who sends this?</Text>);
  return null;
}

test.each<[boolean, Partial<RootState['accountInfo']>, string]>([
  [true, { kycStatus: 'level_1' }, 'KR'],
  [false, { kycStatus: 'level_1' }, 'US'],
  [false, { kycStatus: 'level_2' }, 'KR'],
])('is told who sends coins: %p, with %j in %s', async (isTold, accountInfo, country_code) => {
  openPage(Page, {}, { accountInfo, ipLocale: { data: { country_code } } });
  await act(async () => {});
  expect(screen.queryAllByText('Who sends this?')).toHaveLength(isTold ? 1 : 0);
});
