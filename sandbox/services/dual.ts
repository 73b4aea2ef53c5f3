/*
 * Offers dual products, quotes their terms and takes investments in them. The shelf of the current
 * trading state says what is on offer and at which terms, and `trading().dual` holds the
 * investments; the routes here join the two and check requests. Kept here are only a maintenance
 * switch and the quota, which the `dual` command sets and a reset restores. Listing, pricing and
 * investing share `left`, `extraOf` and `productRecord`, so that what an app is shown and what is
 * accepted follow the same sums.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { HOST_PATHS, servicePath } from '@/lib/common/wireHosts';
import {
  amountField,
  DCMActivityType,
  DUAL_PATHS,
  DUAL_REFUSALS,
  DualCoinType,
  DualInvestTag,
  type WireDualExtra,
  type WireDualGroup,
  type WireDualPrice,
  type WireDualProduct,
  type WireTakeProfitGroup,
} from '@/lib/earn/wireDual';
import type { Account } from '../accounts';
import { textField, UnfitField, wholeNumber } from '../fields';
import { type Call, Refusal, type Service } from '../service';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import {
  BASE_DECIMALS,
  CURRENCY_DECIMALS,
  type Investment,
  isOpen,
  isTrial,
  recordOf,
} from '../trading/dual/investments';
import { preProducts } from '../trading/dual/preProducts';
import { type DualProduct, isBaseSide } from '../trading/dual/shelf';
import { investmentOf, TRIAL_RATE, trialOf, VERIFIED } from '../trading/dual/trial';

/**
 * Factor on the rate of a first investment: 1.5 turns 0.002 into 0.003.
 */
const FIRST_BONUS = '1.5';
/** Amount of each product on offer, in US dollars. */
const QUOTA = 500_000;
/**
 * Limits in dollars. They hold as they are for the currency side; `productRecord` turns them into
 * base coin at the strike.
 */
const LEAST = 10;
const MOST = 100_000;

