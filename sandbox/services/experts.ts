/*
 * Serves the routes for following experts, for reading, writing and liking their posts and for
 * looking at their figures, along with two commands that set up such data. The handlers keep no
 * state of their own: they reach the shared store through `known()`, and balances and bots through
 * the trading side of the same exchange. An id from a request goes through a lookup that throws
 * when nothing is found, so later steps work on something that exists. Handlers that change the
 * store make their checks first, so a refused request leaves it as it was.
 */
import { servicePath } from '@/lib/common/wireHosts';
import {
  AttachedType,
  EXPERT_PATHS,
  FOLLOW_PATHS,
  getFeedContentListContentType,
  getFeedContentListDataType,
  LOW_BALANCE,
  type PostOrderParams,
  publishTypeEnum,
  RECORD_PATHS,
  TradePublisherRequirementType,
  type WireContent,
  type WireContentPage,
} from '@/lib/trade/wireExperts';
import type { Account } from '../accounts';
import { CommandRefused } from '../exchange';
import { expertsOf, type Idea } from '../experts/Experts';
import { balancesOf, ideaContent, personOf, recordOf, signalsOf } from '../experts/records';
import type { Expert } from '../experts/usual';
import { feedOf } from '../feed/Feed';
import { isRecord, optionalText, recordField, textField, UnfitField, wholeNumber } from '../fields';
import { wholeNumberOf } from '../pages';
import { type Call, Refusal, Reply, type Service } from '../service';
import { tradingOf } from '../trading/current';
import { worthOf } from '../trading/worth';
import { viewerOf } from '../viewer';

const PAGE = 10;
const LONGEST_POST = 2000;
const GONE = 40_400_000;
/**
 * Covers two cases: a writer who is no expert, and a user who tries to delete somebody else's
 * post.
 */
const NO_RIGHT = 40_300_940;
const UNCHANGED = 50_001_300;
const NEVER_TOLD = 40_400_001;

