import { BigInteger } from 'jsbn';
import { modularPower } from '../common/modularPower';

const toBigInt = (number: BigInteger): bigint => {
  const digits = number.toString(16);
  return digits.startsWith('-') ? -BigInt(`0x${digits.slice(1)}`) : BigInt(`0x${digits}`);
};

// The proof of a password needs four powers of large numbers. Computed in JavaScript they freeze a phone for seconds;
// with the runtime's own big integers they take no noticeable time.
BigInteger.prototype.modPow = function modPow(this: BigInteger, exponent: BigInteger, modulus: BigInteger): BigInteger {
  return new BigInteger(modularPower(toBigInt(this), toBigInt(exponent), toBigInt(modulus)).toString(16), 16);
};
