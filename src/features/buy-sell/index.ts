export { type BuySellParams, BuySellScreenName, EBuySellView, openBuySell } from './routes';
