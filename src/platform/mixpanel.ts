import { firstFrame } from './firstFrame';
import { recordedMixpanel } from './recordedKits';

/** What the app needs of the service for product analytics. */
export interface Mixpanel {
  track(name: string, properties: object): void;
  /** `user_id` tells whose properties they are. */
  setPeople(properties: { user_id?: unknown }): void;
  reset(): void;
}

/** Without a token the calls are recorded. */
export async function startMixpanel(token: string): Promise<Mixpanel> {
  if (!token) return recordedMixpanel;
  await firstFrame;
  const { Mixpanel: Kit } = await import('mixpanel-react-native');
  const kit = new Kit(token, false);
  await kit.init();
  let person = '';
  return {
    track: (name, properties) => kit.track(name, properties),
    setPeople(properties) {
      const id = String(properties.user_id);
      // The service keeps properties back until it knows whose they are.
      const identified = id === person ? Promise.resolve() : kit.identify(id);
      person = id;
      void identified.then(() => kit.getPeople().set(properties)).catch(() => {});
    },
    reset() {
      person = '';
      kit.reset();
    },
  };
}