/** People who write for others: what they write, what their bots have earned, and who follows them. */
export const experts: Service = (routes, exchange) => {
  const access = { tokens: 'access' } as const;
  // Asks for the store at each use instead of holding on to it, so a handler works with what the
  // exchange has at the time of the call.
  const known = () => expertsOf(exchange);
  const find = (id: string | undefined): Expert => {
    const found = known().byId(id);
    if (!found) throw new UnfitField('publisher', 'an expert');
    return found;
  };

  const follow = servicePath('tradeServiceHost');
  routes.get(follow + FOLLOW_PATHS.publishers, () =>
    known()
      .all()
      .map((each) => personOf(exchange, each)),
  );
  routes.get(
    follow + FOLLOW_PATHS.subscriptions,
    ({ account }) =>
      known()
        .followedBy(account.userId)
        .map((publisher) => ({ publisher })),
    access,
  );
  /** Checks that the follower has the balance that the expert asks for, whatever the app has let through. */
  routes.post(
    follow + FOLLOW_PATHS.subscriptions,
    ({ account: { userId }, body }) => {
      // Takes `user_id` from the expert that was found, not from the request, so followers are
      // filed under an id that exists.
      const { user_id, requirements } = find(textField(body, 'publisher'));
      const least = requirements.find(({ require_type }) => require_type === TradePublisherRequirementType.balance);
      // An expert without a balance requirement takes any follower. The comparison is strict: if
      // 1000 is asked, a worth of 1000 is enough and 999.99 is refused.
      if (least && worthOf(tradingOf(exchange), userId).trade.lt(least.require_value)) {
        throw new Refusal(LOW_BALANCE, 'The balance is below what this expert asks of followers');
      }
      // Nothing is stored after this `add`, so it counts only because `followersOf` hands out the
      // live set. Following twice leaves one entry, but turns both notifications on again.
      known().followersOf(user_id).add(userId);
      known().tell(userId, user_id, { app: 1, sms: 1 });
      return {};
    },
    access,
  );
  routes.delete(
    `${follow}${FOLLOW_PATHS.subscriptions}:publisher/`,
    ({ account: { userId }, params }) => {
      const { user_id } = find(params.publisher);
      // Deleting from a `Set` what it lacks does nothing, so somebody who doesn't follow this
      // expert gets the same empty answer.
      known().followersOf(user_id).delete(userId);
      known().tell(userId, user_id, { app: 0, sms: 0 });
      return {};
    },
    access,
  );

  const service = servicePath('kolApiHost');
  // Works out the list of followed experts once per request and returns the test that is then run
  // on each entry. An author in the query outranks the type, and so shows both posts and notices
  // of that expert. The `follow` type also lets both through. Otherwise notices appear under the
  // `notice` type alone, and the rest under the other types.
  const isWanted = ({ query }: Call, viewer: Account | undefined) => {
    const { type, kol_user_id: author } = query;
    const followed = type === getFeedContentListDataType.follow ? known().followedBy(viewer?.userId ?? '') : undefined;
    return (userId: string, isNotice: boolean) => {
      if (author) return userId === author;
      if (followed) return followed.includes(userId);
      return (type === getFeedContentListDataType.notice) === isNotice;
    };
  };
  // Takes the viewer first and the idea second, so that the result can be handed straight to
  // `map`.
  const ideas = (viewer: Account | undefined) => (idea: Idea) => ideaContent(exchange, idea, viewer);
  routes.get(service + EXPERT_PATHS.list, (call): WireContentPage => {
    const viewer = viewerOf(exchange, call);
    const wants = isWanted(call, viewer);
    // A missing timestamp or 0 means the first page: with infinity as the limit, no entry is too
    // new.
    const from = wholeNumberOf(call.query.timestamp) || Number.POSITIVE_INFINITY;
    // Joins posts with the signals of experts, then sorts both by time, newest first. The paging
    // below needs this order. Signals are tested as non-notices, so they stay out of the `notice`
    // type unless an author is given.
    const all: WireContent[] = [
      ...known()
        .latest()
        .filter(({ author, isNotice }) => wants(author, isNotice))
        .map(ideas(viewer)),
      ...signalsOf(exchange, known()).filter(({ result }) => 'user_id' in result && wants(result.user_id, false)),
    ]
      .filter(({ timestamp }) => timestamp <= from)
      .sort((one, other) => other.timestamp - one.timestamp);
    // Entries of the same moment stay on one page: the next one begins with another moment.
    const size = wholeNumberOf(call.query.limit) || PAGE;
    // Example: with a limit of 2 and the times 50, 40, 40, 30, `last` is 40, three entries are
    // sent and the next page starts at 30. If there are fewer entries than the limit, `last` is
    // undefined and the index test alone lets them all through.
    const last = all[size - 1]?.timestamp;
    const results = all.filter(({ timestamp }, index) => index < size || timestamp === last);
    // The time of the first entry left out. The next request sends it back, and `<=` above
    // includes that entry. 0 says that nothing follows.
    return { results, next_page_timestamp: all[results.length]?.timestamp ?? 0 };
  });

  const idea = (id: string | undefined) => {
    const found = known().idea(id);
    if (!found) throw new Refusal(GONE, 'This is no longer there');
    return found;
  };
  routes.get(service + EXPERT_PATHS.content, (call) => {
    const { content_type, content_id } = call.query;
    // Signals are not among the stored ideas, so they are looked for by `signal_id` in the list
    // that `signalsOf` gives. Any other content type is taken for an idea.
    if (content_type !== getFeedContentListContentType.follow_signal_info) {
      return ideas(viewerOf(exchange, call))(idea(content_id)).result;
    }
    const signal = signalsOf(exchange, known()).find(
      ({ result }) => 'signal_id' in result && result.signal_id === content_id,
    );
    if (!signal) throw new Refusal(GONE, 'This is no longer there');
    return signal.result;
  });
  routes.post(
    service + EXPERT_PATHS.content,
    ({ account: { userId }, body }) => {
      if (!known().byId(userId)) throw new Refusal(NO_RIGHT, 'Only experts write here');
      const content = optionalText(body, 'content');
      // One of the four is enough, so a post may consist of a picture or an order without text.
      if (!content && !body.title && !body.image && !body.order_params) throw new UnfitField('content', 'a text');
      // Spreading counts code points, not UTF-16 units, so an emoji that takes up two units counts
      // as one character.
      if ([...content].length > LONGEST_POST) throw new UnfitField('content', `at most ${LONGEST_POST} characters`);
      const image = optionalText(body, 'image');
      // Only the last part of the path is looked up, and it has to be a picture that this same
      // user uploaded to the feed.
      if (image && !feedOf(exchange).pictures.isOf(userId, image.split('/').at(-1) ?? '')) {
        throw new UnfitField('image', 'a picture that was sent');
      }
      // `attached` runs while the argument is built, before `write` is called, so an order that
      // can't be found leaves no half-made post behind.
      const written = known().write({
        author: userId,
        content,
        title: optionalText(body, 'title'),
        image,
        order: body.order_params === undefined ? undefined : attached(userId, recordField(body, 'order_params')),
      });
      return { content_id: written.id };
    },
    access,
  );
  /** Things that a post shows. Bots come from the exchange's books: nobody can show another user's bot as their own. */
  const attached = (userId: string, order: Call['body']) => {
    const type = textField(order, 'order_type');
    // An activity has no bot or product behind it, so nothing is looked up and the id stays empty.
    if (type === AttachedType.activity) {
      return { pairs: [], order_type: type, order_id: '', extra_params: textField(order, 'extra_params') };
    }
    if (type === AttachedType.structured) {
      // The search is limited to the writer's own entries by `userId`, and the id that is stored
      // comes from the entry found.
      const { dual } = tradingOf(exchange);
      const { id } = dual.find(userId, textField(order, 'order_id'));
      const pairs = Array.isArray(order.pairs) ? order.pairs : [];
      return { pairs, order_type: type, order_id: id, extra_params: textField(order, 'extra_params') };
    }
    const { origin, market } = tradingOf(exchange).botOf(userId, textField(order, 'order_id'), type);
    // The pairs sent count only if there are several. With one or none, the market of the bot
    // decides: BTC against USDT becomes `[{ base: 'BTC', quote: 'USDT' }]`.
    const pairs = Array.isArray(order.pairs) && order.pairs.length > 1 ? order.pairs : [pairOf(market)];
    return {
      pairs,
      order_type: origin.type,
      order_id: origin.id,
      sub_type: optionalText(order, 'sub_type') || undefined,
    };
  };
  routes.delete(
    service + EXPERT_PATHS.content,
    ({ account, query }) => {
      // The lookup comes before the check of the author, so a post that is gone is reported as
      // gone to everybody.
      const found = idea(query.content_id);
      if (found.author !== account.userId) throw new Refusal(NO_RIGHT, 'Somebody else wrote this');
      known().delete(found);
      return {};
    },
    access,
  );

  // Builds both handlers. A like names the post in the body, its removal in the query.
  const like = (isLiked: boolean) => (call: Call) => {
    const { likes } = idea(isLiked ? textField(call.body, 'content_id') : call.query.content_id);
    const { userId } = call.account;
    // Refuses a second like as well as the removal of one that isn't there, since in both cases
    // the set already has the wanted state.
    if (likes.has(userId) === isLiked) throw new Refusal(UNCHANGED, 'It is so already');
    if (isLiked) likes.add(userId);
    else likes.delete(userId);
    return {};
  };
  routes.post(service + EXPERT_PATHS.like, like(true), access);
  routes.delete(service + EXPERT_PATHS.like, like(false), access);

  routes.get(`${service}${EXPERT_PATHS.counts}/:id`, ({ params }) => {
    const { user_id } = find(params.id);
    const own = known()
      .latest()
      .filter(({ author }) => author === user_id);
    // Adds up the likes of the expert's posts: two posts with 3 and 2 likes give 5. Somebody who
    // likes both counts twice.
    return {
      like_num: own.reduce((sum, { likes }) => sum + likes.size, 0),
      follow_num: known().followersOf(user_id).size,
    };
  });
  routes.get(
    service + EXPERT_PATHS.notifications,
    ({ account, query }) => known().told(account.userId, find(query.kol_id).user_id),
    access,
  );
  routes.post(
    service + EXPERT_PATHS.notifications,
    ({ account, body }) => {
      const { user_id } = find(textField(body, 'kol_id'));
      const type = textField(body, 'type');
      if (type !== 'app' && type !== 'sms') throw new UnfitField('type', '"app" or "sms"');
      if (!known().followersOf(user_id).has(account.userId)) throw new Refusal(NEVER_TOLD, 'You don’t follow them');
      // Passes on only the channel that was named. 0 turns it off, and another accepted number
      // counts as 1.
      known().tell(account.userId, user_id, { [type]: wholeNumber(body, 'push') ? 1 : 0 });
      return {};
    },
    access,
  );

  const contest = servicePath('contestHost');
  // Puts the `code` and `result` envelope around the answer by hand, for the two routes marked
  // `plain`.
  const result = (tell: (expert: Expert) => unknown) => (call: Call) =>
    new Reply({ code: 0, result: tell(find(call.query.user_id)) });
  routes.get(
    contest + RECORD_PATHS.figures,
    result((expert) => recordOf(exchange, expert)),
    { plain: true },
  );
  routes.get(
    contest + RECORD_PATHS.balances,
    result((expert) => balancesOf(exchange, expert)),
    { plain: true },
  );

  /** `{account, type, leastBalance}`: makes the account an expert, who writes for others. */
  exchange.command('expert', (body) => {
    const type = (optionalText(body, 'type') || publishTypeEnum.postAndShowOrder) as publishTypeEnum;
    if (!Object.hasOwn(publishTypeEnum, type)) throw new UnfitField('type', Object.keys(publishTypeEnum).join(', '));
    return { id: known().appoint(exchange.accountFor(body), type, optionalText(body, 'leastBalance')).user_id };
  });
  /**
   * `{by, text, title, count, notice, order}`: writes posts. `by` is the name of an expert, `order` what the post
   * shows.
   */
  exchange.command('writeIdeas', (body) => {
    const name = optionalText(body, 'by') || 'Grid Gardener';
    // Compares the name that is displayed and takes the first expert who bears it.
    const author = known()
      .all()
      .find((each) => personOf(exchange, each).display_name === name);
    if (!author) throw new CommandRefused(`${name} is no expert`);
    const count = body.count === undefined ? 1 : wholeNumber(body, 'count', 1);
    const text = textField(body, 'text');
    // Numbers the texts only if there are several: 'Post' with a count of 3 becomes 'Post 1',
    // 'Post 2', 'Post 3'. The limits of the route for posts don't apply here, and the order is
    // stored as given.
    const write = (_: unknown, place: number) =>
      known().write({
        author: author.user_id,
        content: count > 1 ? `${text} ${place + 1}` : text,
        title: optionalText(body, 'title'),
        extra: optionalText(body, 'extra'),
        image: optionalText(body, 'image'),
        isNotice: body.notice === true,
        order: isRecord(body.order) ? (body.order as unknown as PostOrderParams) : undefined,
      }).id;
    return { ids: Array.from({ length: count }, write) };
  });
};

/**
 * Stands below its user, which works because it is called only when a request comes in, after the
 * module has loaded.
 */
const pairOf = ({ base, quote }: { base: { code: string }; quote: { code: string } }) => ({
  base: base.code,
  quote: quote.code,
});
