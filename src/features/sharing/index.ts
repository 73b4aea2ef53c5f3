export { SharePage } from './lazyScreens';
export {
  getShareBackgroundType,
  isLoss,
  type ShareBackgroundImageType,
  type ShareData,
  type ShareInfoItem,
  type ShareProfitItem,
} from './ShareData';
