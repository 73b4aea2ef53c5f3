/** base ^ exponent mod modulus, with the runtime's own big numbers: they are far faster than those written in script. */
export function modularPower(base: bigint, exponent: bigint, modulus: bigint): bigint {
  const [zero, one, two] = [BigInt(0), BigInt(1), BigInt(2)];
  let result = one;
  let square = ((base % modulus) + modulus) % modulus;
  for (let left = exponent; left > zero; left /= two) {
    if (left % two === one) result = (result * square) % modulus;
    square = (square * square) % modulus;
  }
  return result;
}
