/*
 * Keeps the leverage and the kind of margin for each contract, and one mode for the whole account.
 * A contract gets its entry when it is first asked for, and the setters change that entry in
 * place. They throw a Refusal while positions or orders stand in the way. A refused change leaves
 * the settings as they were, and the owner is told only after a change is complete.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderPositionMode } from '@/lib/futures/wireFutures';
import { Refusal } from '../../service';
import type { Contract } from './Contract';
import type { FuturesAccount, FuturesDesk } from './FuturesAccount';
import { NOT_ENOUGH_MARGIN } from './orderRules';
import type { Position } from './Position';

interface ContractSettings {
  leverage: SafeDecimal;
  hasOwnMargin: boolean;
}

const USUAL_LEVERAGE = new SafeDecimal(10);
const NOT_NOW = 40_020_304;

/**
 * How an account trades contracts. Open orders for a contract block every change of its settings; a position blocks all
 * but a change of leverage. Any order or position blocks a change of `mode`.
 */
export class Settings {
  mode: OrderPositionMode = OrderPositionMode.BUYSELL;
  private readonly known = new Map<Contract, ContractSettings>();

  constructor(
    private readonly desk: FuturesDesk,
    private readonly account: FuturesAccount,
  ) {}

  of(contract: Contract): ContractSettings {
    const known = this.known.get(contract) ?? { leverage: USUAL_LEVERAGE, hasOwnMargin: false };
    this.known.set(contract, known);
    return known;
  }

  setLeverage(contract: Contract, leverage: SafeDecimal): void {
    const { account } = this;
    const settings = this.of(contract);
    const held = account.positions.filter((position) => position.contract === contract);
    // The last tier that still allows the leverage sets the highest value a position may have. If
    // three tiers allow 100, 50 and 20, a leverage of 50 finds the second.
    const tier = contract.tiers.findLast(({ maxLeverage }) => leverage.lte(maxLeverage));
    if (!tier || !leverage.gte(1)) throw new Refusal(NOT_NOW, `There is no leverage of ${leverage}`);
    if (held.some((position) => account.valueOf(position).gt(tier.limit))) {
      throw new Refusal(NOT_NOW, `With a leverage of ${leverage}, a position is worth at most ${tier.limit}`);
    }
    if (held.some(({ hasOwnMargin }) => hasOwnMargin) && leverage.lt(settings.leverage)) {
      throw new Refusal(NOT_NOW, 'The leverage of a position with its own margin can only rise');
    }
    this.refuseOpenOrders(contract);
    const before = settings.leverage;
    // Factor for the margin that positions with their own margin keep: going from 10 to 20 gives
    // 0.5, so a margin of 600 shrinks to 300. It can't exceed 1 for them, as a lower leverage is
    // refused above.
    const needed = before.div(leverage);
    if (held.some((position) => position.hasOwnMargin && !account.isEnough(position, position.margin.mul(needed)))) {
      throw new Refusal(NOT_ENOUGH_MARGIN, 'The exchange would close the position at once');
    }
    // Set before the last check, so that the available margin is worked out with the new leverage.
    // The old one must be put back if that check fails.
    settings.leverage = leverage;
    if (leverage.lt(before) && held.length > 0 && account.available(contract.quote).lt(0)) {
      settings.leverage = before;
      throw new Refusal(NOT_ENOUGH_MARGIN, `Not enough margin: ${contract.quote}`);
    }
    for (const position of held.filter(({ hasOwnMargin }) => hasOwnMargin)) account.keepMargin(position, needed);
    this.desk.tell.settings(this.account.owner, { contract, leverage });
  }

  setOwnMargin(contract: Contract, hasOwnMargin: boolean): void {
    this.refuseHeld((position) => position.contract === contract);
    this.refuseOpenOrders(contract);
    this.of(contract).hasOwnMargin = hasOwnMargin;
    this.desk.tell.settings(this.account.owner, { contract, hasOwnMargin });
  }

  setMode(mode: OrderPositionMode): void {
    // Repeating the present mode succeeds even with open positions. `setOwnMargin` has no such
    // shortcut and refuses then.
    if (mode === this.mode) return;
    this.refuseHeld(() => true);
    this.refuseOpenOrders();
    this.mode = mode;
    this.desk.tell.settings(this.account.owner, { mode });
  }

  private refuseHeld(isMeant: (position: Position) => boolean): void {
    if (this.account.positions.some(isMeant)) throw new Refusal(NOT_NOW, 'There are open positions');
  }

  private refuseOpenOrders(contract?: Contract): void {
    const { account } = this;
    // Triggers that belong to a position, an order or another trigger don't count here, so the
    // stop of a position doesn't block a change of leverage.
    const waiting = [...account.orders.open, ...account.triggers.alone.map(({ order }) => order)];
    if (waiting.some((order) => !contract || order.contract === contract)) {
      throw new Refusal(NOT_NOW, 'There are open orders');
    }
  }
}
