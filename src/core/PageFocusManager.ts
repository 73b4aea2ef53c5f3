import { useIsFocused } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { BehaviorSubject, type Observable } from 'rxjs';
import { OutOfSightContext } from './navigation/hooks';

/** Tells whether the app is in front. The short inactive state before a system dialog doesn't count as leaving. */
export class PageFocusManager {
  static readonly instance = new PageFocusManager();
  private readonly pageFocusSubject = new BehaviorSubject(true);

  init(): void {
    AppState.addEventListener('change', (state) => {
      const inFront = this.pageFocusSubject.value;
      if (state === 'active' && !inFront) this.pageFocusSubject.next(true);
      if (state === 'background' && inFront) this.pageFocusSubject.next(false);
    });
  }

  getPageFocusValue(): boolean {
    return this.pageFocusSubject.value;
  }

  getPageFocusObservable(): Observable<boolean> {
    return this.pageFocusSubject.asObservable();
  }
}

/** True while the calling screen is on top and the app is in front: most polling and live data run only then. */
export function usePageFocused(): boolean {
  const isOutOfSight = useContext(OutOfSightContext);
  const isFocused = useIsFocused() && !isOutOfSight;
  const [inFront, setInFront] = useState(false);
  useEffect(() => {
    const subscription = PageFocusManager.instance.getPageFocusObservable().subscribe(setInFront);
    return () => subscription.unsubscribe();
  }, []);
  return isFocused && inFront;
}
