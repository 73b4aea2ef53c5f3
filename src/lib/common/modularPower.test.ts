/*
 * Compares `modularPower` with plain big-integer arithmetic for moduli around powers of two, where
 * the number of hexadecimal digits can change.
 */
import { modularPower } from './modularPower';

it('is what the power leaves, also where the modulus stands just above or below a power of two', () => {
  const sizes = [0, 1, 3, 4, 31, 64, 65].map((bits) => 2n ** BigInt(bits));
  const moduli = sizes.flatMap((size) => [size - 1n, size, size + 1n]).filter((modulus) => modulus > 0n);
  for (const modulus of moduli) {
    for (const base of [-5n, 0n, 1n, modulus - 1n, modulus, modulus * 7n + 3n]) {
      for (const exponent of [0n, 1n, 2n, 13n, 64n]) {
        const rest = base ** exponent % modulus;
        // `%` keeps the sign of the dividend: -5n % 3n is -2n, so 1n is expected.
        const expected = rest < 0n ? rest + modulus : rest;
        expect([modulus, base, exponent, modularPower(base, exponent, modulus)]).toEqual([
          modulus,
          base,
          exponent,
          expected,
        ]);
      }
    }
  }
});
