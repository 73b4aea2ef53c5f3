import type { ReactNode } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { type QuotaDirection, useOpenChannels, wayIsOpen } from '@/core/wallet/dollarChannels';
import type { DollarChannel } from '@/lib/trade/wireDollars';
import { ListNotice } from '@/ui/lists/ListNotice';
import { bankPaymentIds } from './testIds';

interface Props {
  /** Channels that can carry the payment. One that is open is enough. */
  channels: readonly DollarChannel[];
  direction?: QuotaDirection;
  children: ReactNode;
}

/**
 * Shows a form for dollars, or a notice when all its channels are closed. Screens that use it have to load the texts of
 * "bankPayment".
 */
export function OpenWay({ channels, direction = 'deposit', children }: Props) {
  const $st = useStr();
  const { data: states } = useOpenChannels();
  // Until the state of the channels is known, the user may try.
  if (!states || wayIsOpen(channels, states, direction)) return children;
  return (
    <ListNotice
      text={$st('dollar_way_closed')}
      testID={bankPaymentIds.closed}
      style={{ paddingHorizontal: 24, paddingTop: 80 }}
    />
  );
}
