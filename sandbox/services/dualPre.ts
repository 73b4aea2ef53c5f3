/*
 * Serves the older dual products, where an account has to pass an exam before it may invest.
 * Permissions and investments live in this closure and are dropped on a reset, while the coins
 * themselves move in the shared ledger between the user's own pocket and the `dual` one. An
 * investment stays in the list until the `dualPre` command pays it back.
 */
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { DUAL_REFUSALS, DualCoinType } from '@/lib/earn/wireDual';
import {
  DUAL_PRE_PATHS,
  DualCoinMgrPermission,
  type DualPermissionInfo,
  EXAM_VERSION,
  type WireDualPreRecord,
} from '@/lib/earn/wireDualPre';
import type { Account } from '../accounts';
import { textField, UnfitField } from '../fields';
import { Refusal, type Service } from '../service';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import { preProducts } from '../trading/dual/preProducts';
import { VERIFIED } from '../trading/dual/trial';
import { pocketOf } from '../trading/trading';

/** Right answers of the exam, version 2. */
const RIGHT_ANSWERS = '12021';

/**
 * One amount put in. `coin` is the coin that was moved, and `isBase` tells which of the two amount
 * fields a record shows it in.
 */
interface PreInvestment {
  userId: string;
  productId: string;
  coin: string;
  isBase: boolean;
  amount: SafeDecimal;
  at: number;
}

/** Dual investments of the first generation: they need a permission, and run until support ends them. */
export const dualPre: Service = (routes, exchange) => {
  const service = servicePath('FMHost');
  const tokens = { tokens: 'accessAndSpot' } as const;
  const trading = () => tradingOf(exchange);
  // Keyed by the account object, not by its id. An account that has no entry has neither passed
  // the exam nor been decided about by the command.
  let permissions = new WeakMap<Account, DualCoinMgrPermission>();
  let investments: PreInvestment[] = [];
  exchange.onReset(() => {
    permissions = new WeakMap();
    investments = [];
  });

  // Looks the product up on each call, because the list is built anew from the shelf. An unknown
  // id is refused, so callers get a product or an error.
  const productOf = (id: string) => {
    const found = preProducts(trading().shelf).find(({ product_id }) => product_id === id);
    if (!found) throw new Refusal(-1, `There is no product ${id}`);
    return found;
  };

  /** Does what only support can: `permission` decides about an account, `payBack` ends all that it has invested. */
  exchange.command('dualPre', (body) => {
    const account = exchange.accountFor(body);
    if (body.permission !== undefined) {
      const permission = Object.values(DualCoinMgrPermission).find((each) => each === body.permission);
      if (!permission) throw new UnfitField('permission', Object.keys(DualCoinMgrPermission).join(', '));
      permissions.set(account, permission);
    }
    // Taken before any paying back, so the count in the answer includes what this very call ends:
    // two paid back give 2, and the next call gives 0.
    const own = investments.filter(({ userId }) => userId === account.userId);
    if (body.payBack === true) {
      for (const { userId, coin, amount } of own) {
        // Returns the amount that was put in, without any profit.
        trading().ledger.move(pocketOf(userId, 'dual'), userId, coin, amount);
      }
      // Goes by the objects in `own`, so investments of other users stay, even in the same
      // product.
      investments = investments.filter((each) => !own.includes(each));
    }
    return { permission: permissions.get(account), investments: own.length };
  });

  routes.get(service + DUAL_PRE_PATHS.products, () => ({ list: preProducts(trading().shelf) }), tokens);
  routes.get(
    service + DUAL_PRE_PATHS.application,
    ({ account }): DualPermissionInfo => ({ status: permissions.get(account) }),
    tokens,
  );
  routes.post(
    service + DUAL_PRE_PATHS.application,
    ({ account, body }): DualPermissionInfo => {
      // The version is compared strictly, so one sent as text doesn't match a number.
      if (body.exam_version !== EXAM_VERSION) throw new UnfitField('exam_version', String(EXAM_VERSION));
      if (account.kycLevel !== VERIFIED) throw new Refusal(DUAL_REFUSALS.unverified, 'Verify your identity first');
      if (textField(body, 'exam_answer') !== RIGHT_ANSWERS) throw new Refusal(-1, 'Some of the answers are wrong');
      // Passing the exam grants the permission at once, and it replaces whatever the command had
      // set before, a rejection included.
      permissions.set(account, DualCoinMgrPermission.ACCEPTED);
      return { status: DualCoinMgrPermission.ACCEPTED };
    },
    tokens,
  );

  routes.post(
    service + DUAL_PRE_PATHS.invest,
    ({ account, body }) => {
      const product = productOf(textField(body, 'product_id'));
      // A missing permission and a product that is not enabled get the same refusal.
      if (permissions.get(account) !== DualCoinMgrPermission.ACCEPTED || !product.enabled) {
        throw new Refusal(DUAL_REFUSALS.quota, 'This product is not open for you');
      }
      const isBase = product.dual_type === DualCoinType.base;
      const amount = decimal(body, isBase ? 'base_amount' : 'currency_amount');
      // The side decides both the coin that is taken and the least amount of it.
      const [coin, least] = isBase ? [product.base, product.base_min] : [product.currency, product.currency_min];
      if (amount.lt(least)) throw new UnfitField('the amount', `at least ${least}`);
      const { ledger } = trading();
      const { userId } = account;
      // Checked before the move, so a refused request changes neither the ledger nor the list.
      if (ledger.free(userId, coin).lt(amount)) {
        throw new Refusal(DUAL_REFUSALS.balance, `Not enough balance: ${coin}`);
      }
      ledger.move(userId, pocketOf(userId, 'dual'), coin, amount);
      const productId = product.product_id;
      // Put at the front, so that the records come out newest first.
      investments.unshift({ userId, productId, coin, isBase, amount, at: exchange.clock.now() });
      return { product_id: productId };
    },
    tokens,
  );
  routes.get(
    service + DUAL_PRE_PATHS.records,
    ({ account, query }): { list: WireDualPreRecord[] } => ({
      list: investments
        .filter(({ userId, productId }) => userId === account.userId && productId === query.product_id)
        .map(({ isBase, amount, at }) => ({
          timestamp: at,
          base_amount: isBase ? amount.toFixed(8) : '0',
          currency_amount: isBase ? '0' : amount.toFixed(8),
        })),
    }),
    tokens,
  );
};
