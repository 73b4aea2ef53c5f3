import { servicePath } from '@/lib/common/wireHosts';
import { textField } from '../fields';
import { decrypt, publicKeyOf } from '../keys';
import { Refusal, type Service } from '../service';

const UNREADABLE = -1;

/** What the app has told of its device, encrypted piece by piece. */
export function readDevice(facts: string): Record<string, unknown> {
  try {
    const pieces = facts.split('|||').map((piece) => decrypt('account', piece));
    return JSON.parse(pieces.join(''));
  } catch {
    throw new Refusal(UNREADABLE, 'What is said of the device can not be read');
  }
}

/** Risk checks want to know devices, and offer a key by which only they can read what they are told. */
export const devices: Service = (routes) => {
  const host = servicePath('accountServiceHost');
  routes.get(`${host}/pubkey`, () => ({ key_id: 'account', key_val: publicKeyOf('account') }), { bare: true });
  routes.post(
    `${host}/fp/device`,
    ({ body }) => {
      readDevice(textField(body, 'data'));
      return {};
    },
    { bare: true },
  );
};
