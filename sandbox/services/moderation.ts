/*
 * Lets accounts with the fitting right put marks on posts and settings on published bots, or take
 * them off again. Handlers check the right before they change anything. For posts, POST sets a
 * mark and DELETE removes it; for bots, the name of the action decides. A further route tells an
 * account which rights it has.
 */
import { servicePath } from '@/lib/common/wireHosts';
import {
  BOT_SETTING_PATH,
  FEED_PATHS,
  FeedRefusal,
  PERMISSIONS,
  PERMISSIONS_PATH,
  type Permission,
  PostPushHomeType,
} from '@/lib/trade/wireFeed';
import type { Account } from '../accounts';
import { feedOf, type Mark } from '../feed/Feed';
import { textField, UnfitField } from '../fields';
import { type Call, Refusal, type Service } from '../service';
import { UNKNOWN_BOT } from '../trading/bots/Bot';
import { tradingOf } from '../trading/current';

const isPushType = (value: unknown): value is PostPushHomeType =>
  typeof value === 'string' && value in PostPushHomeType;

/** Actions of moderators on posts and bots. Whoever lacks a right is refused, whatever their app shows. */
export const moderation: Service = (routes, exchange) => {
  const access = { tokens: 'access' } as const;
  const feed = () => feedOf(exchange);
  // Throws instead of returning a result, so it has to be called before the change that it guards.
  const need = (account: Account, right: Permission) => {
    if (!feed().may(account, right)) throw new Refusal(FeedRefusal.noRight, 'This takes a right that you lack');
  };

  routes.get(
    servicePath('kolPApi') + PERMISSIONS_PATH,
    ({ account }) => Object.fromEntries(PERMISSIONS.map((right) => [right, feed().may(account, right)])),
    access,
  );

  const mark = (id: string | undefined, name: Mark, isOn: boolean) => {
    const { marks } = feed().post(id);
    if (isOn) marks.add(name);
    else marks.delete(name);
    return {};
  };
  // A DELETE carries its fields in the query, the other method in the body.
  const fieldsOf = ({ method, body, query }: Call) => (method === 'DELETE' ? query : body);
  // `isOn` is fixed when the route is set up, so setting and removing go through the same checks.
  const push = (isOn: boolean) => (call: Call) => {
    const { type, feed_id } = fieldsOf(call);
    // Has to come before the right is checked, because the type itself is used as the name of the
    // right.
    if (type !== undefined && !isPushType(type)) throw new UnfitField('type', 'a list that is known');
    // Without a type, the right is `feed_home_page` but the mark is `home`; with one, both have
    // the name of the type.
    need(call.account, type ?? 'feed_home_page');
    return mark(String(feed_id), type ?? 'home', isOn);
  };
  const top = (isOn: boolean) => (call: Call) => {
    need(call.account, 'push_comment_to_top');
    return mark(String(fieldsOf(call).feed_id), 'top', isOn);
  };
  const posts = servicePath('kolFApi');
  routes.post(posts + FEED_PATHS.push, push(true), access);
  routes.delete(posts + FEED_PATHS.push, push(false), access);
  routes.post(posts + FEED_PATHS.top, top(true), access);
  routes.delete(posts + FEED_PATHS.top, top(false), access);

  routes.post(
    servicePath('kolTApi') + BOT_SETTING_PATH,
    ({ account, body }) => {
      const action = textField(body, 'action');
      // `un_bot_push_top` and `bot_push_top` both find the setting `bot_push_top`, so switching
      // off takes the same right as switching on.
      const setting = BOT_SETTINGS.find((each) => each === action.replace(/^un_/, ''));
      if (!setting) throw new UnfitField('action', 'a setting of bots');
      need(account, setting);
      const { copies } = tradingOf(exchange);
      const published = copies.byId(textField(body, 'qv_order_id'));
      if (!published) throw new Refusal(UNKNOWN_BOT, 'Nobody shows this bot');
      // The action equals the setting only if it had no `un_` in front, which means switching on.
      if (action === setting) published.settings.add(setting);
      else published.settings.delete(setting);
      return {};
    },
    access,
  );
};

/**
 * Each name serves as an action, as the right that it takes and as the entry in a bot's settings,
 * so all three have to stay alike.
 */
const BOT_SETTINGS = ['bot_push_top', 'bot_push_hide', 'new_home_kol_trading_bot_push'] as const;
