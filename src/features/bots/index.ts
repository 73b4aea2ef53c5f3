export type {
  BotBodyProps,
  BotCreateFormProps,
  BotDetailProps,
  BotFact,
  BotForm,
  BotKind,
  BotLine,
  BotLineOfForm,
  BotPicture,
  BotView,
  BotWork,
  Desk,
  ExistingBots,
  Operation,
} from './BotKind';
export {
  annualizedHandle,
  durationText,
  isFirstDay,
  isWaiting,
  useLastingText,
  workedFor,
  workingTime,
} from './botTimes';
export { botTitle } from './botTitle';
export { BadgeTitle } from './card/BadgeTitle';
export { BotCard } from './card/BotCard';
export { BotHistoryChart } from './card/BotHistoryChart';
export { CardFacts, CardFrame } from './card/CardFrame';
export { type CopyBotOrderInfoTab, CopyBotOrderInfoType, CopyBotOrderInfoView } from './card/CopyBotOrderInfoView';
export { GridProfitInfo, YearlyReturn } from './card/GridProfitInfo';
export { InvestedAndProfit, useBotFigures } from './card/InvestedAndProfit';
export { LiquidationTip } from './card/LiquidationTip';
export { OrderCardHeadInfo } from './card/OrderCardHeadInfo';
export { OrderCardItem, OrderCardPriceItem } from './card/OrderCardItem';
export { RenderBorderContainer } from './card/RenderBorderContainer';
export { useIsVisible } from './card/visibleItems';
export { conditionText, typedConditionText } from './conditionText';
export { AdvancedSettingRow } from './create/AdvancedSettingRow';
export { AmountField, type AmountFieldProps } from './create/AmountField';
export { BotUnAvailablePage } from './create/BotUnAvailablePage';
export { TradeOrderEvent } from './create/botEvents';
export { type BotQuestion, confirmBot } from './create/confirmBot';
export { useFormChoice } from './create/formChoice';
export { PeriodOptionList } from './create/PeriodOptionList';
export { SettingJumpItem } from './create/SettingJumpItem';
export { GetMoreCoins, shortfallOf } from './create/Shortfall';
export { sendNewBot } from './create/sendNewBot';
export { TradeButton } from './create/TradeButton';
export { TradingSubCard } from './create/TradingSubCard';
export { firstAmount, useEarlierAmount } from './create/useEarlierAmount';
export { BotSettingRow } from './detail/BotSettingRow';
export { BotStateView } from './detail/BotStateView';
export { type BotTab, BotTabs, botTabOf } from './detail/BotTabs';
export { useCanChange, useFromCopyTrade } from './detail/fromCopyTrade';
export { OrderDetailTransactionList } from './detail/OrderDetailTransactionList';
export { ParameterRow } from './detail/ParameterRow';
export { ToBeSoldCard, TradeCard } from './detail/TradeCard';
export { FactsCard, RecordLink, TotalProfit, TradeCounts, TradesTitle } from './detail/TradesHeader';
export { tradesPerDay } from './detail/tradesPerDay';
export { UnfoldingRow } from './detail/UnfoldingRow';
export { distantPrice } from './distantPrice';
export { ListedBotsProvider, useListedBots } from './hooks/listedBots';
export { useBotActions } from './hooks/useBotActions';
export { loadBotView, useBotView } from './hooks/useBotView';
export { useDesk } from './hooks/useDesk';
export { useGridOrderLayoutInfo } from './hooks/useGridOrderLayoutInfo';
export { type ProfitTexts, titleWithTaken, useProfitWriter } from './hooks/useProfitTexts';
export { botFormOf, existingBotsOf, nameOfBot } from './kinds';
export { BotFormHost } from './lazyScreens';
export { createBot, openBot } from './openBot';
export {
  aboutOperation,
  addOperation,
  noteOperation,
  originOperation,
  reduceOperation,
  stopOperation,
  usualOperations,
} from './operations/commonOperations';
export { openMoreSheet } from './operations/openMoreSheet';
export { makeChange, sendChange, tellFailure } from './operations/sendChange';
export { BotHistoryList } from './parts/BotHistoryList';
export { BotTradeButton } from './parts/BotTradeButton';
export { BotViewLoading } from './parts/BotViewLoading';
export { RecordCard } from './records/RecordCard';
export { TransferItem } from './records/TransferItem';
export { useTransferRecords } from './records/useTransferRecords';
export { openProfitRelease } from './release/openProfitRelease';
export { drawnProfit, profitFigures, sharedAtEnd } from './release/profitFigures';
export { profitTransfer, releaseProfits } from './release/releaseProfits';
export { ActiveTabIndex } from './routes';
export { profitResults, totalResults, yearlyFacts } from './share/profitResults';
export { canBeStarted } from './share/useShareLink';
export { CloseChoices } from './stop/CloseChoices';
export { CloseCoinsSheet } from './stop/CloseCoinsSheet';
export { cancelSingleOrder } from './stop/cancelSingleOrder';
export { bullishChoice } from './stop/closeChoice';
export { coinsAfterDebt } from './stop/coinsAfterDebt';
export { conditionCancel, gridOrderCancel } from './stop/gridOrderCancel';
export { coinsAfterShare, leaderPart, shareNote } from './stop/leaderPart';
export { showCancelAlertDialog } from './stop/showCancelAlertDialog';
export { stoppingWork } from './stop/stoppingWork';
export { AddPositionSheet } from './transfers/AddPositionSheet';
export { useAmountEntry } from './transfers/AmountEntry';
export { MarginForms } from './transfers/MarginForms';
export { moveInvestment } from './transfers/moveInvestment';
export { moveOnce } from './transfers/moveMoney';
export { PositionSheet } from './transfers/PositionSheet';
export { ReducePositionSheet } from './transfers/ReducePositionSheet';
