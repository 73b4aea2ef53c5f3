/*
 * Checks the figures and colours on the pictures that share an arbitrage bot, using a converted
 * server fixture and a translator that returns keys.
 */
import type { Translate } from '@/core/i18n/translate';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { ArbitrageBot } from './arbitrageBot';
import { arbitragePicture } from './arbitragePicture';

const $st = ((key: string) => key) as Translate;
const bot = (change = {}) => convertToExchangeOrder(changedBot(SERVER_BOTS.fsa, {}, change)) as ArbitrageBot;
/**
 * The total is negative although `profit` is positive, so a colour taken from the wrong figure
 * would show up.
 */
const lost = { profit: 9, totalProfit: -40, totalProfitPercent: -4 };

// The yearly return is +32.85%, yet it is expected in the colour of a loss, because the total
// decides the colour.
test('a bot that has lost more than its fees came to is no gain on any picture', () => {
  const { results, facts } = arbitragePicture(bot(), lost, $st);
  expect(results.map(({ title, value, backgroundType }) => [title, value, backgroundType])).toEqual([
    ['fsa_share_yearly', '+32.85%', 'decrease1'],
    ['share_total_return', '-4.00%', 'decrease1'],
    ['grid_total_profit_pro', '-40.00', 'decrease1'],
  ]);
  expect(facts).toEqual([['share_total_return', '-4.00%']]);
});

// Either reason alone removes the yearly figure: the first row has a total but a new bot, the
// second an older bot without any profit figures. The two other results stay.
test.each([
  ['on its first day', { create_time: Date.now() }, lost],
  ['while a price is missing', {}, {}],
])('%s nothing is told of a year', (_, change, profit) => {
  expect(arbitragePicture(bot(change), profit, $st).results).toHaveLength(2);
});
