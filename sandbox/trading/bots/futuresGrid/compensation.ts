import { servicePath } from '@/lib/common/wireHosts';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import type { Service } from '../../../service';

/** Campaigns for futures grids, by campaign type. */
const CAMPAIGNS: Readonly<Record<string, object>> = {
  activity_compensation_first_grid: {
    symbols: 'BTC.PERP/USDT',
    activity_tag: [{ lang: 'en', content: 'Covered first grid' }],
    trend: GridFuturesTrend.long,
    leverage: '3',
    loss_stop: '0.1',
  },
};

/**
 * Service that describes these campaigns. Each has a route of its own: a pattern for them would come after the pattern
 * for all bots, and never match.
 */
export const compensationActivities: Service = (routes) => {
  for (const [type, campaign] of Object.entries(CAMPAIGNS)) {
    routes.get(`${servicePath('tradingBotApiHost')}/compensation_activity/${type}/`, () => campaign);
  }
};
