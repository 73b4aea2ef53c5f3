/*
 * Sends confirmation links by email or SMS and polls until one is confirmed or the latest has
 * expired. A successful send starts the wait before the next one and passes the link, with the
 * code_id from the answer, to its own watcher. Sends and watchers share one subscription, so a
 * confirmation or an unmount stops them all together.
 */
import { useEffect, useRef, useState } from 'react';
import { Subscription } from 'rxjs';
import { parseErrorTips } from '@/core/account/accountErrors';
import { useIPLocale } from '@/core/config/ipLocale';
import { AppConstants } from '@/core/constants/AppConstants';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { RouteParams } from '@/core/navigation/routes';
import { useSecondsLeft } from '@/core/useSecondsLeft';
import { AccountService } from '@/lib/account/AccountService';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { now } from '@/lib/common/serverTime';
import { toast } from '@/ui/overlays/toast';
import { type SentLink, whenLinkConfirmed } from './whenLinkConfirmed';

/**
 * Shorter than a link's life of five minutes, so several links can be open at once.
 */
const RESEND_WAIT = 60_000;
const SENT = { email: 'withdraw_safe_send_email_success', sms: 'withdraw_safe_send_phone_success' } as const;

interface Ends {
  onConfirmed: () => void;
  /** Called when the last link has expired. */
  onExpired: () => void;
}

/** Sends links that confirm a transaction, and watches all of them: the user can open any. */
export function useConfirmLink(
  { txnId = '', biz_params, deviceInfo }: Partial<RouteParams['HyperLinkPage']>,
  { onConfirmed, onExpired }: Ends,
) {
  const $st = useStr();
  const lang = useLocale();
  const city = useIPLocale()?.city_name;
  const [isSending, setSending] = useState(false);
  const [nextAt, setNextAt] = useState(0);
  const secondsLeft = useSecondsLeft(nextAt);
  const watched = useRef(new Subscription());
  const sent = useRef<SentLink[]>([]);
  useEffect(() => () => watched.current.unsubscribe(), []);

  const watch = (link: SentLink) => {
    sent.current.push(link);
    let isConfirmed = false;
    watched.current.add(
      whenLinkConfirmed(link).subscribe({
        next: () => {
          isConfirmed = true;
          watched.current.unsubscribe();
          onConfirmed();
        },
        // An error ends the watch of this link alone: the others go on, and onExpired isn't called
        // for it.
        error: (error) => toast(parseErrorTips($st, error)),
        complete: () => {
          // An older link expires silently. With links sent at 0:00 and 1:00, only the end of the
          // second, at about 6:00, calls onExpired.
          if (!isConfirmed && sent.current.at(-1) === link) onExpired();
        },
      }),
    );
  };

  return {
    isSending,
    /** Seconds until another link can be sent. */
    secondsLeft,
    isSent: nextAt > 0,
    send(type: SentLink['type']): void {
      if (isSending || Date.now() < nextAt) return;
      setSending(true);
      const link = { txn_id: txnId, usage: 'withdraw', lang, type } as const;
      // Resends are counted per type, so the first SMS after an email isn't one.
      const request = {
        ...link,
        is_resend: sent.current.some((earlier) => earlier.type === type),
        device_name: AppConstants.os,
        ip_location: city,
        biz_start_time: now(),
        biz_params,
        device_info: deviceInfo,
      };
      watched.current.add(
        AccountService.sendHyperlink(request).subscribe({
          next: ({ code_id }) => {
            setSending(false);
            setNextAt(Date.now() + RESEND_WAIT);
            toast($st(SENT[type]));
            watch({ ...link, code_id });
          },
          // nextAt stays as it was, so the user can try again at once. If the outcome is unknown,
          // the link may have gone out, but without its code_id it can't be watched.
          error: (error) => {
            setSending(false);
            toast(isOutcomeUnknown(error) ? $st('withdraw_safe_link_lost') : parseErrorTips($st, error));
          },
        }),
      );
    },
  };
}
