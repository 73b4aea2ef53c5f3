import { BigInteger } from 'jsbn';
import { modularPower } from '../common/modularPower';

const toBigInt = (number: BigInteger): bigint => {
  const digits = number.toString(16);
  return digits.startsWith('-') ? -BigInt(`0x${digits.slice(1)}`) : BigInt(`0x${digits}`);
};

// A password proof takes four long powers. In script they freeze a phone for seconds, with the runtime's numbers for none.
BigInteger.prototype.modPow = function modPow(this: BigInteger, exponent: BigInteger, modulus: BigInteger): BigInteger {
  return new BigInteger(modularPower(toBigInt(this), toBigInt(exponent), toBigInt(modulus)).toString(16), 16);
};
