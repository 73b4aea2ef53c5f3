import { publishTypeEnum } from '@/lib/trade/wireExperts';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { AppState, type RootState, useAppSelector } from '../store/AppState';

/** Types of the bots that an expert's page shows. */
export const TOLD_BOTS: ReadonlySet<string> = new Set<string>([
  ExchangeOrderType.gridPro,
  ExchangeOrderType.gridV3,
  ExchangeOrderType.gridV4,
  ExchangeOrderType.gridLeverageShort,
  ExchangeOrderType.gridLeverage,
  ExchangeOrderType.gridLoan,
  ExchangeOrderType.gridShort,
  ExchangeOrderType.smartTrade,
  ExchangeOrderType.aip,
  ExchangeOrderType.enhanced_aip,
  ExchangeOrderType.SR,
  ExchangeOrderType.ig,
  ExchangeOrderType.martingale,
]);

/**
 * Whether other users see a bot of this type on the signed-in user's page. Nothing before the list of experts is known.
 */
function isShown(type: string | undefined, { accountInfo, tradeFollow }: RootState): boolean | undefined {
  const { publisherList } = tradeFollow;
  if (publisherList.length === 0) return undefined;
  const own = publisherList.find(({ user_id }) => user_id === accountInfo.userId);
  return own?.publish_type === publishTypeEnum.postAndShowOrder && TOLD_BOTS.has(type ?? '');
}

export const isOwnBotShown = (type: string): boolean | undefined => isShown(type, AppState.getState());
export const useIsOwnBotShown = (type: string | undefined): boolean | undefined =>
  useAppSelector((state) => isShown(type, state));
