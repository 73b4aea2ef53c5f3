import { firstFrame } from './firstFrame';
import { recordedMixpanel } from './recordedKits';

/** Calls that the app makes to Mixpanel, the service for product analytics. */
export interface Mixpanel {
  track(name: string, properties: object): void;
  /** Stores properties of a user, whom `user_id` names. */
  setPeople(properties: { user_id?: unknown }): void;
  reset(): void;
}

/** Starts Mixpanel. Without a token the calls are only recorded. */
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
      // The service holds properties back until it knows whose they are.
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
