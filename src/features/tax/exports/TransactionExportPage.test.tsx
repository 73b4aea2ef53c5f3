/*
 * Opens the export page against a test server and checks what the form shows for three kinds of
 * answer.
 */
import { screen } from '@testing-library/react-native';
import { TestServer } from '@/lib/common/testing';
import { installTrader } from '@/lib/trade/api/testing';
import { openPage } from '@/ui/testing';
import { exportIds } from '../testIds';
import TransactionExportPage from './TransactionExportPage';

beforeEach(() => installTrader());

// Each row has a name, the body of the answer, and how many submit buttons and remaining numbers
// are expected. Data of null still gives a form, as `readInfo` reads it as an empty record.
it.each([
  ['an answer without data', { code: 0, data: null }, 1, 0],
  ['the number that is left', { code: 0, data: { remain_num: 3 } }, 1, 1],
  ['a refusal, which has no form', { code: 5, message: 'out of order' }, 0, 0],
])('the form after %s', async (_, body, forms, numbers) => {
  new TestServer(() => ({ body }));
  openPage(TransactionExportPage, {}, { accountInfo: { userId: 'ann' } });
  // Waits for the final state, since counting during loading would find no form in any case.
  await screen.findByText(forms ? 'Request file' : /try again/i);
  expect(screen.queryAllByTestId(exportIds.submit)).toHaveLength(forms);
  expect(screen.queryAllByTestId(exportIds.left)).toHaveLength(numbers);
});
