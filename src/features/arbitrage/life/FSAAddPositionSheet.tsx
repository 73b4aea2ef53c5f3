/*
 * Adds money to a running arbitrage bot through one of two sheets, which `openAddSheet` picks by
 * the bot's margin type. Both wrap `AddPositionSheet`, tell it the coin and the least amount, and
 * hand the entered amount to `moveArbitrage` with the direction `in`. The USDT-margined sheet adds
 * a quota and a price gap limit. The coin-margined one lets the user pay with another coin, which
 * leads through a picker page to a new sheet.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { usePageFocused } from '@/core/PageFocusManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { AddPositionSheet, type Desk, SettingJumpItem } from '@/features/bots';
import { CM_Per_Contract_Price } from '@/lib/bot-trading/arbitrage/coinMargined';
import { addingLimit } from '@/lib/bot-trading/arbitrage/gapLimit';
import { useByLegPrices } from '@/lib/bot-trading/arbitrage/legPrices';
import { queryMinInvest } from '@/lib/bot-trading/arbitrage/limits';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import {
  type ArbitrageBot,
  type CoinArbitrage,
  isUsdtMargined,
  limitedBotOf,
  type UsdtArbitrage,
} from '../arbitrageBot';
import { useArbitrageLegs } from '../create/useArbitrageLegs';
import { GapSetting } from '../gap/GapSetting';
import { arbitrageIds } from '../testIds';
import { useQuota } from '../useQuota';
import { moveArbitrage } from './moveArbitrage';

/** Decimals of an amount whose market isn't known. */
const PLACES = 8;

/**
 * Sheet that adds money to a USDT-margined bot: at least enough for an order on both markets, and no more than the
 * coin's quota.
 */
function AddUsdt({ bot, desk }: { bot: UsdtArbitrage; desk: Desk }) {
  const { base, quote } = bot;
  const { leverage } = bot.exchangeFSAOrder;
  // `undefined` means that the user has set no limit. `GapSetting` sets it back to that when it is
  // folded up.
  const [typed, setLimit] = useState<string>();
  // `??` replaces only a missing limit. An emptied field gives `''`, which has to stay, or the
  // limit from the bot's record would reappear while the user is typing.
  const limit = typed ?? addingLimit(limitedBotOf(bot));
  const legs = useArbitrageLegs([bot]) ?? undefined;
  // The least amount depends on the bot's own leverage as well as on the prices of both legs, so
  // both go into the query.
  const least = useByLegPrices(legs, usePageFocused(), (prices) => queryMinInvest(legs, { ...prices, leverage }, 0));
  const { remain, isUsedUp } = useQuota(desk.api, base, quote);
  // An amount may have as many decimals as the finer of the two markets: with 3 for spot and 1 for
  // the contract, `places` is 3.
  return (
    <AddPositionSheet
      coin={quote}
      places={legs ? Math.max(legs.spotSymbol.amount, legs.swapSymbol.amount) : PLACES}
      least={least}
      quota={remain}
      text={isUsedUp ? 'fsa_quota_used_up' : 'fsa_add_position_des'}
      onAdd={(amount) => moveArbitrage(bot, { direction: 'in', amount, coin: quote, limit }, desk)}
    >
      <GapSetting
        bot={bot}
        limit={limit}
        onChange={setLimit}
        localStorageKey={LocalStorageKey.FSA_ADVANCED_SETTING_ADD_POSITION}
      />
    </AddPositionSheet>
  );
}

/** Sheet that adds money to a coin-margined bot, in any of the stable coins. */
function AddDollars({ bot, desk, coin }: { bot: CoinArbitrage; desk: Desk; coin: string }) {
  const $st = useStr();
  // Another coin doesn't change this sheet in place. The sheet is dismissed, the picker opens, and
  // its answer opens a new sheet for the same bot. No amount is passed along.
  const choose = () => {
    desk.sheet.dismissAll();
    navigate('CMFSAInvestChooseCoin', {
      isAction: true,
      selectCoin: coin,
      // The chosen coin takes the place of the default, which is the bot's quote coin.
      onChoose: ({ spotCoin }) => openAddSheet(bot, desk, spotCoin),
    });
  };
  // No `limit` goes to `moveArbitrage`, as this sheet has no gap setting. The least amount follows
  // from the bot's base coin, whichever coin the user pays with.
  return (
    <AddPositionSheet
      coin={coin}
      places={2}
      least={CM_Per_Contract_Price(bot.base).toString()}
      text="cmfsa_add_position_des"
      onAdd={(amount) => moveArbitrage(bot, { direction: 'in', amount, coin }, desk)}
    >
      <SettingJumpItem
        testID={arbitrageIds.investCoin}
        icon="coins"
        title={$st('cm_fsa_choose_invest_coin_title')}
        value={coin}
        onPress={choose}
      />
    </AddPositionSheet>
  );
}

/** Opens the sheet that adds money to a running bot. */
export const openAddSheet = (bot: ArbitrageBot, desk: Desk, coin = bot.quote): void =>
  desk.sheet.present(
    StackBottomSheetType.custom,
    isUsdtMargined(bot) ? <AddUsdt bot={bot} desk={desk} /> : <AddDollars bot={bot} desk={desk} coin={coin} />,
    ['85%'],
    { enableContentPanningGesture: false },
  );
