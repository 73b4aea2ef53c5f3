import { getRandomValues } from 'expo-crypto';

// Phones have no `crypto`; keys, ids and sign-in proofs are made with it.
const runtime = globalThis as { crypto?: Partial<Crypto> };
runtime.crypto ??= {};
runtime.crypto.getRandomValues ??= getRandomValues as Crypto['getRandomValues'];
