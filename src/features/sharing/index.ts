import './routes';

export { SharePage } from './lazyScreens';
export {
  getShareBackgroundType,
  type ShareBackgroundImageType,
  type ShareData,
  type ShareInfoItem,
  type ShareProfitItem,
} from './ShareData';
