/*
 * Passes commands through a shared instance's rxjs Subject, which stores nothing: a command sent
 * while nobody is subscribed is lost.
 */
import { Subject } from 'rxjs';

export const EventType = { refreshPage: 'refreshPage' } as const;

export interface HomePageCommand {
  type: (typeof EventType)[keyof typeof EventType];
  value: string;
}

/** Commands to the home page from outside it. */
export class HomePageEvent {
  static readonly instance = new HomePageEvent();
  readonly commands = new Subject<HomePageCommand>();

  sendCommand(command: HomePageCommand): void {
    this.commands.next(command);
  }
}
