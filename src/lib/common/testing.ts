import { AxiosError, type AxiosRequestConfig, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import { EMPTY, of } from 'rxjs';
import {
  getTradeDependencyInstance,
  RUN_TIME_HOSTS,
  type RunTimeHost,
  type TextStorage,
  type TradeDependency,
} from './dependency';
import { httpClient } from './httpClient';

/**
 * For tests: installs an app around the library, with hosts that contain their own names ("https://api/publicApiHost").
 */
export function installTestDependency(overrides: Partial<TradeDependency> = {}): void {
  const stored = new Map<string, string>();
  const names = [...Object.keys(RUN_TIME_HOSTS), 'futureApiHostV2', 'balanceApiHostV2'];
  const hosts = names.map((name) => [name, `https://api/${name}`]);
  const commonParam = { client_id: 'client', device_id: 'device', app_ver: '1.0.0', os: 'android' };
  getTradeDependencyInstance().setTradeDependency({
    getAccessToken: () => of('access'),
    getTradingToken: () => EMPTY,
    getPlatform: () => 'zorvik_us',
    log: () => {},
    logger: { d: () => {}, i: () => {}, w: () => {}, e: () => {} },
    getTickerWsStream: () => EMPTY,
    getMarketSymbol: () => [],
    dataReport: () => {},
    queryAppraiseAction: () => {},
    instanceLocalStorage: () => ({
      getItem: async (key) => stored.get(key) ?? null,
      setItem: async (key, value) => void stored.set(key, value),
      removeItem: async (key) => void stored.delete(key),
    }),
    getApiKeyId: () => of('key'),
    getRSAPublicKey: () => of(''),
    getRunTimeHost: () => ({ ...Object.fromEntries(hosts), commonParam }) as unknown as RunTimeHost,
    getSymbolInfo: () => undefined,
    getUserId: () => of('user'),
    getIsChina: () => false,
    ...overrides,
  });
}

/** For tests: a storage that holds one text, whatever the key is. */
export class OneTextStorage implements TextStorage {
  text: string | null = null;
  getItem = async () => this.text;
  setItem = async (_key: string, text: string) => void (this.text = text);
  removeItem = async () => {};
}

/**
 * For tests: waits until everything has arrived that has no timer of its own. Counts turns of the event loop, not
 * milliseconds: those can pass while a busy machine does something else.
 */
export async function settled(): Promise<void> {
  for (let turn = 0; turn < 20; turn++) await new Promise((resolve) => setTimeout(resolve));
}

export type TestAnswer = { status?: number; body?: unknown } | 'time out' | 'lost';

/** For tests: the query of a request as the service reads it. */
export const queryOf = (request: AxiosRequestConfig): Record<string, string> =>
  Object.fromEntries(new URL(httpClient.getUri(request)).searchParams);

/** For tests: answers the requests of the shared HTTP client, and remembers them. */
export class TestServer {
  readonly requests: InternalAxiosRequestConfig[] = [];

  constructor(private readonly answer: (request: InternalAxiosRequestConfig, index: number) => TestAnswer) {
    httpClient.defaults.adapter = async (config) => {
      this.requests.push(config);
      const answer = this.answer(config, this.requests.length - 1);
      if (answer === 'time out') throw new AxiosError('timeout of 10000ms exceeded', 'ECONNABORTED', config);
      if (answer === 'lost') throw new AxiosError('Network Error', 'ERR_NETWORK', config);
      const { status = 200, body } = answer;
      const response: AxiosResponse = { data: body, status, statusText: '', headers: {}, config };
      if (status >= 400) throw new AxiosError(`status ${status}`, 'ERR_BAD_RESPONSE', config, undefined, response);
      return { ...response, data: JSON.stringify(body) };
    };
  }

  /** Address of a request exactly as sent. */
  urlOf(index = this.requests.length - 1): string {
    const config = this.requests[index];
    return config ? httpClient.getUri(config) : '';
  }

  header(name: string, index = this.requests.length - 1): string | undefined {
    return this.requests[index]?.headers.get(name)?.toString();
  }
}
