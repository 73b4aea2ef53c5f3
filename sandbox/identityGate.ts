import type { Account } from './accounts';
import { Refusal } from './service';

const NOT_VERIFIED = -99_031;

/** Identity document of every user who has passed the second identity level. */
export const DOCUMENT = { docNumber: 'D1234567', docType: 'ID_CARD' };

/** Refuses users whose identity isn't verified: nobody trades before the exchange knows them. */
export function refuseUnverified({ kycLevel }: Account): void {
  if (kycLevel < 2) throw new Refusal(NOT_VERIFIED, 'Please verify your identity before you trade');
}
