export interface PageParams {
  next_page_token?: string;
  next_page?: number;
}

/** What a feature's hook tells of its list request. */
export interface ListSource<T> {
  /** All items loaded so far: the same array until an answer changes it. */
  list: readonly T[];
  /** From the moment at which a request is asked for until it has ended. */
  loading: boolean;
  isError: boolean;
  error?: unknown;
  hasMore: boolean;
  next_page_token?: string;
  next_page?: number;
  /** The same function at every draw. Starts a request; the source adds its own parameters, and replaces or extends `list` with the answer. */
  setParams: (params: PageParams) => void;
}
