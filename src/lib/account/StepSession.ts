import { defer, map, type Observable, of, type Subscription, switchMap, take, tap, throwError } from 'rxjs';
import { ErrorGenerate } from '../common/failure';
import { isRecord } from '../common/isRecord';
import type { Step, StepAnswer, StepData, StepHandler } from './steps';
import { type CodeIds, type CodeKind, VerifyCodeKey, VerifyDataKey, VerifyType } from './verifyVocabulary';

/** Things that one page asks the user for. */
export interface VerifyDataQuestion {
  types: string[];
  /** True when the user answers only one of the types. */
  optional: boolean;
  codeIds: CodeIds;
  step: Step;
}

type Gather = (gathered: StepAnswer) => Observable<StepAnswer>;

/** Whether the user closed a check. Its code is the text "-10": the number -10 is an ordinary failure. */
export const isClosedByUser = (error: unknown): boolean => isRecord(error) && error.code === '-10';

/** Kinds of the codes in an answer that were sent to the user. */
export const sentCodesIn = (answer: StepAnswer) =>
  (['sms_code', 'voice_code', 'email_code'] as const).filter((code) => answer[code]);

/**
 * Answers the steps of one account operation: checks and the password one after another, all codes of a step on one
 * page. Subclasses decide how each is asked for.
 */
export abstract class StepSession {
  /** Kind of code that a step means when it asks for "a code". */
  verifyCodeType: CodeKind = 'email_code';
  /** Whether this is a sign-up, which asks for the code first: the user chooses a password only when they can go on. */
  protected isSignUp = false;
  /** All data that the service has sent with the steps so far. */
  verifyParamData: StepData = {};
  protected subscription: Subscription | undefined;
  protected verifySubscription: Subscription | undefined;
  private wasUserAsked = false;
  /** Ids of the codes that the user last gave. The user may have had them sent anew since the service's step. */
  private givenIds: CodeIds = {};
  private isCancelled = false;

  /** Kinds of proofs that one page asks for together. */
  protected abstract readonly collected: readonly VerifyType[];
  /** Whether the later answer counts if the answers to two challenges have the same field. */
  protected abstract readonly laterChallengeWins: boolean;
  protected abstract askUser(question: VerifyDataQuestion): Observable<StepAnswer>;
  abstract verify(type: string, data: StepData): Observable<StepAnswer>;
  protected abstract onCancelledByUser(): void;

  readonly sessionHandler: StepHandler = (step, next, fail) => {
    if (this.isCancelled) return;
    this.wasUserAsked = false;
    Object.assign(this.verifyParamData, step.data);
    this.verifySubscription = this.answer(step).subscribe({
      next: (answer) => next(answer, { unattended: !this.wasUserAsked }),
      error: (error) => {
        this.verifySubscription = undefined;
        if (!isClosedByUser(error)) {
          fail(error);
          return;
        }
        this.cancel();
        fail(ErrorGenerate.generateError(-10, 'Canceled by user'));
        this.onCancelledByUser();
      },
    });
  };

  /** Ends the session silently: the app gets no result, failure or further step. */
  cancel(): void {
    this.isCancelled = true;
    this.verifyParamData = {};
    this.verifySubscription?.unsubscribe();
    this.subscription?.unsubscribe();
    this.verifySubscription = undefined;
    this.subscription = undefined;
  }

  protected unsupported(): Observable<never> {
    return throwError(() => ErrorGenerate.generateError(-1, 'verify type not support'));
  }

  /** Notes that the user gave the answer. Such an answer may be refused any number of times. */
  protected userWasAsked(): void {
    this.wasUserAsked = true;
  }

  private answer(step: Step): Observable<StepAnswer> {
    const codeIds: CodeIds = {};
    const onOnePage: string[] = [];
    const chain: Gather[] = [];
    for (const entry of step.require) {
      const type = this.typeOf(entry);
      if (entry === 'email_code') codeIds.email_code_id = step.data.email_code_id;
      if (entry === 'sms_code') codeIds.sms_code_id = step.data.sms_code_id;
      if (entry.includes('|')) chain.push(this.choice({ types: entry.split('|'), optional: true, codeIds, step }));
      else if (this.isCollected(type)) onOnePage.push(type);
      else chain.push(this.challenge(type, step.data));
    }
    if (step.verify_failed) Object.assign(codeIds, this.givenIds);

    const challenges = chain.reduce<Observable<StepAnswer>>((before, gather) => before.pipe(switchMap(gather)), of({}));
    if (onOnePage.length === 0) return challenges;
    const page = this.page({ types: onOnePage, optional: false, codeIds, step });
    const [first, second] = this.isSignUp ? [page, challenges] : [challenges, page];
    return first.pipe(switchMap((earlier) => second.pipe(map((later) => ({ ...earlier, ...later })))));
  }

  private typeOf(entry: string): string {
    if (entry === VerifyType.otp_code) return VerifyType.verify_otp;
    return entry === VerifyType.verify_code ? this.verifyCodeType : entry;
  }

  private isCollected(type: string): boolean {
    return (this.collected as readonly string[]).includes(type);
  }

  private question(question: VerifyDataQuestion): Observable<StepAnswer> {
    return defer(() => {
      this.userWasAsked();
      return this.askUser(question);
    }).pipe(
      take(1),
      tap((answer) => {
        const fields = sentCodesIn(answer).map((code) => VerifyCodeKey[code]);
        this.givenIds = Object.fromEntries(fields.map((field) => [field, answer[field]]));
      }),
    );
  }

  private choice(question: VerifyDataQuestion): Gather {
    return (gathered) => this.question(question).pipe(map((answer) => ({ ...answer, ...gathered })));
  }

  private challenge(type: string, data: StepData): Gather {
    return (gathered) =>
      this.verify(type, data).pipe(
        take(1),
        map((answer) => (this.laterChallengeWins ? { ...gathered, ...answer } : { ...answer, ...gathered })),
      );
  }

  private page(question: VerifyDataQuestion): Observable<StepAnswer> {
    const asked = this.question(question);
    if (!question.step.require.includes(VerifyType.verify_code)) return asked;
    const field = VerifyDataKey[this.verifyCodeType];
    // A code for a phone can also come by call: the answer then has it as `voice_code`.
    return asked.pipe(
      map(({ [field]: code, voice_code, ...answer }) => ({ ...answer, verify_code: code ?? voice_code })),
    );
  }
}
