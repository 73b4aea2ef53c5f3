import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { FollowOrder } from '@/features/trading';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { ComingSoon } from '@/ui/ComingSoon';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { Text } from '@/ui/text/Text';
import type { BotForm, BotFormOptions } from '../BotKind';
import { botFormOf } from '../kinds';
import { BotUnAvailablePage } from './BotUnAvailablePage';
import { TradeOrderEvent } from './botEvents';
import { CopyPlaceAnchor } from './CopyPlaceAnchor';
import { FormGuides } from './FormGuides';
import { formKeyOf, pairToFollow, useFollowed } from './followed';
import { PairChoice } from './PairChoice';
import PlaceContainer from './PlaceContainer';
import { usePairOfForm } from './usePairOfForm';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    heading: { marginTop: 12, marginBottom: 12, fontSize: 16, fontWeight: '700', color: theme.accent },
    second: { marginTop: 28 },
  });

const NO_OPTIONS: BotFormOptions = {};

interface FormProps {
  page: string;
  form: BotForm;
  options: BotFormOptions;
  pair?: PairName;
  followOrder?: FollowOrder;
}

function FormOfPair({ page, form, options, pair, followOrder }: FormProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const symbol = usePairOfForm(pair);
  const followed = useFollowed(followOrder, pair, symbol);
  if (symbol === 'missing') return <BotUnAvailablePage desc={$st('create_bot_pair_missing')} />;
  if (symbol === 'loading') return <MarketsPending height={240} />;
  return (
    <>
      {form.pair && (
        <>
          <Text role="heading" style={styles.heading}>
            {$st('create_bot_choose_coin')}
          </Text>
          <PairChoice symbol={symbol} quotes={form.pair.quotes} />
        </>
      )}
      <Text role="heading" style={[styles.heading, form.pair && styles.second]}>
        {$st('create_bot_configure')}
      </Text>
      <PlaceContainer
        key={form.outlivesPair ? page : symbol.symbol}
        {...{ page, form, symbol, options }}
        followOrder={followed}
      />
    </>
  );
}

/** Where a new bot is set up and started. */
export default function CreateBotDetailsPage() {
  const $st = useStr();
  const { botType = '', botParams = NO_OPTIONS, pair, params } = useRouteParams<'CreateBotDetails'>();
  const followOrder = params?.type === TradeOrderEvent.createOrder ? params.value : undefined;
  const order = followOrder?.order;
  const page = order ? formKeyOf(order) : botType;
  const followedPair = useMemo(() => order && pairToFollow(order), [order]);
  const form = botFormOf(page);
  useEffect(() => {
    void ReportManager.report('create_bot_detail', { value1: page });
  }, [page]);
  if (params?.type === TradeOrderEvent.closeOrder) return <CopyPlaceAnchor value={params.value} />;
  if (!form && order) {
    // People have bots that nobody can start anymore.
    return (
      <FormPage header={<NavigationHeader title={$st('create_new_bot')} />}>
        <BotUnAvailablePage desc={$st('create_bot_type_missing')} />
      </FormPage>
    );
  }
  if (!form) return <ComingSoon />;
  return (
    <FormPage
      header={<NavigationHeader title={$st(form.title)} rightComponent={<FormGuides page={page} form={form} />} />}
    >
      <FormOfPair key={order?.id} {...{ page, form, followOrder }} options={botParams} pair={pair ?? followedPair} />
    </FormPage>
  );
}
