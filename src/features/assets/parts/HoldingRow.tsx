/*
 * Turns a holding into an `AssetRow`, with separate rules for bots and for plain coins. A bot
 * shows its type and only a dollar figure, while a coin also shows its amount. The row is
 * memoized, so `ways` and `kindOf` should keep their identity between renders.
 */
import { memo } from 'react';
import type { Holding } from '@/lib/balances/holdings';
import { amountText } from '@/lib/common/figures';
import { isLeveragedToken, parseBaseDisplay } from '@/lib/trade/symbolNames';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { dollarAmount } from '@/ui/numbers/dollarAmount';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import type { BotKindText } from '../hooks/useBotKinds';
import { placeKindOf, type Ways } from '../places';
import { assetsIds } from '../testIds';
import { AssetRow } from './AssetRow';
import { BotIcon, ICON_SIZE } from './CircleIcon';

/** Name by which the user knows a bot: its own name, its coins, or its pair. */
function botNameOf({ name, bases, quote }: NonNullable<Holding['bot']>): string {
  const coins = bases.map(parseBaseDisplay);
  // Without a name of its own, a bot on BTC and ETH becomes "BTC/ETH", and one on BTC alone with
  // quote USDT becomes "BTC/USDT".
  return name || (coins.length > 1 ? coins.join('/') : [...coins, quote].join('/'));
}

interface Props {
  place: string;
  holding: Holding;
  isShown: boolean;
  ways: Ways;
  kindOf: BotKindText;
}

/** Row for one coin, bot or product in a place that holds the user's money. */
export const HoldingRow = memo(function HoldingRow({ place, holding, isShown, ways, kindOf }: Props) {
  const { id, coin, amount, usd, bot } = holding;
  // May be absent for a place. The row then gets no `onPress` and shows no arrow.
  const kind = placeKindOf(place);
  // Hides figures only; names stay readable.
  const shown = (text: string) => (isShown ? text : HIDDEN_AMOUNT);
  return (
    <AssetRow
      testID={assetsIds.holding(place, id)}
      icon={
        bot ? (
          <BotIcon type={bot.type} coin={bot.bases[0]} />
        ) : (
          <IconCoinMarket target={coin} isLeverage={isLeveragedToken(coin)} size={ICON_SIZE} />
        )
      }
      name={bot ? botNameOf(bot) : parseBaseDisplay(coin)}
      text={bot && kindOf(bot)}
      figure={shown(dollarAmount(usd))}
      subFigure={bot ? undefined : shown(amountText(amount, coin, { unit: false }))}
      onPress={kind && (() => kind.open(holding, ways))}
    />
  );
});
