/** Shortest time from one flash to the next (ms): a busy market must not blink all the time. */
const REST = 1200;

interface Flash {
  start(): void;
  reset(): void;
}

/** Decides when the change of a price flashes. The first figure of a row never does. */
export class PercentAnimHelper {
  private value: string | undefined;
  private startedAt = 0;

  constructor(private readonly flash: Flash) {}

  /** Call it with every figure that is drawn. */
  onRender(text: string, isKnown: boolean): void {
    if (!isKnown) return;
    const now = Date.now();
    if (this.value !== undefined && text !== this.value && now - this.startedAt > REST) {
      this.startedAt = now;
      this.flash.start();
    }
    this.value = text;
  }

  /** Begins anew, when the row shows another market or has left the screen. */
  resetAnimation(): void {
    if (this.startedAt > 0) this.flash.reset();
    this.startedAt = 0;
    this.value = undefined;
  }
}
