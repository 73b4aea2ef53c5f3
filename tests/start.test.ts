/** @jest-environment node */
import { firstValueFrom } from 'rxjs';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { installTestDependency } from '@/lib/common/testing';
import { startSandbox } from '../sandbox/server';

it('the sandbox answers the request layer', async () => {
  const sandbox = await startSandbox({ port: 0, quiet: true });
  installTestDependency();
  // No account is made here, as the request needs none. Only the shape of the answer is checked,
  // so an empty list passes too.
  const file = await firstValueFrom(ObservableUtils.get<{ served: unknown[] }>(`${sandbox.url}/ip_limits.json`));
  expect(file.served).toEqual(expect.any(Array));
  await sandbox.close();
});
