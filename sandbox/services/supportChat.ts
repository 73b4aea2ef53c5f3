/*
 * Serves a support page and answers its messages at once with a prepared sentence chosen by
 * keyword. Nothing is stored, so each message is answered on its own.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { textField, UnfitField } from '../fields';
import { Reply, type Service } from '../service';

const PATH = '/support-chat';
const PAGE = join(__dirname, '..', 'pages', 'supportChat.html');

const ANSWERS: readonly [about: RegExp, answer: string][] = [
  [/withdraw/i, 'A withdrawal usually arrives within an hour. You find each one in your history.'],
  [/deposit/i, 'Coins count once their chain has confirmed them. You find each deposit in your history.'],
  [/bot/i, 'You can stop a bot at any time on its page. Which one is it about?'],
];
const USUAL = 'I look into it, and write to you there as soon as I know more.';

/** A page of the web site on which people talk to support, and somebody who answers at once. */
export const supportChat: Service = (routes) => {
  // Read from disk for each request, so a changed page shows without a restart.
  routes.get(PATH, () => new Reply(readFileSync(PAGE), { 'content-type': 'text/html; charset=utf-8' }), {
    plain: true,
  });

  routes.post(
    `${PATH}/messages`,
    ({ body }) => {
      // "Ann#42" gives Ann and 42. The id has to be there, though the answer uses just the name
      // and the address.
      const [name, client] = textField(body, 'name').split('#');
      const email = textField(body, 'email');
      const text = textField(body, 'text');
      if (!name || !client) throw new UnfitField('name', 'a name, "#" and the id of a client');
      if (!/^\S+@\S+\.\S+$/.test(email)) throw new UnfitField('email', 'an e-mail address');
      // The first match wins: a text about both a deposit and a withdrawal gets the answer on
      // withdrawals.
      const answer = ANSWERS.find(([about]) => about.test(text))?.[1] ?? USUAL;
      return { answer: `Hi ${name}. ${answer} (${email})` };
    },
    { bare: true },
  );
};
