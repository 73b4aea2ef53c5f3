/** From one flash to the next: a market that never rests mustn't blink all the time. */
const REST = 1200;

interface Flash {
  start(): void;
  reset(): void;
}

/** Decides when a change that has moved is worth a flash. The first figure of a row never is. */
export class PercentAnimHelper {
  private value: string | undefined;
  private startedAt = 0;

  constructor(private readonly flash: Flash) {}

  /** Hears every figure that is drawn. */
  onRender(text: string, isKnown: boolean): void {
    if (!isKnown) return;
    const now = Date.now();
    if (this.value !== undefined && text !== this.value && now - this.startedAt > REST) {
      this.startedAt = now;
      this.flash.start();
    }
    this.value = text;
  }

  /** Another market stands here now, or nobody sees this one any more. */
  resetAnimation(): void {
    if (this.startedAt > 0) this.flash.reset();
    this.startedAt = 0;
    this.value = undefined;
  }
}
