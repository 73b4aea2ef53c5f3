import { recorder } from './reportRecord';

/** What the app needs of the service for product analytics. */
export interface Mixpanel {
  track(name: string, properties: object): void;
  setPeople(properties: object): void;
  reset(): void;
}

const record = recorder('Mixpanel');

/** The service's native kit isn't part of this build: its calls are recorded. */
export const startMixpanel = async (_token: string): Promise<Mixpanel> => ({
  track: record('track'),
  setPeople: record('setPeople'),
  reset: record('reset'),
});
