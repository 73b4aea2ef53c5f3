import { PERMISSIONS, type Permission } from '@/lib/trade/wireFeed';
import type { Account } from '../accounts';
import { CommandRefused, type Exchange } from '../exchange';
import { feedOf } from '../feed/Feed';
import { optionalText, textField, UnfitField, wholeNumber } from '../fields';
import { personNamed } from '../people';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';

type Body = Readonly<Record<string, unknown>>;

const PASSER_BY = 'Passer-by';

/**
 * Lets somebody write, answer, like or delete. `by` names the person, who is made if there is nobody of that name;
 * `account` takes a user by e-mail address. With `count` the person writes that many times, for a long thread.
 */
export const feedCommands: Service = (_routes, exchange) => {
  const feed = () => feedOf(exchange);
  const times = (body: Body) => (body.count === undefined ? 1 : wholeNumber(body, 'count', 1));
  const texts = (body: Body) => {
    const text = textField(body, 'text');
    const count = times(body);
    return Array.from({ length: count }, (_, place) => (count > 1 ? `${text} ${place + 1}` : text));
  };

  exchange.command('writePosts', (body) => {
    const published = tradingOf(exchange).copies.byId(textField(body, 'bot'));
    if (!published) throw new CommandRefused('Nobody shows this bot');
    const { userId } = writerOf(exchange, body);
    const title = optionalText(body, 'title');
    return { ids: texts(body).map((content) => feed().write({ author: userId, published, title, content }).id) };
  });
  exchange.command('answerPost', (body) => {
    const post = feed().post(textField(body, 'post'));
    const { userId } = writerOf(exchange, body);
    return { ids: texts(body).map((content) => feed().answer(post, { author: userId, content }).id) };
  });
  exchange.command('likePost', (body) => {
    const post = feed().post(textField(body, 'post'));
    post.likes.add(writerOf(exchange, body).userId);
    return { likes: post.likes.size };
  });
  /** Deletes a post or a comment. */
  exchange.command('deletePost', (body) => {
    feed().delete(textField(body, 'post'));
    return {};
  });
  exchange.command('closePost', (body) => {
    feed().post(textField(body, 'post')).takesComments = false;
    return {};
  });
  exchange.command('barWriter', (body) => {
    feed().writers.barred.add(exchange.accountFor(body).userId);
    return {};
  });
  /** `{account, rights}`: makes the account a moderator, with all rights unless some are named. */
  exchange.command('moderator', (body) => {
    const { rights } = body;
    if (rights !== undefined && !isRights(rights)) throw new UnfitField('rights', PERMISSIONS.join(', '));
    feed().appoint(exchange.accountFor(body), rights);
    return {};
  });
};

const isRights = (value: unknown): value is Permission[] =>
  Array.isArray(value) && value.every((each) => PERMISSIONS.includes(each));

const writerOf = (exchange: Exchange, body: Body): Account =>
  body.account === undefined ? personNamed(exchange, optionalText(body, 'by') || PASSER_BY) : exchange.accountFor(body);
