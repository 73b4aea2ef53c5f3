// What the forms for withdrawing coins and dollars share. It has a folder of its own, since other pages that confirm
// things don't need the texts for withdrawals.
export { useWithdrawRestriction } from './restriction';
export { useWithdrawSession } from './useWithdrawSession';
