/*
 * Builds the data for the share pictures of one bot. The page takes the bot from the route and
 * prefers its live state, then picks the view for its type. Pictures combines that view's slogan,
 * results and facts with the working time, the campaign backgrounds and the share link, and passes
 * them to SharePage.
 */
import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useBot } from '@/core/orders/liveOrderHooks';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { useEverySecond } from '@/core/useSecondsLeft';
import { isLoss, SharePage } from '@/features/sharing';
import { MINUTE } from '@/lib/common/durations';
import type { BotOrder, BotType } from '@/lib/trade/orderModel/ExchangeOrder';
import { ComingSoon } from '@/ui/ComingSoon';
import type { BotView } from '../BotKind';
import { isWaiting, workedFor, workingTime } from '../botTimes';
import { botTitle } from '../botTitle';
import { useBotView } from '../hooks/useBotView';
import { isBot, nameOfBot } from '../kinds';
import { useShareLink } from './useShareLink';

function Pictures({ bot, view }: { bot: BotOrder; view: BotView<BotType> }) {
  const $st = useStr();
  const { order, profit } = useOrderProfit(bot);
  // usePicture is a hook that differs by view, so the view must not change while this component
  // stays mounted; the key on bot.orderType below sees to that. A view that names no coins gets
  // the pair's two.
  const { slogan, results, facts, coins = [bot.base, bot.quote] } = view.usePicture(order, profit, $st);
  const link = useShareLink(bot, view);
  // Rounded down to whole minutes: a bot that has worked for 2.5 minutes shows 2.
  const minutes = useEverySecond(() => Math.floor(workingTime(bot) / MINUTE), bot.isRunning);
  const time = isWaiting(bot) ? $st('lasting_none') : workedFor(minutes, $st);
  const name = nameOfBot(bot);
  // The configuration may lack a bot campaign; the results then have no background of their own.
  const campaign = useGlobalConfig().share?.bot;
  const infos = [...facts, [$st(bot.isRunning ? 'lasting' : 'lasting_closed'), time] as const];
  return (
    <SharePage
      data={{
        orderId: bot.id,
        botName: bot.botName ?? botTitle(bot),
        kind: name && $st(name),
        slogan,
        coins,
        newProfitItems: results.map((item) => ({
          ...item,
          background: (isLoss(item) ? campaign?.loss : campaign?.win)?.bg,
        })),
        infoItems: infos.map(([title, value]) => ({ title, value })),
        link,
      }}
    />
  );
}

/** Pictures of one of the user's bots, with the figures that the app shows at that moment. */
export default function BotSharePage() {
  const { order } = useRouteParams<'ShareModalV3'>();
  const live = useBot({ orderId: order?.id ?? '', orderType: order?.orderType as BotOrder['orderType'] });
  // The order from the route fills in until the live one is there, or if it doesn't come.
  const bot = live.data?.gridOrder ?? order;
  const view = useBotView(bot?.orderType ?? '');
  if (!bot || !isBot(bot)) return <ComingSoon />;
  // Without a view the share page still opens, but with no data.
  return view ? <Pictures key={bot.orderType} bot={bot} view={view} /> : <SharePage data={undefined} />;
}
