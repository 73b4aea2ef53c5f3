import { getHostConfig } from '@/core/host/HostConfig';
import { useReferral } from '@/core/referral/useReferral';
import type { ShareData } from './ShareData';

/** Adds the user's invitation code to a link: people who come by the link then count as invited by them. */
const withInviteCode = (url: string, code: string | undefined): string =>
  code ? `${url}${url.includes('?') ? '&' : '?'}inviteCode=${encodeURIComponent(code)}` : url;

interface ShareAddress {
  /**
   * Address for the QR code. Absent until everything that could be in it is known, since a picture can't be taken back.
   */
  address: string | undefined;
  /** Link to the website's page that shows the same, to be sent by itself. */
  link: string | undefined;
  code: string | undefined;
  /** Reads again what couldn't be read; absent if no reading has failed. */
  retry: (() => void) | undefined;
}

export function useShareAddress({ link }: ShareData): ShareAddress {
  const referral = useReferral();
  const code = referral.data?.code;
  const isCodeKnown = code !== undefined;
  const isCodeMissing = !isCodeKnown && referral.failure !== undefined;
  const isLinkMissing = link !== undefined && link.data === undefined && link.failure !== undefined;
  const shared = link?.data === undefined ? undefined : withInviteCode(link.data, code);
  const isWaiting = (!isCodeKnown && !isCodeMissing) || (link !== undefined && !shared && !isLinkMissing);
  const invitation = () => referral.data?.link ?? getHostConfig().webHost;
  const retry = () => {
    if (isCodeMissing) referral.reload();
    if (isLinkMissing) link.reload();
  };
  return {
    address: isWaiting ? undefined : (shared ?? invitation()),
    link: isCodeKnown ? shared : undefined,
    code,
    retry: isCodeMissing || isLinkMissing ? retry : undefined,
  };
}
