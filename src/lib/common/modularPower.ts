/**
 * base ^ exponent mod modulus, with the runtime's own big numbers: they are far faster than those written in script. The
 * engine of phones divides them slowly, so the remainders come of products with the inverse of the modulus.
 */
export function modularPower(base: bigint, exponent: bigint, modulus: bigint): bigint {
  const size = BigInt(modulus.toString(16).length * 4);
  const inverse = (BigInt(1) << (size + size)) / modulus;
  /** Of a product of two remainders. The quotient is by a few too small at most. */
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