/** Dual investments: coins are put in for some days, and the price on the last one decides which coin comes back. */
export const dual: Service = (routes, exchange) => {
  const service = servicePath('FMHost');
  const tokens = { tokens: 'accessAndSpot' } as const;
  const trading = () => tradingOf(exchange);
  // The routes read this one object on each request, so a command takes effect at once. The reset
  // writes into it instead of replacing it.
  const state = { maintenance: false, quota: QUOTA };
  exchange.onReset(() => {
    Object.assign(state, { maintenance: false, quota: QUOTA });
  });

  /**
   * Sets `opening`: "slow" leaves an account's investments half open, "done" opens them. `quota` is the US dollars on
   * offer of each product.
   */
  exchange.command('dual', (body) => {
    // The fields are handled one after another, so a wrong `opening` is refused after a new
    // `maintenance` or `quota` has already been stored. Only `true` turns maintenance on; any
    // other value that is given turns it off.
    if (body.maintenance !== undefined) state.maintenance = body.maintenance === true;
    if (body.quota !== undefined) state.quota = wholeNumber(body, 'quota');
    if (body.opening !== undefined) {
      const { userId } = exchange.accountFor(body);
      const { dual: investments } = trading();
      if (body.opening === 'slow') {
        investments.slow.add(userId);
      } else if (body.opening === 'done') {
        investments.slow.delete(userId);
        // Taking the user off the slow list does nothing for investments that were made before, so
        // those are filled here.
        for (const investment of investments.of(userId)) investments.fill(investment);
      } else {
        throw new UnfitField('opening', '"slow" or "done"');
      }
    }
    return state;
  });
  // The bonus is for an account with no investments, and ended ones count too, since `dual.of`
  // also returns those. It must therefore be worked out before a new investment is opened:
  // afterwards the same call gives undefined.
  const extraOf = (account: Account, product: DualProduct): WireDualExtra | undefined =>
    trading().shelf.hasBonus(product) && trading().dual.of(account.userId).length === 0
      ? { activity_type: DCMActivityType.user_first, extra_profit_mul: FIRST_BONUS }
      : undefined;

  /** Amount of a product that is left, in the base coin. */
  const left = (product: DualProduct): SafeDecimal => {
    // Investments on the currency side are divided by the strike, so that both sides can be taken
    // from one quota: 30,000 at a strike of 60,000 uses up 0.5.
    const inBase = (investment: Investment) =>
      isBaseSide(product) ? investment.amount : investment.amount.div(product.strike);
    // Starts from the quota at the strike and takes off the open investments of all users: 500,000
    // at 50,000 is 10, and an open 0.5 leaves 9.5. An investment that is no longer open gives its
    // share back. The result is below zero if the quota was set lower than what is already
    // invested, and then each new amount is refused.
    return trading()
      .dual.all()
      .filter((investment) => investment.product.id === product.id && isOpen(investment))
      .reduce((sum, investment) => sum.sub(inBase(investment)), new SafeDecimal(state.quota).div(product.strike))
      .toDP(BASE_DECIMALS, SafeDecimal.ROUND_DOWN);
  };

  const productRecord = (account: Account, product: DualProduct, tag = DualInvestTag.dualCoin): WireDualProduct => {
    const { market, currency, strike, side, end } = product;
    // Rounds up to one significant digit to get tidy limits. At a strike of 60,000 the least is
    // 0.000166…, shown as 0.0002, and the most is 1.66…, shown as 2. In base coin the upper limit
    // can thus be worth more than 100,000 dollars.
    const inBase = (dollars: number) => new SafeDecimal(dollars).div(strike).toSD(1, SafeDecimal.ROUND_UP).toString();
    const extra = extraOf(account, product);
    return {
      product_id: product.id,
      invest_tag: tag,
      base: market.base.code,
      quote: market.quote.code,
      currency,
      dual_type: side,
      strike: String(strike),
      expire_time: end,
      ...trading().shelf.terms(product),
      base_min: inBase(LEAST),
      base_max: inBase(MOST),
      currency_min: String(LEAST),
      currency_max: String(MOST),
      base_precision: BASE_DECIMALS,
      currency_precision: CURRENCY_DECIMALS,
      is_risk: trading().shelf.isRisky(product),
      ...(extra && { extra }),
    };
  };

  // Guards the product list, prices, take-profit groups and new investments. The plain groups,
  // `revoke` and `collect` don't call it and go on working during maintenance.
  const checkOpen = () => {
    if (state.maintenance) throw new Refusal(DUAL_REFUSALS.maintenance, 'Products are being worked on');
  };

  routes.get(
    service + DUAL_PATHS.products,
    ({ account, query }) => {
      checkOpen();
      const fits = (wanted: string | undefined, value: string) => !wanted || wanted === value;
      const from = Number(query.start_time) || 0;
      // A negative span means no upper end, and that is the default. Otherwise both ends count: a
      // start of 1000 and a span of 500 let through 1000 to 1500.
      const span = Number(query.timespan ?? -1);
      const within = (strike: SafeDecimal) =>
        (!query.min_strike || strike.gte(query.min_strike)) && (!query.max_strike || strike.lte(query.max_strike));
      const products = trading()
        .shelf.products()
        .filter(
          ({ market, currency, side, end, strike }) =>
            fits(query.base, market.base.code) &&
            fits(query.quote, market.quote.code) &&
            fits(query.currency, currency) &&
            fits(query.dual_type, side) &&
            end >= from &&
            (span < 0 || end <= from + span) &&
            within(strike),
        );
      // Finding nothing is answered with a refusal, not with an empty list.
      if (products.length === 0) throw new Refusal(DUAL_REFUSALS.noProduct, 'There is no such product');
      return { products: products.map((product) => productRecord(account, product)) };
    },
    tokens,
  );

  routes.get(
    service + DUAL_PATHS.prices,
    ({ query }): WireDualPrice[] => {
      checkOpen();
      // Ids that the shelf doesn't know are left out, so the answer can be shorter than the
      // request and has to be matched by `product_id`, not by position.
      const ids = (query.product_ids ?? '').split(',');
      return ids.flatMap((id) => {
        const product = trading().shelf.find(id);
        if (!product) return [];
        return [
          {
            product_id: id,
            can_invest: trading().shelf.isOffered(product),
            base_qty: String(left(product)),
            ...trading().shelf.terms(product),
          },
        ];
      });
    },
    tokens,
  );

  // Each pair gives two groups with the same `currency`, told apart by `dual_type`. The first pair
  // gets sort 1 and 2, the second 3 and 4, and the list is sent from the highest number down.
  routes.get(
    service + DUAL_PATHS.groups,
    (): WireDualGroup[] =>
      trading()
        .shelf.pairs()
        .flatMap(({ base, quote }, index) => [
          {
            title: `Sell ${base.code} high`,
            description: `Put in ${base.code}. If its price is high enough on the last day, it is sold.`,
            ...{ base: base.code, quote: quote.code, currency: quote.code, dual_type: DualCoinType.base },
            sort: 2 * index + 1,
          },
          {
            title: `Buy ${base.code} low`,
            description: `Put in ${quote.code}. If the price is low enough on the last day, it buys ${base.code}.`,
            ...{ base: base.code, quote: quote.code, currency: quote.code, dual_type: DualCoinType.currency },
            sort: 2 * index + 2,
          },
        ])
        .reverse(),
    tokens,
  );

  const takeProfitGroups = ({ account }: Call): { groups: WireTakeProfitGroup[] } => {
    checkOpen();
    const products = trading()
      .shelf.products()
      .filter(
        (product) =>
          isBaseSide(product) && product.currency === product.market.quote.code && !trading().shelf.isRisky(product),
      );
    const groups = trading()
      .shelf.pairs()
      .map(({ base, quote }) => {
        // At most two products for a base coin, in the order of the shelf; with none, `smart_list`
        // is empty.
        const ready = products.filter(({ market }) => market.base.code === base.code).slice(0, 2);
        // The first base-side plan for the coin, or undefined, in which case `list` is undefined
        // too. The same plan is sent twice below: once as the choice of an own price, under an id
        // made from the coin, and once under its own id.
        const [plan] = preProducts(trading().shelf).filter(
          (each) => each.base === base.code && each.dual_type === DualCoinType.base,
        );
        return {
          base: base.code,
          smart_list: ready.map((product) => productRecord(account, product, DualInvestTag.takeProfit)),
          list: plan && [
            {
              ...plan,
              quote: quote.code,
              product_id: `${base.code}-own`,
              title: `Your own price for ${base.code}`,
              description: 'Choose the day and the price',
              optional: true,
            },
            { ...plan, quote: quote.code, optional: false },
          ],
        };
      });
    return { groups };
  };
  routes.get(service + DUAL_PATHS.takeProfit, takeProfitGroups, tokens);
  const newer = `${HOST_PATHS.FMHost[0]}/v2`;
  routes.get(newer + DUAL_PATHS.takeProfit, (call) => ({ ...takeProfitGroups(call), show_return: true }), tokens);

  routes.post(
    service + DUAL_PATHS.invest,
    ({ account, body }) => {
      checkOpen();
      if (account.kycLevel !== VERIFIED) throw new Refusal(DUAL_REFUSALS.unverified, 'Verify your identity first');
      const { shelf, dual: investments } = trading();
      const product = shelf.find(textField(body, 'product_id'));
      if (!product || !shelf.isOffered(product)) {
        throw new Refusal(DUAL_REFUSALS.ended, 'This product has ended');
      }
      const terms = shelf.terms(product);
      // Read before `investments.open`, as the new investment itself would end the claim to the
      // bonus.
      const extra = extraOf(account, product);
      // The app sends back the terms it showed. They must equal the present ones, so nobody
      // invests at a rate that has changed since.
      if (
        !decimal(body, 'base_profit').eq(terms.base_profit) ||
        !decimal(body, 'profit_cos_ratio').eq(terms.profit_cos_ratio)
      ) {
        throw new Refusal(DUAL_REFUSALS.termsMoved, 'The terms have changed');
      }
      const isBase = isBaseSide(product);
      const tag = wholeNumber(body, 'invest_tag', 1);
      // The tag picks the field the amount is read from, while the side of the product picks the
      // limits and decimals it must meet.
      const amount = decimal(body, amountField(tag));
      const { base_min, base_max, currency_min, currency_max } = productRecord(account, product);
      const decimals = isBase ? BASE_DECIMALS : CURRENCY_DECIMALS;
      if (amount.lt(isBase ? base_min : currency_min) || amount.gt(isBase ? base_max : currency_max)) {
        throw new UnfitField('the amount', 'within the limits of the product');
      }
      if (amount.dp() > decimals) throw new UnfitField('the amount', `of ${decimals} decimals`);
      // `left` counts in base coin, so an amount of currency is converted at the strike before the
      // two are compared.
      if ((isBase ? amount : amount.div(product.strike)).gt(left(product))) {
        throw new Refusal(DUAL_REFUSALS.quota, 'Not enough is left of this product');
      }
      const rate = SafeDecimal.mul(terms.base_profit, terms.profit_cos_ratio);
      const wanted = { userId: account.userId, product, amount, terms, tag };
      if (body.activity_id === undefined) {
        const raised = rate.mul(extra?.extra_profit_mul ?? 1);
        return recordOf(investments.open({ ...wanted, rate: raised, extra }));
      }
      // A request with an `activity_id` spends the trial fund. It has passed the checks on limits,
      // decimals and quota above, like any other.
      const { disable_code, activity_id, invest_amount, quote } = trialOf(trading(), account);
      if (disable_code) throw new Refusal(disable_code, 'The trial fund is not for you');
      // The trial takes its exact amount, in its own currency, on the currency side, and at a rate
      // no higher than `TRIAL_RATE`.
      if (
        body.activity_id !== activity_id ||
        isBase ||
        product.currency !== quote ||
        !amount.eq(invest_amount) ||
        rate.gt(TRIAL_RATE)
      ) {
        throw new UnfitField('activity_id', 'one that fits the product and the amount');
      }
      // Takes the place of the first-time bonus: a trial runs at the plain rate even if `extra`
      // was found.
      const trial = { activity_type: DCMActivityType.user_adv, activity_id };
      return recordOf(investments.open({ ...wanted, rate, activityId: activity_id, extra: trial }));
    },
    tokens,
  );

  // Each name serves as both the key of the path and the method called on `trading().dual`.
  for (const name of ['revoke', 'collect'] as const) {
    routes.post(
      service + DUAL_PATHS[name],
      (call) => {
        const investment = investmentOf(trading(), call);
        // Profits of trials go through the `endActivity` route, which accepts nothing but trials.
        if (isTrial(investment) && name === 'collect') throw new Refusal(-1, 'The profit of a trial is claimed');
        // An empty id tells the caller that nothing was done.
        return trading().dual[name](investment) ? investment.id : '';
      },
      tokens,
    );
  }
};
