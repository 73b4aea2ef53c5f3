import type { ReactElement } from 'react';
import { AsyncSubject, type Observable } from 'rxjs';
import { onSignOut } from '@/core/account/signedInUser';
import { onPageGivesWay } from '@/core/navigation/navigate';
import { PANEL_LEAVE_TIME } from '../overlays/CenterPanel';
import { Level, type Sibling, showLayer } from '../overlays/RootLayer';

/** Groups of alerts. One alert of each group is open at a time; alerts of different groups lie on top of each other. */
export type AlertFamily =
  'secondEnter' | 'normal' | 'input' | 'confirm' | 'basic' | 'zorvik' | 'sheet' | 'single' | 'params';

/** Why an alert closed without an answer: another one replaced it, or code closed it. */
export type Unanswered = 'replaced' | 'hidden';

/**
 * Takes the user's answer, once: closes the alert, then calls `follow`. With `stays` the alert remains open for more.
 */
export type Settle = (follow: () => void, stays?: boolean) => void;

interface AlertOptions {
  family: AlertFamily;
  draw: (settle: Settle) => ReactElement;
  onUnanswered: (how: Unanswered) => void;
  leaveTime?: number;
  /**
   * Whether the alert is about the app or the user's money, whatever page is open. Other alerts are hidden and closed
   * together with their page.
   */
  ofApp?: boolean;
}

interface OpenAlert extends Sibling {
  end: (how: Unanswered) => void;
}

const open = new Map<AlertFamily, OpenAlert>();

/** Calls `end` when a page's question has lost its meaning: the user has gone elsewhere, or has signed out. */
function onceMeaningless(end: () => void): () => void {
  const stops = [onPageGivesWay(end), onSignOut(end)];
  return () => {
    for (const stop of stops) stop();
  };
}

/** Opens an alert above the app, and closes the open one of the same group. Every alert ends with an answer. */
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

/** Opens a dialog at once, even if nothing subscribes to the answer. Every subscriber gets the one answer. */
export function ask<T>(open: (answer: (value: T) => void) => void): Observable<T> {
  const answers = new AsyncSubject<T>();
  open((value) => {
    answers.next(value);
    answers.complete();
  });
  return answers.asObservable();
}

/** Opens an alert, and answers with one value. Without an answer from the user, this value is `cancelled`. */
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
