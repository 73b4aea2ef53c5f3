export { type BuySellParams, BuySellScreenName, EBuySellView, openBuySell } from './routes';
export { useResumedPayments } from './useResumedPayments';
