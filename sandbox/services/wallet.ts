/*
 * Serves the wallet's coin lists, deposit addresses, records, withdrawals and cancellations, along
 * with commands that stage wallet events for tests. Routes and commands share the wallet of the
 * current trading state, which is looked up at each use. A withdrawal request passes through
 * readWithdrawal in the guard and again inside carryOut, and only then reaches the wallet. In the
 * other direction, the wallet reports moves to a listener, which turns them into pushes on the
 * user's account socket.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { DataType } from '@/lib/trade/wireAccountChannels';
import type { WireWalletPush } from '@/lib/trade/wireFunds';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { WireChainCoin, WireDepositAddress, WireTransaction } from '@/lib/trade/wireWallet';
import type { Account } from '../accounts';
import { CommandRefused, type Exchange } from '../exchange';
import { optionalText, textField, UnfitField } from '../fields';
import { refuseUnverified } from '../identityGate';
import { type Call, Refusal, type Service } from '../service';
import { type Chain, WAYS } from '../trading/chains';
import { type CoinMove, REJECT_REASONS } from '../trading/coinWallet';
import { tradingOf } from '../trading/current';
import { worthOf } from '../trading/worth';
import { transactionsOf } from '../transactions';
import { tellUser } from './accountSocket';
import { bookOf } from './addressBook';
import { leftToWithdraw, refuseRestricted } from './withdrawLimits';

/** Word for withdrawals in the `usage` of a transaction. */
const USAGE = 'withdraw';
/** Worth in US dollars from which on the user must also confirm a withdrawal by a link and by showing their face. */
const LARGE = 10_000;
const WALLET_REFUSED = 40_300_600;
const NOT_WHITELISTED = 40_300_700;
/**
 * Digits with an optional fraction: "5" and "0.50" pass, while "-1", "1e3", ".5" and "5." don't.
 * Texts are tested against it before they become a SafeDecimal, so signs and exponents never get
 * that far.
 */
const PLAIN_AMOUNT = /^\d+(\.\d+)?$/;
/** The wallet that takes all deposits now. */
const WALLET_TYPE = 'vault';

/**
 * Builds the refusal but doesn't throw it, so callers must write `throw refuse(...)`. The word is
 * appended to a fixed prefix: 'INVALID_COIN' becomes 'TAPI_WALLET_INVALID_COIN'.
 */
const refuse = (word: string) => new Refusal(WALLET_REFUSED, `TAPI_WALLET_${word}`);

