import { navigate } from '@/core/navigation/navigate';
import { type Holding, IN_USE } from '@/lib/balances/holdings';
import { MainGroupTypeEnum } from '@/lib/balances/wireHoldings';
import type { MessageKey } from '@/locales/en';
import type { IconName } from '@/ui/icons/Icon';

/** Functions that open the page for a holding when the user presses it. */
export interface Ways {
  coin: (coin: string) => void;
  /** Opens the orders or withdrawals that hold a coin. */
  inUse: (coin: string) => void;
  bot: (bot: { id: string; type: string }) => void;
}

interface PlaceKind {
  title: MessageKey;
  /** Whether the place can come in several groups, which only their own titles tell apart. */
  isGrouped?: boolean;
  icon: IconName;
  open: (holding: Holding, ways: Ways) => void;
}

const openBot: PlaceKind['open'] = ({ bot }, ways) => bot && ways.bot(bot);

/**
 * Name and icon of each place that holds money, and what opens when the user presses a holding there. To add a kind of
 * investment, add a line here.
 */
const PLACES: Readonly<Record<string, PlaceKind>> = {
  [MainGroupTypeEnum.spot]: { title: 'place_available', icon: 'wallet', open: ({ coin }, ways) => ways.coin(coin) },
  [IN_USE]: { title: 'place_in_use', icon: 'lock', open: ({ coin }, ways) => ways.inUse(coin) },
  [MainGroupTypeEnum.trading_bot]: { title: 'place_bots', icon: 'bot', open: openBot },
  [MainGroupTypeEnum.copy_trade]: { title: 'place_copies', icon: 'bot', open: openBot },
  [MainGroupTypeEnum.staking]: { title: 'place_staking', icon: 'percent', open: () => navigate('FMStakingPage') },
  [MainGroupTypeEnum.lending]: {
    title: 'place_lending',
    icon: 'lineChart',
    open: ({ coin }) => navigate('FMDetailPage', { coin }),
  },
  [MainGroupTypeEnum.shark_fin]: {
    title: 'place_dual',
    icon: 'trendUp',
    open: () => navigate('DualOrders'),
  },
  futures: {
    title: 'place_futures',
    isGrouped: true,
    icon: 'swap',
    open: ({ coin }) => navigate('TransferPage', { fromAccount: 'FUTURES', transferCoin: coin }),
  },
};

/** Name, icon and page of a place. Undefined for a place that only a newer version of the app knows. */
export const placeKindOf = (type: string): PlaceKind | undefined => PLACES[type];
