import { servicePath } from '@/lib/common/wireHosts';
import { textField } from '../fields';
import { decrypt, publicKeyOf } from '../keys';
import { Refusal, type Service } from '../service';

const UNREADABLE = -1;

/** Reads what the app has told of its device, encrypted piece by piece. */
export function readDevice(facts: string): Record<string, unknown> {
  try {
    const pieces = facts.split('|||').map((piece) => decrypt('account', piece));
    return JSON.parse(pieces.join(''));
  } catch {
    throw new Refusal(UNREADABLE, 'What is said of the device can not be read');
  }
}

/** Takes facts about devices for risk checks, and offers the key by which only these can read them. */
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
