import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { Account } from '../accounts';
import type { Clock } from '../clock';
import { Refusal } from '../service';
import { type Bot, type BotDesk, type TransferEnd, UNKNOWN_BOT } from './bots/Bot';
import type { BotKind } from './bots/BotKind';
import { type Body, text } from './bots/request';
import { type Coin, LATER_COINS, PLAY_MONEY } from './coins';
import { CoinWallet, OUTSIDE } from './coinWallet';
import { Copies } from './copies';
import { Deposits } from './deposits';
import { DollarBooks } from './dollarBooks';
import { DualInvestments } from './dual/investments';
import { Shelf } from './dual/shelf';
import { Futures } from './futures/Futures';
import { Instruments } from './instruments';
import { Ledger } from './ledger';
import { listMarkets, type Market } from './markets';
import { HOUSE, Matching } from './matching';
import { OneStepOrders } from './oneStepOrders';
import type { Order } from './orders';
import { Rebates } from './rebates';
import { SmallBalances } from './SmallBalances';
import { Stakes } from './staking/stakes';
import { type Ticker, tickerOf } from './tickers';
import { WorthHistory } from './worth';

const SEED = 0x5eed_cafe;
/** Worth in US dollars of what the house has of each coin at the start. The same amount exists outside the exchange. */
const HOUSE_FUNDS = 5_000_000_000;
const FIRST_BOT = 70_000_001;
const UNKNOWN_SYMBOL = -100;
const ONE = new SafeDecimal(1);
const DOLLARS: readonly string[] = ['USD', 'USDT', 'BUSD'];

/** Hears of changes for a user: of an order, a bot, or the balance of a coin. */
export interface Listener {
  order(order: Order): void;
  bot(bot: Bot): void;
  balance(userId: string, coin: string): void;
}

/** Accounts of a user beside the spot account. */
export type Pocket = 'futures' | 'deposit' | 'dual' | 'staking';

const POCKET_MARK = ':';

/** Name in the ledger of a user's pocket. */
export const pocketOf = (userId: string, pocket: Pocket): string => userId + POCKET_MARK + pocket;

export interface BalanceRow {
  readonly coin: string;
  readonly free: SafeDecimal;
  /** Amount that waits in orders, or works in bots. */
  readonly frozen: SafeDecimal;
}

/** Markets, balances, and all orders and bots since the exchange was last reset. */
export class Trading {
  readonly markets: readonly Market[];
  readonly ledger: Ledger;
  readonly matching: Matching;
  readonly instruments: Instruments;
  readonly desk: BotDesk;
  readonly listeners = new Set<Listener>();
  readonly worths: WorthHistory;
  readonly deposits: Deposits;
  /** Dual investments on offer; `dual` has those that users have made. */
  readonly shelf: Shelf;
  readonly dual: DualInvestments;
  readonly stakes: Stakes;
  readonly wallet: CoinWallet;
  readonly dollars: DollarBooks;
  readonly oneStep: OneStepOrders;
  readonly smallBalances: SmallBalances;
  readonly futures: Futures;
  readonly rebates: Rebates;
  readonly copies = new Copies(() => this.allBots());
  /** How the next transfers of users into and out of their bots end; all others succeed. */
  readonly transferEnds = new Map<string, TransferEnd[]>();
  private readonly bySymbol: ReadonlyMap<string, Market>;
  private readonly coins: ReadonlyMap<string, Coin>;
  private readonly orders = new Map<string, Order[]>();
  private readonly bots = new Map<string, Bot>();
  /** Number of bots that were asked for. A refused one keeps its number: it may have an account already. */
  private botIds = 0;
  private readonly tickers = new Map<Market, { second: number; price: number; ticker: Ticker }>();

