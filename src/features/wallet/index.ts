export { useCoinSheet } from './hooks/useCoinSheet';
export { AssetHistoryView } from './parts/AssetHistoryView';
