import { useEffect, useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { ReportManager } from '@/core/reports/ReportManager';
import { ComingSoon } from '@/ui/ComingSoon';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import type { BotFormOptions } from '../BotKind';
import { botFormOf } from '../kinds';
import { BotUnAvailablePage } from './BotUnAvailablePage';
import { TradeOrderEvent } from './botEvents';
import { CopyPlaceAnchor } from './CopyPlaceAnchor';
import { FormGuides } from './FormGuides';
import { FormOfPair } from './FormOfPair';
import { formKeyOf, pairToFollow } from './followed';

/**
 * One shared object, so that the options prop keeps its identity between renders.
 */
const NO_OPTIONS: BotFormOptions = {};

/** Page on which a new bot is set up and started. */
export default function CreateBotDetailsPage() {
  const $st = useStr();
  const { botType = '', botParams, pair, params } = useRouteParams<'CreateBotDetails'>();
  const followOrder = params?.type === TradeOrderEvent.createOrder ? params.value : undefined;
  const order = followOrder?.order;
  // An order to copy outranks botType, so the form fits the followed bot even if the route names
  // another type.
  const page = order ? formKeyOf(order) : botType;
  const followedPair = useMemo(() => order && pairToFollow(order), [order]);
  const form = botFormOf(page);
  useEffect(() => {
    void ReportManager.report('create_bot_detail', { value1: page });
  }, [page]);
  if (params?.type === TradeOrderEvent.closeOrder) return <CopyPlaceAnchor value={params.value} />;
  if (!form && order) {
    // The order to copy can be of a type that nobody can start anymore.
    return (
      <FormPage header={<NavigationHeader title={$st('create_new_bot')} />}>
        <BotUnAvailablePage desc={$st('create_bot_type_missing')} />
      </FormPage>
    );
  }
  // Reached only without an order to copy, when botType has no form.
  if (!form) return <ComingSoon />;
  // The key joins page and order id, so a change of either mounts the form anew. A pair named by
  // the route wins over that of the followed order, and the moon options win over gridV3.
  return (
    <FormPage header={<NavigationHeader title={$st(form.title)} rightComponent={<FormGuides form={form} />} />}>
      <FormOfPair
        key={`${page} ${order?.id}`}
        {...{ page, form, followOrder }}
        options={botParams?.moon ?? botParams?.gridV3 ?? NO_OPTIONS}
        pair={pair ?? followedPair}
      />
    </FormPage>
  );
}
