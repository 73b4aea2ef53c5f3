import { ScrollView, StyleSheet, View } from 'react-native';
import { useShowsBalances } from '@/core/balances/balanceSettings';
import { type CoinsInBots, useStrategyBalance } from '@/core/balances/strategyBalances';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useRunningBots } from '@/core/orders/liveOrderHooks';
import { type StakedOf, useStakedCoins } from '@/core/staking/useStakedCoins';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { botTitle } from '@/features/bots';
import { openStakingProduct, stakingHoldingText } from '@/features/staking';
import { amountText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { isLeveragedToken, parseBaseDisplay } from '@/lib/trade/symbolNames';

import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded } from '@/ui/loading/Loaded';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { Text } from '@/ui/text/Text';
import { type CoinHolder, coinHolders } from '../coinHolders';
import { botKindOf } from '../hooks/useBotKinds';
import { useWays } from '../hooks/useWays';
import { AssetRow } from '../parts/AssetRow';
import { BotIcon, CircleIcon } from '../parts/CircleIcon';
import { HeaderEye } from '../parts/HeaderEye';
import { placeKindOf } from '../places';
import { assetsIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { paddingTop: 8, paddingBottom: 24, gap: 12 },
    card: {
      marginHorizontal: 14,
      paddingHorizontal: 14,
      paddingVertical: 6,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    head: { alignItems: 'center', gap: 6, marginBottom: 4 },
    total: { fontSize: 24, lineHeight: 32, fontWeight: '700', color: theme.accent },
    label: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Names a bot as on its card, or by its coins while the bot isn't known. */
function useBotNames() {
  const $st = useStr();
  const bots = useRunningBots().data;
  return ({ id, type = '', coins }: NonNullable<CoinHolder['bot']>) => {
    const bot = bots?.find((each) => each.id === id) as BotOrder | undefined;
    return {
      type: bot?.orderType ?? type,
      coin: bot?.base,
      name: bot ? botTitle(bot) : coins.map(parseBaseDisplay).join('/'),
      text: $st(botKindOf(bot, type)),
    };
  };
}

interface HoldersProps {
  coin: string;
  coinsInBots: CoinsInBots;
  staked: ReturnType<StakedOf>;
}

function Holders({ coin, coinsInBots, staked }: HoldersProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isShown = useShowsBalances();
  const ways = useWays();
  const botNames = useBotNames();
  const isKnown = staked !== 'unknown';
  const { available, total, holders } = coinHolders(coin, coinsInBots, isKnown ? staked?.data : undefined);
  const written = (amount: string | undefined) => (isShown ? amountText(amount, coin, { unit: false }) : HIDDEN_AMOUNT);
  const rowOf = ({ id, place, amount, product, bot }: CoinHolder) => {
    const kind = placeKindOf(place);
    const common = { testID: assetsIds.holder(id), figure: written(amount) };
    if (!bot) {
      return (
        <AssetRow
          {...common}
          wraps
          key={id}
          icon={<CircleIcon name={kind?.icon ?? 'coins'} />}
          name={kind ? $st(kind.title) : place}
          text={product && stakingHoldingText($st, product)}
          onPress={product ? () => openStakingProduct(product) : kind && (() => kind.open({ id, coin, amount }, ways))}
        />
      );
    }
    const { type, coin: icon, name, text } = botNames(bot);
    return (
      <AssetRow
        {...common}
        key={id}
        icon={<BotIcon type={type} coin={icon} />}
        name={name}
        text={text}
        onPress={() => ways.bot({ id: bot.id, type })}
      />
    );
  };
  return (
    <>
      <View style={styles.head}>
        <IconCoinMarket target={coin} isLeverage={isLeveragedToken(coin)} size={50} />
        <Text style={styles.total} testID={assetsIds.coinTotal}>
          {`${written(isKnown ? total : undefined)} ${parseBaseDisplay(coin)}`}
        </Text>
      </View>
      <View style={styles.card}>
        <AssetRow
          testID={assetsIds.holder('available')}
          icon={<CircleIcon name="wallet" />}
          name={$st('place_available')}
          figure={written(available)}
          onPress={() => ways.coin(coin)}
        />
        {holders.map(rowOf)}
      </View>
      {holders.length === 0 && isKnown && (
        <ListNotice text={$st('no_frozen_balance', { baseDisplay: parseBaseDisplay(coin) })} />
      )}
    </>
  );
}

/** Page that shows where the user's amount of a coin is: what is free, and what each bot, order and product holds. */
export default function CoinHoldersPage() {
  const styles = useStyle(createStyles);
  const { base = '', baseDisplay = base, fullName } = useRouteParams<'StrategyFrozenBalance'>();
  const title = fullName && fullName !== baseDisplay ? `${baseDisplay} (${fullName})` : baseDisplay;
  const coinsInBots = useStrategyBalance();
  const balances = coinsInBots.data?.balance.assetExcludeBot;
  const staked = useStakedCoins(balances?.filter(({ currency }) => currency === base))(baseDisplay);
  return (
    <TitledPage title={title} rightComponent={<HeaderEye />}>
      <ScrollView contentContainerStyle={styles.content}>
        <Loaded of={coinsInBots}>{(data) => <Holders coin={base} coinsInBots={data} staked={staked} />}</Loaded>
      </ScrollView>
    </TitledPage>
  );
}
