/*
 * Checks that the hook gives an empty record at first and then the manual, which a test server
 * answers to a request whose address carries a query.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import { useVelloraManualFile } from './fundBalances';

it('shows the manual once it is there', async () => {
  installTestDependency();
  const server = new TestServer(() => ({ body: { title: 'Hold' } }));
  const { result } = renderHook(() => useVelloraManualFile());
  expect(result.current).toEqual({});
  await waitFor(() => expect(result.current).toEqual({ title: 'Hold' }));
  expect(server.urlOf()).toMatch(/\/vellora_manual\.json\?/);
});
