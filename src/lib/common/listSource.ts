export interface PageParams {
  next_page_token?: string;
  next_page?: number;
}

/** State of a list that is loaded in pages, as hooks answer it. */
export interface ListSource<T> {
  /** All items loaded so far: the same array until an answer changes it. */
  list: readonly T[];
  /** Whether a request is under way. */
  loading: boolean;
  isError: boolean;
  error?: unknown;
  hasMore: boolean;
  next_page_token?: string;
  next_page?: number;
  /**
   * Starts a request, whose answer replaces or extends `list`. The source adds parameters of its own. The function
   * stays the same at every draw.
   */
  setParams: (params: PageParams) => void;
}
