import { ReplaySubject } from 'rxjs';

export interface AdjacentRoutes {
  previous: string;
  current: string;
}

/** The open page and the one before it: reports of copied bots say where the user came from. */
export class AdjacentRouteStore {
  static readonly shared = new AdjacentRouteStore();
  readonly changes = new ReplaySubject<AdjacentRoutes>(1);
  private current = '--';

  setAdjacentRoute(name: string): void {
    this.changes.next({ previous: this.current, current: name });
    this.current = name;
  }
}
