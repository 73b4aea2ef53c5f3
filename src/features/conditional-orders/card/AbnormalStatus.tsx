/*
 * Covers an order's card with a warning once its start or its end has taken more than a minute.
 * The phase is kept in state and moves on when the inner status changes, and a check each second
 * compares it with the server's time.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useEverySecond } from '@/core/useSecondsLeft';
import { now } from '@/lib/common/serverTime';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { CardOverlay } from '@/ui/loading/CardOverlay';
import { isOverdue, NO_PHASE, nextPhase } from './phase';

/** Overlay on the card of an order that takes too long to begin or to end. */
export function SLProAbnormalStatusView({ innerStatus }: { innerStatus: OrderInnerStatus | undefined }) {
  const $st = useStr();
  const [seen, setSeen] = useState(() => ({ innerStatus, phase: nextPhase(NO_PHASE, innerStatus, now()) }));
  // Setting state while rendering makes React render again at once; the comparison keeps that from
  // looping.
  if (seen.innerStatus !== innerStatus) setSeen({ innerStatus, phase: nextPhase(seen.phase, innerStatus, now()) });
  const isActive = seen.phase.preparing !== undefined || seen.phase.closing !== undefined;
  const isLate = useEverySecond(() => Number(isOverdue(seen.phase, now())), isActive);
  if (!isLate) return null;
  // An undefined status leaves the phase as it was, so the overlay can show with no status at
  // hand.
  const status = (innerStatus ?? OrderInnerStatus.prepare).toUpperCase();
  return <CardOverlay title={$st('sl_pro_order_abnormal')} text={$st('sl_pro_order_abnormal_status', { status })} />;
}