/** Deposits and withdrawals of coins. */
export const wallet: Service = (routes, exchange) => {
  const host = servicePath('walletApiHost');
  const access = { tokens: 'access' } as const;
  const trade = { tokens: 'spot' } as const;
  // A function rather than a value, so that no handler holds on to a wallet from before a reset.
  const coins = () => tradingOf(exchange).wallet;
  const chainOf = (code: string | undefined) => findChain(coins().chains, code);
  // Runs once now and again on each reset, because the listener belongs to one wallet object.
  // Without the second registration, moves of a wallet created after a reset would reach nobody.
  const tellMoves = () => coins().listeners.add((move) => tellOf(exchange, move));
  tellMoves();
  exchange.onReset(tellMoves);

  for (const path of [WALLET_SERVICE_PATHS.coins, WALLET_SERVICE_PATHS.coinsV2]) {
    routes.post(host + path, () =>
      coins().chains.map((chain) => coinRecord(chain, tradingOf(exchange).coinName(chain.coin))),
    );
  }
  routes.get(
    host + WALLET_SERVICE_PATHS.depositAddress,
    ({ account, query }): WireDepositAddress => {
      const chain = chainOf(query.code);
      refuseUnverified(account);
      if (chain.isClosedFor === 'deposit') throw refuse('INVALID_COIN');
      // `currency` comes after the spread, so the chain's code wins over a field of that name in
      // the address.
      return { ...coins().addressOf(account.userId, chain), currency: chain.code };
    },
    trade,
  );
  // The filters add up, and an absent one lets everything through: no `tx_type` means both
  // directions, no `code` all chains, and no `since` counts as 0. A move made exactly at `since`
  // is included.
  routes.get(
    host + WALLET_SERVICE_PATHS.transactions,
    ({ account, query }) =>
      coins()
        .movesOf(account.userId)
        .filter(({ type, chain }) => isWanted(query.tx_type, type) && (!query.code || query.code === chain.code))
        .filter(({ at }) => at >= Number(query.since || 0))
        .map(recordOf),
    trade,
  );
  routes.get(host + WALLET_SERVICE_PATHS.moves, () => [], trade);
  routes.get(
    host + WALLET_SERVICE_PATHS.addressInfo,
    ({ query }) => {
      // Address and tag arrive as one text: "abc_42" gives address "abc" and tag "42". Without an
      // underscore the tag is empty, and anything after a second underscore is dropped.
      const [address = '', tag = ''] = (query.address ?? '').split('_');
      // The query names no chain, so one chain on which the address has an owner is enough.
      const exists = coins().chains.some((chain) => coins().ownerOf(chain, { address, tag }) !== undefined);
      return { exists, wallet_type: exists ? WALLET_TYPE : '' };
    },
    access,
  );

  // Both hooks read the request from scratch. `check` is only interested in whether readWithdrawal
  // throws and drops its result; `extras` needs the chain and amount to work out the worth.
  transactionsOf(exchange).guard(USAGE, {
    check: (account, request) => {
      readWithdrawal(exchange, account, request);
    },
    extras: (account, request) => {
      const { chain, amount } = readWithdrawal(exchange, account, request);
      // The limit itself counts as large: at a price of 2,000 dollars, 5 coins are worth 10,000
      // and need both extra confirmations, while 4.9 coins are worth 9,800 and need none.
      return tradingOf(exchange).dollarPrice(chain.coin).mul(amount).gte(LARGE) ? ['hyperlink', 'kyc_face'] : [];
    },
  });
  routes.post(
    host + WALLET_SERVICE_PATHS.withdraw,
    ({ account, body }) =>
      transactionsOf(exchange).carryOut(account, USAGE, body, () => {
        // Read anew instead of reusing what the guard saw, so balance, limits and whitelist are
        // those of the moment the coins leave.
        const { chain, to, amount } = readWithdrawal(exchange, account, body);
        return { id: coins().withdraw(account.userId, chain, to, amount).id };
      }),
    { tokens: 'accessAndSpot' },
  );
  routes.post(
    host + WALLET_SERVICE_PATHS.cancelWithdrawal,
    ({ account, body }) => {
      // Searches only the caller's own moves, so the id of another user's withdrawal is answered
      // like one that doesn't exist. Deposits are passed over as well.
      const move = coins()
        .movesOf(account.userId)
        .find(({ id, type }) => type === 'withdraw' && id === body.id);
      if (!move) throw refuse('RECORD_NOT_EXIST');
      // The wallet decides whether a withdrawal can still be stopped; a falsy answer becomes the
      // refusal.
      if (!coins().cancel(move)) throw refuse('INVALID_OPERATION');
      return {};
    },
    access,
  );

  /** Reads a transfer from a command: `{coin, chain, address, tag, amount}`. */
  const transferOf = (body: Call['body']) => {
    const [coin, protocol] = [textField(body, 'coin'), optionalText(body, 'chain')];
    // Without a protocol, the first chain in the list that carries the coin is taken, so the order
    // of `chains` matters here.
    const chain = coins().chains.find((each) => each.coin === coin && (!protocol || each.protocol === protocol));
    if (!chain) throw new UnfitField('chain', `one on which ${coin} moves`);
    const amount = textField(body, 'amount');
    if (!PLAIN_AMOUNT.test(amount)) throw new UnfitField('amount', 'a decimal text');
    const to = { address: textField(body, 'address'), tag: optionalText(body, 'tag') };
    // The order chain, target, amount is that of the last parameters of the wallet's `send` and
    // `withdraw`, into which callers spread this tuple.
    return [chain, to, new SafeDecimal(amount)] as const;
  };

  /**
   * Changes the terms of a coin on a chain, which `code` names: the `fee`, what it is `closedFor` ("deposit",
   * "withdraw" or ""), and the `ways` that there are.
   */
  exchange.command('chains', (body) => {
    const changed = chainOf(textField(body, 'code'));
    // An empty fee counts as not given and keeps the old one. To make a chain free of charge, send
    // "0".
    const fee = optionalText(body, 'fee') || changed.fee;
    if (!PLAIN_AMOUNT.test(fee)) throw new UnfitField('fee', 'a decimal text');
    // Leaving out `closedFor` keeps the present state. A text that is not one of WAYS, such as "",
    // finds nothing and so opens the chain.
    const isClosedFor = body.closedFor === undefined ? changed.isClosedFor : WAYS.find((way) => way === body.closedFor);
    const { ways: told } = body;
    // Filtering WAYS rather than the given list keeps their usual order and drops unknown words
    // and duplicates. An empty list leaves the chain without any way.
    const ways = Array.isArray(told) ? WAYS.filter((way) => told.includes(way)) : changed.ways;
    const wallet = coins();
    // Puts a changed copy in the place of the old chain, found by identity. The old object keeps
    // its terms, so a chain must be looked up again to see the new ones.
    wallet.chains = wallet.chains.map((each) => (each === changed ? { ...each, fee, isClosedFor, ways } : each));
    return { fee, closedFor: isClosedFor ?? '', ways };
  });
  /** Sends coins from outside to an address: `{coin, chain, address, tag, amount}`. */
  exchange.command('coins', (body) => ({ arrives: coins().send(...transferOf(body)) !== undefined }));
  /**
   * Lets withdrawals wait for a review (`wait`), makes one that was confirmed elsewhere (an `amount`, as for `coins`),
   * or ends the review of a user's last one: with a `reason` it is refused.
   */
  exchange.command('withdrawals', (body) => {
    // A boolean `wait` ends the command here; other fields of the same body are ignored.
    if (typeof body.wait === 'boolean') {
      coins().reviewsWait = body.wait;
      return {};
    }
    const { userId } = exchange.accountFor(body);
    // Goes straight to the wallet, past readWithdrawal and the guard, since this stands for a
    // withdrawal confirmed elsewhere.
    if (body.amount) return { id: coins().withdraw(userId, ...transferOf(body)).id };
    const move = coins()
      .movesOf(userId)
      .find(({ type, status }) => type === 'withdraw' && status === 'APPLIED');
    if (!move) throw new CommandRefused('No withdrawal waits for a review');
    // An empty reason becomes undefined, which ends the review without a refusal. Other texts must
    // be among REJECT_REASONS.
    const reason = optionalText(body, 'reason') || undefined;
    if (reason && !REJECT_REASONS.includes(reason)) throw new UnfitField('reason', REJECT_REASONS.join(', '));
    coins().review(move, reason);
    return { id: move.id };
  });
};

