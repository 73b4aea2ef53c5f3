import axios, { type AxiosError, type AxiosResponse } from 'axios';
import { getTradeDependencyInstance } from './dependency';
import { isRepeatable } from './loadHttpClient';

/** The HTTP client for all calls to services. Other code gets it from `loadHttpClient`. */
export const httpClient = axios.create({ timeout: 10_000 });

/**
 * Repeats a request once after a server broke (status 500), but only one that is safe to repeat: the server may have
 * carried out an order or a withdrawal before it broke.
 */
function resendAfterServerError(error: AxiosError): Promise<AxiosResponse> {
  const { config, response } = error;
  if (response?.status !== 500 || !config || config.wasResent || !isRepeatable(config)) return Promise.reject(error);
  return httpClient.request({ ...config, wasResent: true });
}

httpClient.interceptors.response.use(undefined, resendAfterServerError);

/**
 * Words that tell more than the code of a message. Callers choose a text by them, so such messages stay untranslated.
 */
const TELLING_WORDS = /type=(otp|sms|email|voice)|TAPI_WALLET_/;

/**
 * Translates the message of a refusal into the user's language by its code, and keeps the service's own words beside
 * it.
 */
function translateRefusal(body: unknown): unknown {
  if (typeof body !== 'object' || body === null || !('code' in body) || !('message' in body)) return body;
  const { code, message } = body;
  if (typeof code !== 'number' || code === 0) return body;
  const data = 'data' in body ? body.data : undefined;
  const serverMessage = String(message);
  return {
    ...body,
    message: TELLING_WORDS.test(serverMessage)
      ? serverMessage
      : getTradeDependencyInstance().translateServerError(code, serverMessage, data),
    serverMessage,
  };
}

httpClient.defaults.transformResponse = [httpClient.defaults.transformResponse ?? [], translateRefusal].flat();
