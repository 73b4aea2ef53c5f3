let loading: Promise<void> | undefined;

/** What lazy screens share is a script of its own in an exported page: it must be there before any of them. */
export function loadCommonScript(): Promise<void> {
  loading ??= load().catch((error) => {
    loading = undefined;
    throw error;
  });
  return loading;
}

function load(): Promise<void> {
  const url = document.querySelector<HTMLMetaElement>('meta[name="common-script"]')?.content;
  if (!url) return Promise.resolve();
  return new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.src = url;
    script.onload = () => resolve();
    script.onerror = () => {
      script.remove();
      reject(new Error('The screens could not be loaded'));
    };
    document.head.append(script);
  });
}
