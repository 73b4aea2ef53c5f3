/*
 * Describes the bot menu as plain data: groups hold either names of bot lines, which are looked up
 * elsewhere, or links that bring their own action. CreateBotScreen hands it to the catalogue page.
 * The community links are read once, when this module loads.
 */
import { webPage } from '@/core/host/HostConfig';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { communityLinks } from '@/core/settings';
import type { Operation } from '@/features/bots/BotKind';
import type { BotMenuGroup } from '@/features/bots/create/BotMenuSheet';

const { telegram, discord } = communityLinks();

/**
 * Joins the menu when at least one of the two communities has a link; with neither, the list
 * simply ends before it.
 */
const askOthers: Operation = {
  type: 'join_group',
  name: 'join_group_learn',
  icon: 'users',
  run: () => navigate(MainRouterName.CommunityGroup, { from_app: 'bot' }),
};

/** Special bots, grouped by their purpose, and help for all bots: suggestions, articles, communities. */
export const BotMenuConfig: readonly BotMenuGroup[] = [
  { title: 'grid_trading_moon', lines: ['BitcoinMoonBot', 'EthereumMoonBot'] },
  { title: 'catalogue_grids', lines: ['InfinityGridBot', 'ReverseGridBot'] },
  { title: 'catalogue_trailing', lines: ['SmartTrade', 'TrailingSell', 'TrailingBuy'] },
  { title: 'catalogue_other', lines: ['TWAP', 'StopLimit'] },
  {
    title: 'bot_encyclopedia',
    links: [
      {
        type: 'suggested',
        name: 'suggested_grids',
        icon: 'trendUp',
        run: () => navigate('GridStrategyList'),
      },
      {
        type: 'text_learn',
        name: 'text_course',
        icon: 'book',
        // The address is built at the press, not while the module loads.
        run: () => navigate(MainRouterName.webview, { url: webPage('/blog/') }),
      },
      ...(telegram || discord ? [askOthers] : []),
    ],
  },
];
