/** Repeatable random numbers: the same seed gives the same market every time. */
export class SeededRandom {
  private state: number;

  constructor(private readonly seed: number) {
    this.state = seed;
  }

  /** From 0 up to, but not including, 1. */
  next(): number {
    this.state ^= this.state << 13;
    this.state ^= this.state >>> 17;
    this.state ^= this.state << 5;
    return (this.state >>> 0) / 2 ** 32;
  }

  reset(): void {
    this.state = this.seed;
  }
}
