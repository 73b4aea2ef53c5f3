/**
 * Computes base ^ exponent mod modulus with the runtime's own big integers, which are far faster than those written in
 * JavaScript. The engine of phones divides them slowly, so remainders are computed by multiplying with the inverse of
 * the modulus.
 */
export function modularPower(base: bigint, exponent: bigint, modulus: bigint): bigint {
  const size = BigInt(modulus.toString(16).length * 4);
  const inverse = (BigInt(1) << (size + size)) / modulus;
  /** Remainder of a product of two remainders. The estimated quotient is at most a few too small. */
  const remainder = (product: bigint): bigint => {
    let rest = product - (((product >> size) * inverse) >> size) * modulus;
    while (rest >= modulus) rest -= modulus;
    return rest;
  };
  const factor = ((base % modulus) + modulus) % modulus;
  let result = BigInt(1);
  for (const bit of exponent.toString(2)) {
    result = remainder(result * result);
    if (bit === '1') result = remainder(result * factor);
  }
  return result;
}
