/*
 * Sends the same kind of balance request through both signing routes and once without a signature.
 * The sandbox has to accept the first two with code 0 and refuse the last, which shows that it
 * really checks.
 */
import { firstValueFrom } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { Network } from '@/lib/common/Network';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { useSandbox } from './sandboxApp';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
afterAll(() => sandbox.close());

it('the exchange takes the signatures of both ways of signing, and no other', async () => {
  await useSandbox(sandbox, { BTC: '2' });
  // The encoded space shows whether the query is signed in the same form in which it is sent.
  const url = `${getTradeDependencyInstance().getRunTimeHost().zorvikSpotApiHost}/balance/?note=a%20b`;
  const signer = acquireKeyResolver().requestSigner;
  const holdsBitcoin = expect.objectContaining({ code: 0 });
  await expect(firstValueFrom(signer.getSignRequestV2('GET', url))).resolves.toEqual(holdsBitcoin);
  // Quotes, brackets, a comma and a euro sign are characters that URL encoders don't all treat
  // alike.
  const call = { url, data: { name: "it's (a) test: 1,5 €" }, authType: AuthType.Spot, needProcessResp: false };
  await expect(firstValueFrom(Network.get({ ...call, signature: true }))).resolves.toEqual(holdsBitcoin);
  await expect(firstValueFrom(Network.get(call))).rejects.toMatchObject({ code: expect.any(Number) });
});
