import { defer, type Observable, of } from 'rxjs';

/** Loads something at the first call, and only once. After a failure the next call tries again. */
export function loadOnce<T>(load: () => Promise<T>): () => Promise<T> {
  let loading: Promise<T> | undefined;
  return () => {
    loading ??= load().catch((error) => {
      loading = undefined;
      throw error;
    });
    return loading;
  };
}

/** Loads something once, as a stream. After that, subscribers get it at once. */
export function loadedStream<T>(load: () => Promise<T>): Observable<T> {
  let loaded: { value: T } | undefined;
  const loading = loadOnce(async () => {
    loaded = { value: await load() };
    return loaded.value;
  });
  return defer(() => (loaded ? of(loaded.value) : loading()));
}
