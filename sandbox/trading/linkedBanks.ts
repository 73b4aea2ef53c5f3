import type { AchProcessor, LinkedBankStatus, WireLinkedBank, WireNewLink } from '@/lib/trade/wireLinkedBanks';
import type { Clock } from '../clock';
import { randomText } from '../signIns';

const REVIEW_MS = 30_000;
const LINK_LIFE_MS = 90 * 86_400_000;
const FIRST_ROUTING_NUMBER = '021000021';

/** How the next bank account that a user links is treated. */
export interface LinkPlan {
  /** Whether the review waits until the user has shown that the account is theirs. */
  readonly needsProof: boolean;
  /** Why the account is refused, at once or at the end of its review; empty when it is accepted. */
  readonly reason: string;
  readonly reviewMs: number;
  /** Time for which the vendor may look into the account. */
  readonly lifeMs: number;
}

export const USUAL_PLAN: LinkPlan = { needsProof: false, reason: '', reviewMs: REVIEW_MS, lifeMs: LINK_LIFE_MS };

export interface LinkedBank extends WireLinkedBank {
  readonly userId: string;
  readonly plan: LinkPlan;
}

/** Admits a user to the vendor's screens, to link a new account or to renew the link of one. */
interface LinkToken {
  readonly userId: string;
  readonly bankId: string;
  /** Text that the vendor returns once the user has gone through its screens. */
  publicToken?: string;
}

/** Bank accounts that users have linked, and what the vendor does to link them. */
export class LinkedBanks {
  readonly plans = new Map<string, LinkPlan>();
  private banks: LinkedBank[] = [];
  private readonly tokens = new Map<string, LinkToken>();
  private readonly expiries = new WeakMap<LinkedBank, () => void>();
  private made = 0;

  constructor(private readonly clock: Clock) {}

  of(userId: string): LinkedBank[] {
    return this.banks.filter((bank) => bank.userId === userId);
  }

  openLink(userId: string, bankId = ''): string {
    const token = `link-sandbox-${randomText()}`;
    this.tokens.set(token, { userId, bankId });
    return token;
  }

  /** Notes that the user has gone through the vendor's screens. Returns the public token. */
  passLink(token: string): string | undefined {
    const link = this.tokens.get(token);
    if (link) link.publicToken = `public-sandbox-${randomText()}`;
    return link?.publicToken;
  }

  /** Whether the vendor has just let this user in, with this public token or for this linked account. Works once. */
  takeLink(userId: string, { publicToken, bankId = '' }: { publicToken?: string; bankId?: string }): boolean {
    for (const [token, link] of this.tokens) {
      const isMeant = publicToken ? link.publicToken === publicToken : link.publicToken !== undefined;
      if (link.userId !== userId || link.bankId !== bankId || !isMeant) continue;
      this.tokens.delete(token);
      return true;
    }
    return false;
  }

  add(userId: string, channel: AchProcessor, link: WireNewLink): LinkedBank {
    const plan = this.plans.get(userId) ?? USUAL_PLAN;
    this.plans.delete(userId);
    const bank: LinkedBank = {
      userId,
      plan,
      id: `linked${++this.made}`,
      status: 'PENDING',
      channel,
      account_number: `****${link.plaid_account_mask ?? ''}`,
      routing_number: FIRST_ROUTING_NUMBER,
      plaid_info: { plaid_institution_name: link.plaid_institution_name ?? '' },
      verify_required: plan.needsProof,
      fail_reason: '',
    };
    this.banks.push(bank);
    if (!plan.needsProof) this.review(bank);
    return bank;
  }

  /** Takes the user's proof that the account is theirs, and begins the review. */
  prove(bank: LinkedBank): void {
    bank.verify_required = false;
    this.review(bank);
  }

  renew(bank: LinkedBank): void {
    this.put(bank, 'SUCCESS');
  }

  expire(bank: LinkedBank): void {
    if (bank.status === 'SUCCESS') this.put(bank, 'REAUTHENTICATION');
  }

  remove(bank: LinkedBank): void {
    this.banks = this.banks.filter((other) => other !== bank);
  }

  private review(bank: LinkedBank): void {
    const { reason, reviewMs } = bank.plan;
    this.clock.after(reviewMs, () => {
      bank.fail_reason = reason;
      this.put(bank, reason ? 'FAILD' : 'SUCCESS');
    });
  }

  private put(bank: LinkedBank, status: LinkedBankStatus): void {
    bank.status = status;
    this.expiries.get(bank)?.();
    if (status === 'SUCCESS')
      this.expiries.set(
        bank,
        this.clock.after(bank.plan.lifeMs, () => this.expire(bank)),
      );
  }
}
