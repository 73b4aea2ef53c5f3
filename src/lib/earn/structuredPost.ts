/*
 * Turns a dual investment into the attachment of a post, and such an attachment back into a
 * product and a query that finds it. The coins travel in the pair and the other terms as JSON in
 * extra_params, so the writer and the reader must agree on both. What is read is checked field by
 * field, and unreadable terms give undefined instead of an error.
 */
import { number, oneOf, recordOf, text } from '@/lib/common/readers';
import { now } from '@/lib/common/serverTime';
import { AttachedType, type PostOrderParams } from '@/lib/trade/wireExperts';
import type { ProductQuery } from './dualCalls';
import { DualCoinType, DualInvestTag, type WireDualOrder } from './wireDual';

type Shown = Pick<
  WireDualOrder,
  'client_dual_id' | 'base' | 'quote' | 'currency' | 'expire_time' | 'strike' | 'invest_tag' | 'dual_type'
>;

/** An investment as an attachment of a post: its terms, but not its amount. */
export function getContentPostStructuredOrderParams(order: Shown): PostOrderParams {
  // The pair carries the currency in its quote field, so the order's own quote has to travel among
  // the terms as dual_quote.
  const { client_dual_id, base, quote: dual_quote, currency, expire_time, strike, invest_tag, dual_type } = order;
  return {
    order_type: AttachedType.structured,
    order_id: client_dual_id,
    pairs: [{ base, quote: currency }],
    extra_params: JSON.stringify({ expire_time, strike, invest_tag, dual_type, dual_quote }),
  };
}

/**
 * The names after the shape are the required fields. invest_tag isn't among them, and the reader
 * below falls back on dualCoin for a post without it.
 */
const readTerms = recordOf(
  {
    expire_time: number,
    strike: text,
    invest_tag: number,
    dual_type: oneOf(Object.values(DualCoinType)),
    dual_quote: text,
  },
  'expire_time',
  'strike',
  'dual_type',
  'dual_quote',
);

export interface PostedStructured {
  product: Pick<WireDualOrder, 'base' | 'currency' | 'dual_type' | 'strike' | 'expire_time'>;
  /** Query that finds the product, as long as it is offered. */
  query: ProductQuery;
  invest_tag: DualInvestTag;
  hasEnded: boolean;
}

/** Reads an investment from another user's post; undefined when its terms can't be read. */
export function readPostedStructured({ pairs, extra_params }: PostOrderParams): PostedStructured | undefined {
  const [pair] = pairs;
  if (!pair || !extra_params) return undefined;
  let written: unknown;
  try {
    written = JSON.parse(extra_params);
  } catch {
    return undefined;
  }
  // Valid JSON can still be null, a number or a list, so the parsed value stays unknown until it
  // is read here.
  const terms = readTerms(written);
  if (!terms) return undefined;
  const { expire_time, strike, dual_type, dual_quote, invest_tag = DualInvestTag.dualCoin } = terms;
  // The query starts 1 before the expiry with a timespan of 2, and both strike limits are equal.
  // An expiry of 4000000000000 thus gives a start_time of 3999999999999.
  return {
    product: { base: pair.base, currency: pair.quote, dual_type, strike, expire_time },
    invest_tag,
    hasEnded: expire_time <= now(),
    query: {
      base: pair.base,
      quote: dual_quote,
      currency: pair.quote,
      dual_type,
      start_time: expire_time - 1,
      timespan: 2,
      min_strike: strike,
      max_strike: strike,
    },
  };
}
