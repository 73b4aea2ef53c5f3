// What the forms for coins and for dollars share. It stands alone, since other pages confirm things without these texts.
export { useWithdrawRestriction } from './restriction';
export { useWithdrawSession } from './useWithdrawSession';