  constructor(
    readonly clock: Clock,
    pairs?: number,
  ) {
    this.markets = listMarkets(SEED, clock.now(), pairs);
    this.bySymbol = new Map(this.markets.map((market) => [market.symbol, market]));
    this.instruments = new Instruments(this.markets);
    this.worths = new WorthHistory(clock, this);
    this.ledger = new Ledger((account, coin) => this.onBalance(account, coin));
    this.deposits = new Deposits(clock, this.ledger, (userId) => pocketOf(userId, 'deposit'));
    const notePayment = (userId: string, coin: string, amount: SafeDecimal) =>
      this.worths.notePayment(userId, this.dollarPrice(coin).mul(amount));
    const books = { clock, ledger: this.ledger, notePayment };
    this.wallet = new CoinWallet(books);
    this.shelf = new Shelf(clock, this);
    this.dual = new DualInvestments({
      ...books,
      price: (market) => this.price(market),
      pocketOf: (userId) => pocketOf(userId, 'dual'),
    });
    this.stakes = new Stakes({ ...books, pocketOf: (userId) => pocketOf(userId, 'staking') });
    this.dollars = new DollarBooks(books);
    this.rebates = new Rebates({ ...books, dollarPrice: (coin) => this.dollarPrice(coin) });
    this.matching = new Matching(
      clock,
      this.ledger,
      this.markets,
      this.instruments.contracts,
      (order) => this.onOrder(order),
      (userId, coin, fee) => this.rebates.noteFee(userId, coin, fee),
    );
    this.oneStep = new OneStepOrders(this);
    this.smallBalances = new SmallBalances({ ...books, dollarPrice: (coin) => this.dollarPrice(coin) });
    this.futures = new Futures(
      { clock, ledger: this.ledger, matching: this.matching, dollarPrice: (coin) => this.dollarPrice(coin) },
      this.instruments,
    );
    this.desk = {
      clock,
      ledger: this.ledger,
      matching: this.matching,
      futures: this.futures,
      market: (symbol) => this.market(symbol),
      marketOf: (pair) => this.marketOf(pair),
      dollarPrice: (coin) => this.dollarPrice(coin),
      contractOf: (base, quote) => this.contractOf(base, quote),
      botsOf: (userId) => this.botsOf(userId),
      leaderOf: (origin) => {
        const original = this.copies.originalOf(origin);
        if (!original) return undefined;
        const { bot, ratio, name } = original;
        const { userId } = bot.origin;
        const isOwn = userId === origin.userId;
        return { userId, ratio: isOwn ? new SafeDecimal(0) : ratio, name, copyNumber: this.copies.numberOf(origin) };
      },
      nextTransferEnd: (userId) => this.transferEnds.get(userId)?.shift() ?? 'success',
      changed: (bot) => this.onBot(bot),
    };
    const coins = [...this.markets.flatMap(({ base, quote }) => [base, quote]), ...LATER_COINS, PLAY_MONEY];
    this.coins = new Map(coins.map((coin) => [coin.code, coin]));
    for (const { code, price } of this.coins.values()) {
      for (const owner of [HOUSE, OUTSIDE]) {
        this.ledger.handOut(owner, code, new SafeDecimal(Math.round(HOUSE_FUNDS / price)));
      }
    }
  }

  market(symbol: string): Market | undefined {
    return this.bySymbol.get(symbol.toUpperCase());
  }

  /** The market that a request names; an unknown one is refused. */
  marketOf({ base, quote }: Body): Market {
    const market = this.market(`${base}/${quote}`);
    if (!market) throw new Refusal(UNKNOWN_SYMBOL, `${base}/${quote} isn't traded here`);
    return market;
  }

  contractOf(base: string, quote: string): Market {
    const contract = this.instruments.contracts.find(({ symbol }) => symbol === `${base}/${quote}`);
    if (!contract) throw new Refusal(UNKNOWN_SYMBOL, `There is no contract ${base}/${quote}`);
    return contract;
  }

  price(market: Market): SafeDecimal {
    return market.tick.mul(this.matching.price(market));
  }

  /** Present time in seconds since the epoch, as the markets count it. */
  second(): number {
    return Math.floor(this.clock.now() / 1000);
  }

  ticker(market: Market): Ticker {
    const price = this.matching.price(market);
    const known = this.tickers.get(market);
    if (known && known.second === this.second() && known.price === price) return known.ticker;
    const ticker = tickerOf(market, this.second());
    this.tickers.set(market, { second: this.second(), price, ticker });
    return ticker;
  }

  /** Price of a coin in dollars, now or at a second since the epoch; 0 for a coin that is traded nowhere. */
  dollarPrice(coin: string, second?: number): SafeDecimal {
    if (DOLLARS.includes(coin)) return ONE;
    const market = this.market(`${coin}/USDT`) ?? this.market(`${coin}/USD`);
    if (!market) return new SafeDecimal(0);
    return second === undefined ? this.price(market) : market.tick.mul(market.feed.price(second));
  }

  coinName(code: string): string {
    return this.coins.get(code)?.name ?? code;
  }

  /** Orders of a user and their bots, oldest first. */
  ordersOf(userId: string): readonly Order[] {
    return this.orders.get(userId) ?? [];
  }

  /** A user's own bot; any other is refused. */
  botOf(userId: string, id = '', type?: string): Bot {
    const bot = this.bots.get(id);
    if (bot?.origin.userId === userId && (!type || bot.origin.type === type)) return bot;
    throw new Refusal(UNKNOWN_BOT, `There is no bot ${id}`);
  }

  allBots(): Bot[] {
    return [...this.bots.values()];
  }

  /** Bots of a user, newest first. */
  botsOf(userId: string): Bot[] {
    return this.allBots()
      .filter((bot) => bot.origin.userId === userId)
      .reverse();
  }

