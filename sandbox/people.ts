import { type Account, recordPassword } from './accounts';
import type { Exchange } from './exchange';
import { EXPERTS } from './experts/usual';

const PASSWORD = 'Expert-2026';

/** Account of the person with this name, made if there is none. Experts are people like all others. */
export function personNamed(exchange: Exchange, name: string): Account {
  const { accounts } = exchange;
  const known = accounts.all().find(({ nickname }) => nickname === name);
  if (known) return known;
  const expert = EXPERTS.find(({ display_name }) => display_name === name);
  const number = expert ? { userId: expert.user_id, uid: expert.user_id } : accounts.nextNumber();
  const account = exchange.openAccount(number, {
    email: `${name.toLowerCase().replace(/\W+/g, '.')}@zorvik.test`,
    phone: '',
    master: 'email',
    password: recordPassword(number.userId, PASSWORD),
    kycLevel: 2,
    anyDevice: true,
  });
  account.nickname = name;
  return account;
}