/**
 * Only the wanted word is lowercased, as move types already are: "DEPOSIT" matches 'deposit'.
 */
const isWanted = (wanted: string | undefined, type: CoinMove['type']) => !wanted || wanted.toLowerCase() === type;

/**
 * Throws instead of returning undefined, so callers can use the result without a check. A missing
 * code is refused like an unknown one.
 */
function findChain(chains: readonly Chain[], code: string | undefined): Chain {
  const chain = chains.find((each) => each.code === code);
  if (!chain) throw refuse('INVALID_COIN');
  return chain;
}

/** Reads a withdrawal from a request. What can't be sent is refused, whatever the form did. */
function readWithdrawal(exchange: Exchange, account: Account, request: Call['body']) {
  const trading = tradingOf(exchange);
  refuseUnverified(account);
  refuseRestricted(exchange, account, 'coins');
  const chain = findChain(trading.wallet.chains, textField(request, 'code'));
  // Two separate conditions: the way can be closed for now, or the chain may not offer it at all.
  if (chain.isClosedFor === 'withdraw' || !chain.ways.includes('withdraw')) throw refuse('INVALID_COIN');
  const text = textField(request, 'amount');
  if (!PLAIN_AMOUNT.test(text)) throw refuse('AMOUNT_ILLEGAL');
  const amount = new SafeDecimal(text);
  // With 6 decimals, "0.1234567" is refused rather than rounded. The next two checks let their
  // bounds through: exactly the least amount and exactly the whole free balance may go.
  if (amount.decimalPlaces() > chain.decimals) throw refuse('INVALID_WITHDRAW_PRECISION');
  if (amount.lt(chain.least)) throw refuse('BELOW_MIN_LIMIT');
  if (amount.gt(trading.ledger.free(account.userId, chain.coin))) throw refuse('BALANCE_NOT_ENOUGH');
  const dollars = trading.dollarPrice(chain.coin).mul(amount);
  // Compares worth in dollars, not coins. With 1,000 dollars left today, a withdrawal worth 1,000
  // passes and one worth 1,001 doesn't.
  if (dollars.gt(leftToWithdraw(exchange, account))) throw refuse('ABOVE_DAILY_LIMIT');
  // Dollars that a bank could still take back don't leave as a coin either.
  const locked = trading.dollars.locked(account.userId);
  // With a total worth of 500 dollars of which 200 are locked, coins worth up to 300 may leave.
  // Worth is only computed when something is locked.
  if (locked.gt(0) && dollars.gt(worthOf(trading, account.userId).total.sub(locked))) {
    throw refuse('DEPOSIT_NOT_CONFIRM');
  }
  const to = { address: textField(request, 'address'), tag: optionalText(request, 'tag') };
  if (!chain.network.form.test(to.address)) throw refuse('COIN_ADDRESS_ABNORMAL');
  // All users' deposits of this coin go to one address: without the user's number nobody would know whose a deposit is.
  const isShared = chain.hasTag && to.address === trading.wallet.addressOf(account.userId, chain).address;
  if (isShared && !trading.wallet.ownerOf(chain, to)) throw refuse('COIN_ADDRESS_ABNORMAL');
  // A saved entry without a chain covers the coin on all its chains, and one without a memo
  // matches only an empty tag. Chain names are compared regardless of case, addresses exactly.
  const { whitelist, addresses } = bookOf(account);
  const isListed = addresses.some(
    (saved) =>
      saved.whitelist &&
      saved.coin === chain.coin &&
      (!saved.chain || saved.chain.toUpperCase() === chain.protocol.toUpperCase()) &&
      saved.address === to.address &&
      (saved.memo ?? '') === to.tag,
  );
  if (whitelist === 'on' && !isListed) throw new Refusal(NOT_WHITELISTED, 'The address is not on the whitelist');
  return { chain, to, amount };
}

