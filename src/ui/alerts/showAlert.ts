import type { ReactElement } from 'react';
import { AsyncSubject, type Observable } from 'rxjs';
import { onSignOut } from '@/core/account/signedInUser';
import { onPageGivesWay } from '@/core/navigation/navigate';
import { PANEL_LEAVE_TIME } from '../overlays/CenterPanel';
import { Level, type Sibling, showLayer } from '../overlays/RootLayer';

/** One alert of each family is open at a time; those of different families stack. */
export type AlertFamily =
  'secondEnter' | 'normal' | 'input' | 'confirm' | 'basic' | 'zorvik' | 'sheet' | 'single' | 'params';

/** How an alert went that nobody has answered: another took its place, or code took it away. */
export type Unanswered = 'replaced' | 'hidden';

/** Takes people's answer, once: closes the alert and runs what follows. With `stays` the alert remains for more. */
export type Settle = (follow: () => void, stays?: boolean) => void;

interface AlertOptions {
  family: AlertFamily;
  draw: (settle: Settle) => ReactElement;
  onUnanswered: (how: Unanswered) => void;
  leaveTime?: number;
  /** Tells of the app or of people's money, whatever page is open. Other alerts wait with their page, and end with it. */
  ofApp?: boolean;
}

interface OpenAlert extends Sibling {
  end: (how: Unanswered) => void;
}

const open = new Map<AlertFamily, OpenAlert>();

/** When a page's question ends unanswered: people go elsewhere, or another user could answer it. */
function onceMeaningless(end: () => void): () => void {
  const stops = [onPageGivesWay(end), onSignOut(end)];
  return () => {
    for (const stop of stops) stop();
  };
}

/** Opens an alert above the app, in place of the one of its family. Every alert ends in one answer. */
export function showAlert(options: AlertOptions): Sibling {
  const { family, draw, onUnanswered, leaveTime = PANEL_LEAVE_TIME, ofApp = false } = options;
  let answered = false;
  let closed = false;
  const close = () => {
    closed = true;
    unfollow?.();
    sibling.destroy();
    if (open.get(family) === alert) open.delete(family);
  };
  const settle: Settle = (follow, stays = false) => {
    if (closed) return;
    answered = true;
    if (!stays) close();
    follow();
  };
  const end = (how: Unanswered) => {
    if (closed) return;
    close();
    if (!answered) onUnanswered(how);
  };
  const earlier = open.get(family);
  const unfollow = ofApp ? undefined : onceMeaningless(() => end('replaced'));
  const sibling = showLayer(draw(settle), { level: Level.dialog, leaveTime, ofApp });
  const alert: OpenAlert = { update: sibling.update, destroy: () => end('hidden'), end };
  open.set(family, alert);
  earlier?.end('replaced');
  return alert;
}

export const hideAlert = (family: AlertFamily): void => open.get(family)?.destroy();

/** Opens a dialog at once, also for callers who don't want its answer. Whoever subscribes hears the one answer. */
export function ask<T>(open: (answer: (value: T) => void) => void): Observable<T> {
  const answers = new AsyncSubject<T>();
  open((value) => {
    answers.next(value);
    answers.complete();
  });
  return answers.asObservable();
}

/** An alert with one answer. */
export const askByAlert = <T>(
  family: AlertFamily,
  cancelled: T,
  draw: (answer: (value: T, stays?: boolean) => void) => ReactElement,
  ofApp?: boolean,
): Observable<T> =>
  ask((emit) => {
    showAlert({
      family,
      ofApp,
      draw: (settle) => draw((value, stays) => settle(() => emit(value), stays)),
      onUnanswered: () => emit(cancelled),
    });
  });
