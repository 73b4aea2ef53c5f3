/*
 * Shows the form that fits a ranked bot's order, taken from the route, so that users can start
 * their own. Form key, pair and follow data all derive from that order, and a message takes the
 * form's place when none is found.
 */
import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import type { BotFormOptions } from '../BotKind';
import { botFormOf } from '../kinds';
import { BotUnAvailablePage } from './BotUnAvailablePage';
import { FormOfPair } from './FormOfPair';
import { formKeyOf, pairToFollow } from './followed';

const NO_OPTIONS: BotFormOptions = {};

/** Page on which users start a bot of their own that trades as a ranked one does. */
export default function CreateCopyRankBotPage() {
  const $st = useStr();
  const { order, name = '' } = useRouteParams<'CreateCopyRankBot'>();
  // formKeyOf needs an order, so a route without one falls back to the empty key.
  const page = order ? formKeyOf(order) : '';
  const form = botFormOf(page);
  const pair = useMemo(() => order && pairToFollow(order), [order]);
  // Memoised so that FormOfPair receives the same object until the order changes.
  const followOrder = useMemo(() => ({ order, copyType: OrderFollowType.home_rank, copyFrom: order?.id }), [order]);
  // If the kind has a CopyForm, it replaces Form in a spread copy, which leaves the registered
  // form unchanged for other pages.
  return (
    <FormPage header={<NavigationHeader title={$st('copy_rank_bot_title', { name })} />}>
      {form ? (
        <FormOfPair
          {...{ page, pair, followOrder }}
          form={{ ...form, Form: form.CopyForm ?? form.Form }}
          options={NO_OPTIONS}
        />
      ) : (
        <BotUnAvailablePage desc={$st('create_bot_type_missing')} />
      )}
    </FormPage>
  );
}
