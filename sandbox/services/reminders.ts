/*
 * Keeps for each account which reminders are open or closed, and takes note of read messages
 * without storing anything. Reading and changing share one lookup, which supplies the defaults for
 * an account that has changed nothing yet.
 */
import { NOTIFICATION_PATHS, REMINDERS, REMINDERS_PATH } from '../../src/lib/account/wireReminders';
import { servicePath } from '../../src/lib/common/wireHosts';
import type { Account } from '../accounts';
import { textField, UnfitField } from '../fields';
import type { Service } from '../service';

const PATH = servicePath('reminderHost') + REMINDERS_PATH;

/** Reminders that each user wants to get. */
export const reminders: Service = (routes) => {
  const known = new WeakMap<Account, Record<string, string>>();
  // Without stored choices every reminder is "open". The defaults are built anew at each call and
  // stored only with the first change.
  const of = (account: Account) =>
    known.get(account) ?? Object.fromEntries(REMINDERS.map((reminder) => [reminder, 'open']));

  routes.get(PATH, ({ account }) => of(account), { tokens: 'access' });

  routes.post(
    PATH,
    ({ account, body }) => {
      // All entries are checked before anything is stored, so one unfit name or value leaves the
      // earlier choices whole.
      const changes = Object.entries(body).map(([name, value]) => {
        if (!REMINDERS.some((reminder) => reminder === name)) throw new UnfitField(name, 'not there');
        if (value !== 'open' && value !== 'close') throw new UnfitField(name, '"open" or "close"');
        return [name, value];
      });
      // Reminders that the request doesn't name keep their value, since the changes are laid over
      // the present ones.
      known.set(account, { ...of(account), ...Object.fromEntries(changes) });
      return {};
    },
    { tokens: 'access' },
  );

  routes.post(
    servicePath('kolTApi') + NOTIFICATION_PATHS.read,
    ({ body }) => {
      textField(body, 'message_id');
      return {};
    },
    { tokens: 'access' },
  );
};
