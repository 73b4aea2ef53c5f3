/*
 * Checks that IdeaDetailPage tells the user a post was deleted when the service answers undefined,
 * which the page itself turns into a failure.
 */
import { screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import { openPage } from '@/ui/testing';
import IdeaDetailPage from './IdeaDetailPage';

test('a post for which the service answers nothing was deleted', async () => {
  jest.spyOn(expertCalls, 'queryContent').mockReturnValue(of(undefined));
  openPage(IdeaDetailPage, { type: 'kol_content_info', content_id: '1' });
  expect(await screen.findByText('This was deleted.')).toBeTruthy();
});
