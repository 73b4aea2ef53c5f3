/*
 * Takes part of a running bot's position back, with one sheet for each kind of margin.
 * `openReduceSheet` picks the sheet; the sheet works out the largest and smallest amount for
 * `ReducePositionSheet`, and the confirmed amount goes to `moveArbitrage` with direction 'out'.
 * USDT-margined bots count in coins and send a price gap limit along, coin-margined ones count in
 * dollars and send none. Picking another payout coin leads back into `openReduceSheet`, so that
 * coin is a prop of the sheet and not state.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { usePageFocused } from '@/core/PageFocusManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { type Desk, ReducePositionSheet, SettingJumpItem } from '@/features/bots';
import { CM_Per_Contract_Price } from '@/lib/bot-trading/arbitrage/coinMargined';
import { useByLegPrices } from '@/lib/bot-trading/arbitrage/legPrices';
import { queryMinAmount } from '@/lib/bot-trading/arbitrage/limits';
import { heldContracts } from '@/lib/bot-trading/arbitrage/runningArbitrage';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { type ArbitrageBot, type CoinArbitrage, isUsdtMargined, type UsdtArbitrage } from '../arbitrageBot';
import { useArbitrageLegs } from '../create/useArbitrageLegs';
import { GapSetting } from '../gap/GapSetting';
import { useClosingLimit } from '../gap/useClosingLimit';
import { arbitrageIds } from '../testIds';
import { moveArbitrage } from './moveArbitrage';

/** Sheet that sells some of a USDT-margined bot's coins. The rest must still be enough for an order. */
function ReduceCoins({ bot, desk }: { bot: UsdtArbitrage; desk: Desk }) {
  const { base: coin } = bot;
  const suggested = useClosingLimit(bot);
  // Stays undefined until the user edits the limit, so a suggestion that arrives late still shows.
  // With `??`, an emptied field counts as typed and doesn't fall back to the suggestion.
  const [typed, setLimit] = useState<string>();
  const limit = typed ?? suggested;
  const legs = useArbitrageLegs([bot]) ?? undefined;
  const least = useByLegPrices(legs, usePageFocused(), ({ spotPrice }) => queryMinAmount(legs, spotPrice));
  // What remains must still reach `least`: with 0.5 coins held and a minimum of 0.1, 0.4 can go. A
  // bot that holds less than the minimum gets 0. The figure is handed to the sheet only once
  // `least` is known.
  const most = SafeDecimal.max(0, new SafeDecimal(bot.exchangeFSAOrder.spotPosition).sub(least));
  return (
    <ReducePositionSheet
      coin={coin}
      places={legs ? Math.min(legs.spotSymbol.amount, legs.swapSymbol.amount) : 0}
      most={least ? most.toString() : undefined}
      least={least}
      text="fsa_reduce_position_des"
      onReduce={(amount) => moveArbitrage(bot, { direction: 'out', amount, coin, limit }, desk)}
    >
      <GapSetting
        isClosing
        bot={bot}
        limit={limit}
        onChange={setLimit}
        localStorageKey={LocalStorageKey.FSA_ADVANCED_SETTING_REDUCE_POSITION}
      />
    </ReducePositionSheet>
  );
}

/**
 * Sheet that takes money out of a coin-margined bot. The bot gives up whole contracts, and pays out in one of the
 * stable coins.
 */
function ReduceContracts({ bot, desk, coin }: { bot: CoinArbitrage; desk: Desk; coin: string }) {
  const $st = useStr();
  const contract = CM_Per_Contract_Price(bot.base);
  // One contract has to stay: with 1000 dollars held in contracts of 100, 900 can go. A bot with a
  // single contract gets 0.
  const most = SafeDecimal.max(0, heldContracts(bot.exchangeCMFSAOrder, bot.base).sub(contract));
  // Closes the sheet before the coin page opens. Only a choice brings it back, as a new sheet for
  // the chosen coin.
  const choose = () => {
    desk.sheet.dismissAll();
    navigate('CMFSAReduceChooseCoin', {
      selectCoin: coin,
      onChoose: ({ spotCoin }) => openReduceSheet(bot, desk, spotCoin),
    });
  };
  return (
    <ReducePositionSheet
      coin={coin}
      places={0}
      most={most.toString()}
      least={contract.toString()}
      step={contract.toString()}
      text="cmfsa_reduce_position_des"
      onReduce={(amount) => moveArbitrage(bot, { direction: 'out', amount, coin }, desk)}
    >
      <SettingJumpItem
        testID={arbitrageIds.investCoin}
        icon="coins"
        title={$st('cmfsa_pays_out_in')}
        value={coin}
        onPress={choose}
      />
    </ReducePositionSheet>
  );
}

/** Opens the sheet that takes money out of a running bot. */
export const openReduceSheet = (bot: ArbitrageBot, desk: Desk, coin = bot.quote): void =>
  desk.sheet.present(
    StackBottomSheetType.custom,
    isUsdtMargined(bot) ? <ReduceCoins bot={bot} desk={desk} /> : <ReduceContracts bot={bot} desk={desk} coin={coin} />,
    ['85%'],
    { enableContentPanningGesture: false },
  );
