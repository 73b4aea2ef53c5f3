import { defer, type Observable, of } from 'rxjs';

/** Loads when it is first asked for, and only once; after a failure the next who asks tries again. */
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

/** The same for streams: once it is there, they go on without a pause. */
export function loadedStream<T>(load: () => Promise<T>): Observable<T> {
  let loaded: { value: T } | undefined;
  const loading = loadOnce(async () => {
    loaded = { value: await load() };
    return loaded.value;
  });
  return defer(() => (loaded ? of(loaded.value) : loading()));
}
