/*
 * Gives the catalogue page its tabs, its menu and the function that finds a bot line by name. The
 * tabs are plain data: each has groups of line names, and some add tiles or a note. A line may
 * stand in several tabs, as GridTradingBot does, but its name has to match one that a kind of bot
 * defines.
 */
import { type CatalogueTab, CreateBotPage } from '@/features/bots/create/CreateBotPage';
import { botLineOf } from '@/features/bots/kinds';
import { BotMenuConfig } from './BotMenuConfig';

/**
 * Tabs of the catalogue. A group can hold several types of bots, so the tabs aren't defined in the folder of one type.
 */
const TABS: readonly CatalogueTab[] = [
  {
    title: 'catalogue_all',
    tiles: { title: 'catalogue_top', lines: [{ name: 'BitcoinMoon', freePair: 'BTC/USD' }, { name: 'RecurringBuy' }] },
    groups: [
      { title: 'catalogue_popular', lines: ['GridTradingBot', 'DCABotMartingale', 'RebalancingBot'] },
      { title: 'catalogue_grids', lines: ['InfinityGridBot', 'ReverseGridBot'] },
      { title: 'catalogue_trailing', lines: ['SmartTrade', 'TrailingSell', 'TrailingBuy'] },
      { title: 'catalogue_other', lines: ['ETH_BTCGridBot', 'TWAP', 'StopLimit'] },
    ],
  },
  {
    title: 'catalogue_strategy',
    groups: [
      { title: 'catalogue_earn_usd', lines: ['BitcoinMoonBot', 'EthereumMoonBot'] },
      { title: 'catalogue_earn_bitcoin', lines: ['BitcoinMiner'] },
    ],
    note: 'catalogue_note_strategy',
  },
  {
    title: 'catalogue_sideways',
    groups: [{ lines: ['GridTradingBot', 'DCABotMartingale', 'SmartTrade'] }],
    note: 'catalogue_note_sideways',
  },
  {
    title: 'catalogue_bullish',
    groups: [{ lines: ['GridTradingBot', 'RebalancingBot', 'InfinityGridBot', 'TrailingSell'] }],
    note: 'catalogue_note_bullish',
  },
  {
    title: 'catalogue_bearish',
    groups: [{ lines: ['ReverseGridBot', 'TrailingBuy', 'RecurringBuy'] }],
    note: 'catalogue_note_bearish',
  },
];

/**
 * Uses neither props nor hooks, so the catalogue's test can call it as a plain function and read
 * the tabs and the menu from the element's props. A hook would make that call fail.
 */
export default () => <CreateBotPage tabs={TABS} menu={BotMenuConfig} lineOf={botLineOf} />;
