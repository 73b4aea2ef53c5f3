// Shared by the forms for withdrawing coins and dollars. These exports have a folder of their own, since other pages
// confirm things without their texts.
export { useWithdrawRestriction } from './restriction';
export { useWithdrawSession } from './useWithdrawSession';
