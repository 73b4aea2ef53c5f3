import { getRandomValues } from 'expo-crypto';

// Phones have no `crypto`: keys, ids and sign-in proofs need its random numbers.
const runtime = globalThis as { crypto?: Partial<Crypto> };
runtime.crypto ??= {};
runtime.crypto.getRandomValues ??= getRandomValues as Crypto['getRandomValues'];