/**
 * `tx_type` lists the ways that the chain has, while `deposit` and `withdraw` tell whether each is
 * open. A chain closed for deposits still lists DEPOSIT but has `deposit: false`.
 */
function coinRecord(chain: Chain, fullName: string): WireChainCoin {
  const { coin, code, protocol, fee, least, decimals, hasTag, isClosedFor, network, ways } = chain;
  return {
    name: coin,
    code,
    full_name: fullName,
    protocol,
    fee,
    precision: decimals,
    tx_type: ways.map((way) => (way === 'deposit' ? 'DEPOSIT' : 'WITHDRAW')),
    deposit: isClosedFor !== 'deposit',
    withdraw: isClosedFor !== 'withdraw',
    has_tag: hasTag,
    trade_confirmation: network.confirmations,
    no_reserve: false,
    wallet_type: WALLET_TYPE,
    limits: { deposit: { min: '0' }, withdraw: { min: least, max: '' } },
  };
}

/**
 * Amount and fee go out as text, which spares them the rounding of JavaScript numbers. `reason` is
 * left out entirely when there is none, whereas the push in tellOf carries null.
 */
export const recordOf = (move: CoinMove): WireTransaction => ({
  id: move.id,
  txid: move.txid,
  currency: move.chain.code,
  timestamp: move.at,
  internal: move.isInternal,
  type: move.type,
  amount: move.amount.toString(),
  fee: { cost: move.fee.toString() },
  address: move.to.address,
  tag: move.to.tag,
  confirmations: move.confirmations,
  status: move.status,
  ...(move.reason && { reason: move.reason }),
});

/**
 * Goes to the owner of the move, whoever caused it. The push has its own field names and uppercase
 * types, and an empty hash becomes null, so a new field must be added here and in recordOf
 * separately.
 */
function tellOf(exchange: Exchange, move: CoinMove): void {
  const push: WireWalletPush = {
    tx_id: move.id,
    tx_hash: move.txid || null,
    coin: move.chain.code,
    tx_type: move.type === 'deposit' ? 'DEPOSIT' : 'WITHDRAW',
    tx_status: move.status,
    amount: move.amount.toString(),
    timestamp: move.at,
    confirmations: move.confirmations,
    fee: move.fee.toString(),
    tag: move.to.tag,
    address: move.to.address,
    reason: move.reason ?? null,
  };
  tellUser(exchange, move.userId, DataType.zorvik_wallet, push);
}
