import { servicePath } from '@/lib/common/wireHosts';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import type { Service } from '../../../service';

/** Campaigns for futures grids, by the type that their bots carry. */
const CAMPAIGNS: Readonly<Record<string, object>> = {
  activity_compensation_first_grid: {
    symbols: 'BTC.PERP/USDT',
    activity_tag: [{ lang: 'en', content: 'Covered first grid' }],
    trend: GridFuturesTrend.long,
    leverage: '3',
    loss_stop: '0.1',
  },
};

/** Whole paths: a pattern for them would stand behind that of all bots. */
export const compensationActivities: Service = (routes) => {
  for (const [type, campaign] of Object.entries(CAMPAIGNS)) {
    routes.get(`${servicePath('tradingBotApiHost')}/compensation_activity/${type}/`, () => campaign);
  }
};
