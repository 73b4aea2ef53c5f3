import type { MeasureRequest } from './requestTimes';

/** A browser measures nothing. */
export const startRequestTimes = async (_isSetUp: boolean): Promise<MeasureRequest | undefined> => undefined;
