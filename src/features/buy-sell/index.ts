export { ResumedPayments } from './ResumedPayments';
export { type BuySellParams, BuySellScreenName, EBuySellView, openBuySell, openPlacedOrders } from './routes';
