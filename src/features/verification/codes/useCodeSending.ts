import { useEffect, useRef, useState } from 'react';
import type { Observable, Subscription } from 'rxjs';
import { parseErrorTips } from '@/core/account/accountErrors';
import { useStr } from '@/core/i18n/useTranslators';
import { useSecondsLeft } from '@/core/useSecondsLeft';
import { type CodeIds, VerifyCodeKey, VerifyCodeType } from '@/lib/account/verifyVocabulary';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';

const RESEND_WAIT = 60_000;
const TOO_SOON = -4;

/** Time of the last code, on whatever page it was sent: the service lets the next one go a minute later. */
const lastSent: Partial<Record<VerifyCodeType, number>> = {};

function endOfWait(channel: VerifyCodeType): number {
  const now = Date.now();
  const end = (lastSent[channel] ?? 0) + RESEND_WAIT;
  return end > now && end < now + RESEND_WAIT ? end : now + RESEND_WAIT;
}

/** Most codes that a phone number gets for one verification. */
export const MOST_SENDS = { sms: 3, voice: 2 } as const;

/** Field of the request that takes the code, by the way in which the code was sent. */
export type SentField = 'sms_code' | 'voice_code' | 'email_code';
const FIELDS: Record<VerifyCodeType, SentField> = { sms: 'sms_code', voice: 'voice_code', email: 'email_code' };

export interface Sends {
  sms: number;
  voice: number;
}

interface Options {
  send: (channel: VerifyCodeType) => Observable<CodeIds>;
  /** The service has just sent the first code by itself. */
  isFirstSent: boolean;
  changeCodeId: (id: string, field: SentField) => void;
  onSent?: (channel: VerifyCodeType) => void;
}

/** Sends codes to an address, with a wait after each. */
export function useCodeSending({ send, isFirstSent, changeCodeId, onSent }: Options) {
  const $st = useStr();
  const [isSending, setSending] = useState(false);
  const [sends, setSends] = useState<Sends>({ sms: isFirstSent ? 1 : 0, voice: 0 });
  const [nextAt, setNextAt] = useState(() => (isFirstSent ? Date.now() + RESEND_WAIT : 0));
  const [hasWaited, setWaited] = useState(false);
  const secondsLeft = useSecondsLeft(nextAt);
  const running = useRef<Subscription>(undefined);
  /** Way to send a code that the user asked for too soon. The code is sent once the wait is over. */
  const [owed, setOwed] = useState<VerifyCodeType>();
  useEffect(() => () => running.current?.unsubscribe(), []);
  if (!hasWaited && nextAt > 0 && secondsLeft === 0) setWaited(true);

  const sendBy = (channel: VerifyCodeType): void => {
    // The wait is checked again here: a sheet that was opened before the wait may confirm during it.
    if (isSending || Date.now() < nextAt) return;
    setOwed(undefined);
    setSending(true);
    running.current = send(channel).subscribe({
      next: (ids) => {
        setSending(false);
        lastSent[channel] = Date.now();
        setNextAt(Date.now() + RESEND_WAIT);
        if (channel !== VerifyCodeType.email) setSends((known) => ({ ...known, [channel]: known[channel] + 1 }));
        const field = FIELDS[channel];
        changeCodeId(ids[VerifyCodeKey[field]] ?? '', field);
        onSent?.(channel);
      },
      error: (error) => {
        setSending(false);
        if (ErrorGenerate.formatterError(error).code === TOO_SOON) {
          setOwed(channel);
          setNextAt(endOfWait(channel));
        } else if (isOutcomeUnknown(error)) {
          // The code may have been sent, but without its id it can't be used.
          toast($st('verification_code_lost'));
        } else toast(parseErrorTips($st, error, channel === VerifyCodeType.sms));
      },
    });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: when the wait is over
  useEffect(() => {
    if (secondsLeft === 0 && owed) sendBy(owed);
  }, [secondsLeft]);

  return {
    isSending,
    secondsLeft,
    nextAt,
    sends,
    /** Whether a code is sent once the wait is over. */
    isOwed: owed !== undefined,
    /** Whether the first wait is over. The code may not have come then, so help is offered. */
    hasWaited,
    sendBy,
  };
}
