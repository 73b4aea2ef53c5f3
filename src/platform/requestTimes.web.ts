import type { MeasureRequest } from './requestTimes';

/** Answers nothing: request times aren't measured in browsers. */
export const startRequestTimes = async (_isSetUp: boolean): Promise<MeasureRequest | undefined> => undefined;