  createBot(
    kind: Pick<BotKind, 'create'>,
    owner: Pick<Account, 'userId' | 'keyId'>,
    type: ExchangeOrderType,
    request: Body,
  ): Bot {
    const origin = {
      id: String(FIRST_BOT + this.botIds++),
      userId: owner.userId,
      keyId: owner.keyId,
      type,
      note: text(request, 'note'),
      copyType: text(request, 'copy_type'),
      copyFrom: text(request, 'copy_from'),
    };
    const bot = kind.create(this.desk, origin, request);
    // A request can also add a missing part to one of the user's bots: then `bot` is that existing bot.
    this.bots.set(bot.origin.id, bot);
    return bot;
  }

  /** Pays coins in from outside. Amounts are decimal texts. */
  payIn(userId: string, coins: Readonly<Record<string, string>>, pocket?: Pocket): void {
    for (const [coin, amount] of Object.entries(coins)) {
      this.ledger.move(OUTSIDE, pocket ? pocketOf(userId, pocket) : userId, coin, new SafeDecimal(amount));
      this.worths.notePayment(userId, this.dollarPrice(coin).mul(amount));
    }
  }

  /**
   * Gives a user a past: runs `begin` as if it were `ago` ms earlier, and everything that follows from it at the prices
   * of that time, up to now.
   */
  relive(userId: string, ago: number, begin: () => void): void {
    const now = this.clock.now();
    this.matching.apart(() =>
      this.clock.relive(ago, () => {
        this.worths.rewrite(userId, now);
        begin();
      }),
    );
  }

  balances(userId: string): BalanceRow[] {
    const coins = new Set(this.ledger.coins(userId));
    for (const bot of this.botsOf(userId)) for (const coin of this.ledger.coins(bot.origin.id)) coins.add(coin);
    return [...coins].map((coin) => this.balance(userId, coin));
  }

  /** Amounts that the user's bots owe the exchange, by coin. */
  debts(userId: string): BalanceRow[] {
    return this.sumOfBots(userId, (bot) => bot.debts());
  }

  /** Gains of the user's bots with open contracts, by coin; a loss is negative. */
  unsettled(userId: string): BalanceRow[] {
    return this.sumOfBots(userId, (bot) => bot.unsettled());
  }

  /** Balances in one of the user's accounts beside the spot account. */
  pocket(userId: string, pocket: Pocket): BalanceRow[] {
    const account = pocketOf(userId, pocket);
    return this.ledger
      .coins(account)
      .map((coin) => ({ coin, free: this.ledger.free(account, coin), frozen: this.ledger.held(account, coin) }));
  }

  /** Gains of open positions in the user's account for contracts, by coin. */
  openGains(userId: string): BalanceRow[] {
    const gains = this.futures.unsettled(pocketOf(userId, 'futures'));
    return gains.map(([coin, free]) => ({ coin, free, frozen: new SafeDecimal(0) }));
  }

  balance(userId: string, coin: string): BalanceRow {
    let frozen = this.ledger.held(userId, coin);
    for (const bot of this.botsOf(userId)) if (bot.isRunning) frozen = frozen.add(bot.has(coin));
    return { coin, free: this.ledger.free(userId, coin), frozen };
  }

  private sumOfBots(userId: string, read: (bot: Bot) => Readonly<Record<string, SafeDecimal>>): BalanceRow[] {
    const sums = new Map<string, SafeDecimal>();
    for (const bot of this.botsOf(userId).filter(({ isRunning }) => isRunning)) {
      for (const [coin, amount] of Object.entries(read(bot))) sums.set(coin, amount.add(sums.get(coin) ?? 0));
    }
    return [...sums].map(([coin, free]) => ({ coin, free, frozen: new SafeDecimal(0) }));
  }

  private onOrder(order: Order): void {
    const orders = this.orders.get(order.userId);
    if (!orders) this.orders.set(order.userId, [order]);
    else if (order.id > (orders.at(-1)?.id ?? 0)) orders.push(order);
    for (const listener of this.listeners) listener.order(order);
  }

  private onBot(bot: Bot): void {
    for (const listener of this.listeners) listener.bot(bot);
  }

  /** User behind an account of the ledger: their spot account, a pocket, or a bot's account. */
  userOf(account: string): string {
    const [owner = ''] = account.split(POCKET_MARK);
    return this.bots.get(owner)?.origin.userId ?? owner;
  }

  private onBalance(account: string, coin: string): void {
    if (account === HOUSE || account === OUTSIDE) return;
    const userId = this.userOf(account);
    // A user who gets money for contracts has an account for them from then on.
    if (account === pocketOf(userId, 'futures')) this.futures.accountOf(account);
    this.futures.notice(account, coin);
    for (const listener of this.listeners) listener.balance(userId, coin);
  }
}
